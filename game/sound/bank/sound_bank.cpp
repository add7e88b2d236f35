/*
 * Turns the text of the bank into the assets that the sounds ask for by path. The constructor of
 * Reader does the whole work in order: it indexes the clips, cuts the text into lines, makes the
 * mixers and roots, adds the containers depth first, and then the events. Events come after the
 * containers because their actions find them by name in the tree. Faults thrown while a line is
 * handled are caught in Try, so the other lines still count. The results land in the bank's map
 * under lower-case paths, where Find looks them up.
 */
#include "game/sound/bank/sound_bank.h"

#include <algorithm>
#include <filesystem>
#include <optional>
#include <unordered_set>
#include <vector>

#include <fmt/format.h>

#include "engine/base/fail.h"
#include "engine/base/numbers.h"
#include "engine/base/text_parts.h"
#include "engine/base/utf8.h"
#include "game/sound/bank/pv_sound_resources.h"
#include "game/sound/bank/runtime_utils.h"
#include "game/sound/bank/sound_file_util.h"
#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

namespace {

// Loops must neither click when they begin nor when they end.
constexpr float loopFade = 0.02f, stopFade = 0.2f;

// One thing that happens to several at once is heard once, and a toy that is tapped and tapped doesn't pile
// up.
constexpr float moment = 0.03f;
// SetUpSound gives this limit to sounds that neither loop nor are voices; a `limit` on the line
// itself is read later and replaces it.
constexpr int mostAtOnce = 3;

// A room is 48 units wide, and the screen shows less than half of it.
constexpr float nearEnough = 10, tooFar = 40, farthest = 500;

using Words = std::vector<std::string>;

// Two blanks in a row make an empty part, which is dropped: "pitch  0.9" gives two words. A text
// of blanks alone gives no words at all, so callers test for that before they look at the first
// one.
Words WordsOf(std::string_view text) {
    Words words = Split(text, " ");
    std::erase(words, "");
    return words;
}

// A word as a file's value: `true`, a number, or else a text.
Value ValueOf(const std::string& word) {
    // Whole numbers are tried before fractions, so "3" reaches the field as an int and "0.5" as a
    // float.
    if (word == "true" || word == "false") return word == "true";
    if (const auto whole = ReadNumber<int>(word)) return *whole;
    if (const auto number = ReadNumber<float>(word)) return *number;
    return word;
}

// Unlike ValueOf it accepts nothing but a number. The fault ends the reading of the line, so a
// container or event with a bad number is left out as a whole.
float NumberOf(const std::string& word) {
    const auto number = ReadNumber<float>(word);
    if (!number) Fail("\"{}\" is no number", word);
    return *number;
}

// Sets a field of the record, if it has one of that name.
template <class T>
bool SetField(T& record, const Words& words) {
    // Expects at least one word. False means only that this record doesn't take the setting, so
    // the caller can offer it to the next record.
    const Field* field = RecordType<T>::fields().Find(words[0]);
    if (!field || words.size() != 2) return false;
    FieldReader reader("Bank.txt");
    field->Read(&record, ValueOf(words[1]), reader);
    // Here the name was known but the value didn't fit. That is thrown instead of answered with
    // false, or else the caller would go on and complain of an unknown word.
    if (reader.faults()) Fail("{} can't be \"{}\"", words[0], words[1]);
    return true;
}

}  // namespace

// Lives only while the bank is being made. It holds what is needed between the steps, such as
// lines, names and the lists being filled, and leaves its results in the bank through Put.
class SoundBank::Reader {
 public:
    Reader(SoundBank& bank, std::string_view text) : bank_(bank) {
        // The key is the file name without folder and ending, which is how a line names its clip.
        // Two files of one name are both kept; Clip complains of them only when a line asks for
        // that name.
        for (const std::string& path : Resources::PathsBelow<SoundClip>(SoundFileUtil::GetAudioClipFolder()))
            clips_.emplace(std::filesystem::path(path).stem().string(), path);
        ReadLines(text);
        MakeMixers();
        MakeRoots();
        // AddContainer takes a line with everything below it and answers where to go on, so the
        // loop itself doesn't count up. Each round begins with an outermost line, at depth 1.
        for (size_t i = 0; i < lines_.size();) i = AddContainer(i, 1, {});
        // The whole tree stands by now, so an `on` line may name containers that are written
        // further down. The standard events must follow, since they leave out names that are
        // taken.
        for (const Written& event : written_) Try(event.number, [&] { AddWritten(event); });
        AddStandardEvents();
        bank_.Put(SoundFileUtil::PVSoundResourecesPath(), resources_);
    }

 private:
    // A line of the tree. The indent is a count of blanks that is only compared with that of other
    // lines, so any width of step will do. "limit 24, pitch -0.06 0.06" becomes two settings, one
    // of two words and one of three; none is empty, so words[0] is there for all who read them.
    struct Line {
        int number, indent;
        std::string name;
        std::vector<Words> settings;
    };
    // An `on` line, whose actions stay plain text until the containers that they name exist.
    struct Written {
        int number;
        std::string name, actions;
    };
    // What a line tells all clips below it.
    struct Kind {
        // Handed down by value through AddContainer, so what a line adds reaches the lines below
        // it but not its neighbours.
        bool music = false, voice = false, loop = false, here = false, around = false;

        // Says whether the word is one of these.
        bool Take(const Words& words) {
            // Only a word that stands alone counts. With more words the answer is false, and Set
            // treats it like any other setting.
            bool* const which = words.size() != 1      ? nullptr
                                : words[0] == "music"  ? &music
                                : words[0] == "voice"  ? &voice
                                : words[0] == "loop"   ? &loop
                                : words[0] == "here"   ? &here
                                : words[0] == "around" ? &around
                                                       : nullptr;
            if (which) *which = true;
            return which;
        }
    };

    // Does something for a line; what is wrong with it is logged.
    template <class Action>
    static void Try(int number, const Action& action) {
        // What the action did before it failed isn't undone. That is why AddElement reads all
        // settings first and adds to the tree at the end; keep that order when you add steps.
        try {
            action();
        } catch (const std::runtime_error& error) {
            SoundLog::TellFault(fmt::format("Bank.txt, line {}: {}", number, error.what()));
        }
    }

    // Sorts the lines into two lists without judging them: `on` lines go to written_, the rest to
    // lines_. Both keep the line's number for later complaints.
    void ReadLines(std::string_view text) {
        int number = 0;
        for (const std::string& whole : Split(text, "\n")) {
            number++;
            // Without a '#' the search gives npos, and the whole line is kept. Comments are cut
            // off before the test for tabs, so a tab within a comment does no harm.
            const std::string_view line = std::string_view(whole).substr(0, whole.find('#'));
            const size_t indent = line.find_first_not_of(' ');
            // Empty lines and mere comments have been counted already, so the numbers in the log
            // are those of the text.
            if (indent == line.npos) continue;
            if (line.find('\t') != line.npos) {
                Try(number, [] { Fail("there is a tab; only blanks tell what stands below what"); });
                continue;
            }
            std::string_view rest = line.substr(indent);
            std::string name(TakeUntil(rest, " "));
            if (name == "on") {
                // When nothing follows "on", the search gives npos; the smaller of the two is then
                // the length of the rest, and remove_prefix stays within the text.
                const size_t start = std::min(rest.find_first_not_of(' '), rest.size());
                rest.remove_prefix(start);
                name = TakeUntil(rest, " ");
                // The indent is dropped, so an `on` line between a group and its children doesn't
                // break up the group.
                written_.push_back({number, name, std::string(rest)});
                continue;
            }
            lines_.push_back({number, static_cast<int>(indent), std::move(name), {}});
            for (const std::string& setting : Split(rest, ","))
                if (Words words = WordsOf(setting); !words.empty()) lines_.back().settings.push_back(words);
        }
    }

    // --- The trees

    void MakeMixers() {
        // Makes two views of the same mixers: a flat list with depths for the tree, and the groups
        // of the mixer asset.
        const Ref<AudioMixer> mixer = new AudioMixer;
        const auto add = [&](std::string_view name, AudioMixerType type, int depth) {
            auto element = std::make_shared<MixerTreeElement>();
            element->id = resources_->GetSoundID();
            element->name = name;
            element->depth = depth;
            element->audioMixerType = type;
            mixers_->mixerList.push_back(std::move(element));
            // The entry at depth 0 stands for the mixer itself, so it is listed but makes no
            // group.
            if (depth == 0) return;
            mixer->groups.push_back(new AudioMixerGroup);
            mixer->groups.back()->name = name;
        };
        add("SoundMixer", AudioMixerType::Mixer, 0);
        add(SoundFileUtil::masterGroupName, AudioMixerType::GroupMaster, 1);
        for (const std::string_view name : SoundFileUtil::AudioMixerGroupNameArray)
            add(name, AudioMixerType::Group, 2);
        bank_.Put(SoundFileUtil::SoundMixerPath(), mixer);
        // The tree and the event list are still without their entries here. The later steps fill
        // these same objects through the Reader's own references.
        resources_->InitDefault(tree_, events_, mixers_);
    }

    // The root draws its id from the same source as the mixers and containers, and has it before
    // the first container is added.
    void MakeRoots() {
        tree_->Init();
        tree_->RootItem()->id = resources_->GetSoundID();
        events_->Init();
    }

    // Adds the line's container and all below it, and answers the line after them.
    size_t AddContainer(size_t index, int depth, Kind kind) {
        // This reference stays good through the recursion because lines_ no longer grows once
        // ReadLines is done.
        const Line& line = lines_[index];
        size_t next = index + 1;
        // Nothing but a deeper next line makes a group. With indents 0, 4, 4, 0 the first line is
        // a group of two, and its call answers index 3.
        const bool isGroup = next < lines_.size() && lines_[next].indent > line.indent;
        bool isAdded = false;
        Try(line.number, [&] {
            // The line's own words join those from above before its type is chosen. They also hold
            // for the lines below when the line itself is left out.
            for (const Words& words : line.settings) kind.Take(words);
            AddElement(line, depth, isGroup, kind);
            isAdded = true;
        });
        // What stands below a line that is left out moves up to the one above it.
        while (next < lines_.size() && lines_[next].indent > line.indent)
            next = AddContainer(next, isAdded ? depth + 1 : depth, kind);
        return next;
    }

    void AddElement(const Line& line, int depth, bool isGroup, const Kind& kind) {
        // The name is the key for the asset's path, for actions and for the standard events, so it
        // may stand in the tree once only.
        if (tree_->IsRepeatName(line.name)) Fail("{} stands there twice", line.name);
        const ContainerType type = TypeOf(line, isGroup, kind);
        const Ref<ContainerBase> container = MakeContainer(type);
        container->name = line.name;
        // What follows from the kind is set first, so that the line's own settings below can
        // overwrite it: `limit 5` on a simple effect replaces the 3.
        if (auto* sound = dynamic_cast<PVSoundConfig*>(container.get())) SetUpSound(*sound, kind);
        // Kind words have done their work in AddContainer. A fresh Kind recognizes them here, so
        // that they don't reach Set as unknown words.
        for (const Words& words : line.settings)
            if (!Kind().Take(words)) Set(*container, words);

        auto element = std::make_shared<ContainerTreeElement>();
        element->id = resources_->GetSoundID();
        element->name = line.name;
        element->depth = depth;
        element->containerType = type;
        // Each element comes before those below it, so the order of this list together with the
        // depths describes the tree.
        tree_->treeElements.push_back(std::move(element));
        bank_.Put(SoundFileUtil::GetContainerFolder() + line.name + ".asset", container);
    }

    // For a line without children, mEmptyLength outweighs the kind, and music outweighs voice. For
    // a group the first fitting word decides; without one it is an ActorMixer, which gets no event
    // for playing.
    static ContainerType TypeOf(const Line& line, bool isGroup, const Kind& kind) {
        if (!isGroup) {
            const bool isEmpty = std::ranges::any_of(
                line.settings, [](const Words& words) { return words[0] == "mEmptyLength"; });
            return isEmpty      ? ContainerType::SoundEmpty
                   : kind.music ? ContainerType::BGM
                   : kind.voice ? ContainerType::SoundVoice
                                : ContainerType::SoundSFX;
        }
        for (const Words& words : line.settings) {
            if (words[0] == "random") return ContainerType::RandomContainer;
            if (words[0] == "sequence") return ContainerType::SequenceContainer;
            if (words[0] == "blend") return ContainerType::BlendContainer;
        }
        return ContainerType::ActorMixer;
    }

    void SetUpSound(PVSoundConfig& sound, const Kind& kind) const {
        // Music loops even without the word `loop`.
        sound.mLoopModeBox.mIsLoop = kind.loop || kind.music;
        sound.mSoundSourceConfig3D.mIsSound3D = kind.here || kind.around;
        // With `here` the range goes from 10 to 40 units. Otherwise both ends are 500, so there is
        // no stretch between them. If a line has both `here` and `around`, the distances of `here`
        // win.
        sound.SetMinDistance(kind.here ? nearEnough : farthest);
        sound.SetMaxDistance(kind.here ? tooFar : farthest);
        sound.SetMixerGroup(kind.music ? "BGM" : kind.voice ? "VO" : "SFX");
        // Loops, music among them, and voices get no limit here; one written on the line still
        // applies.
        if (!sound.mLoopModeBox.mIsLoop && !kind.voice) Limit(sound, mostAtOnce);
        if (auto* voice = dynamic_cast<SoundVoiceContainer*>(&sound))
            voice->mReferenceMultiAudioClipBox.Init(PVLanguage::English);
        // Clip throws when the file is missing or not the only one of its name, and then the line
        // gets no container. Where ClipsOf gives null, no file is looked for.
        if (ReferenceAudioClipBox* clips = ClipsOf(sound)) clips->clipInfoList = {Clip(sound.name)};
    }

    // Null when it plays none.
    static ReferenceAudioClipBox* ClipsOf(ContainerBase& container) {
        if (auto* effect = dynamic_cast<SoundSfxContainer*>(&container))
            return &effect->mReferenceAudioClipBox;
        // All speak like those of the English game: no words, but the melody of speech.
        auto* const voice = dynamic_cast<SoundVoiceContainer*>(&container);
        return voice ? &voice->mReferenceMultiAudioClipBox.ForWriting(PVLanguage::English) : nullptr;
    }

    // Finds the one file of that name. Common_Eat in two folders below the bank's own gives a
    // range of two, and the complaint tells both paths.
    ReferenceAudioClipItemInfo Clip(const std::string& name) const {
        const auto [clip, end] = clips_.equal_range(name);
        if (clip == end) Fail("there is no sound {}", name);
        // Looking one further is allowed only after the test for an empty range, since the range
        // may begin at the end of the map.
        if (const auto other = std::next(clip); other != end)
            Fail("{} and {} have the same name", clip->second, other->second);
        return {.nameStr = name, .audioClipFullPath = clip->second};
    }

    // --- What a line says of its own container

    void Set(ContainerBase& container, const Words& words) {
        SoundSourceConfig& config = container.mSoundSourceConfig;
        const std::string& word = words[0];
        // TypeOf has read these already, so there is nothing left to set.
        if (word == "random" || word == "sequence" || word == "blend") return;
        // With the wrong count of words a known setting falls through to the later branches, and
        // ends in the complaint below unless one of them takes it.
        if (word == "limit" && words.size() == 2) {
            Limit(container, static_cast<int32_t>(NumberOf(words[1])));
        } else if (word == "pitch" && words.size() > 1) {
            SetWithChance(config.mPitch, config.pitchAdd, words);
        } else if (word == "volume" && words.size() > 1) {
            SetWithChance(config.mVolume, config.volumeAdd, words);
        } else if (word == "delay" && words.size() == 2) {
            config.mDelay = NumberOf(words[1]);
        } else if (word == "muted") {
            // Only the name is noted. AddStandardEvents looks it up and puts a Mute before the
            // Play of that container.
            muted_.push_back(container.name);
        } else if (!SetMode(container, word) && !SetAnyField(container, words)) {
            Fail("it doesn't know \"{}\"", fmt::join(words, " "));
        }
    }

    static void Limit(ContainerBase& container, int32_t count) {
        auto& limit = container.mSoundSourceConfig.mAudioLimitBox;
        limit.limitSound = true;
        limit.limitCount = count;
    }

    // One number replaces the value itself, while two set the bounds of a random addition and
    // leave the value alone. So `pitch -0.06 0.06` gives addMin -0.06 and addMax 0.06, and with a
    // pitch of 1 the result lies between 0.94 and 1.06.
    static void SetWithChance(float& value, AdditionBasicData& addition, const Words& words) {
        if (words.size() == 2) {
            value = NumberOf(words[1]);
        } else {
            addition.isRandom = true;
            addition.addMin = NumberOf(words[1]);
            addition.addMax = NumberOf(words[2]);
        }
    }

    // A word counts only for the type of group that it concerns. `shuffle` on a sequence gives
    // false, and unless a field takes it, Set complains.
    static bool SetMode(ContainerBase& container, const std::string& word) {
        auto* const group = dynamic_cast<OrderedContainer*>(&container);
        auto* const random = dynamic_cast<RandomContainer*>(&container);
        auto* const sequence = dynamic_cast<SequenceContainer*>(&container);
        if (word == "continue" && group) {
            group->mPlayModeType = PlayModeType::Continue;
        } else if (word == "shuffle" && random) {
            random->mRandomMode = RandomMode::Shuffle;
        } else if (word == "reverse" && sequence) {
            sequence->mSequenceMode = SequenceMode::Reverse;
        } else {
            return false;
        }
        return true;
    }

    // Offers the setting to one record after another, from what all containers have to what only
    // some have; the first one with a field of that name takes it.
    static bool SetAnyField(ContainerBase& container, const Words& words) {
        SoundSourceConfig& config = container.mSoundSourceConfig;
        if (SetField(config, words) || SetField(config.mAudioLimitBox, words) ||
            SetField(config.mAudioPassFilter, words) || SetField(config.mAudioMixerGroupBox, words))
            return true;
        if (auto* empty = dynamic_cast<SoundEmptyContainer*>(&container); empty && SetField(*empty, words))
            return true;
        // The search ends here for a group, as what follows concerns single sounds.
        if (auto* group = dynamic_cast<OrderedContainer*>(&container))
            return SetField(group->mLoopModeBox, words);
        auto* const sound = dynamic_cast<PVSoundConfig*>(&container);
        if (!sound) return false;
        if (SetField(sound->mSoundSourceConfig3D, words) || SetField(sound->mLoopModeBox, words)) return true;
        ReferenceAudioClipBox* const clips = ClipsOf(container);
        // The clip's entry exists already, since SetUpSound fills the list before any setting is
        // read.
        return clips && SetField(clips->GetAudioClipItemInfo()->audioClipInfo, words);
    }

    // --- Events

    void AddEvent(const std::string& name, std::vector<SubSoundEvent> actions) {
        // An event has to be in three places: in the bank by its path, in the event list by its
        // id, and in names_, which keeps a standard event from taking the same name.
        const Ref<SoundEvent> event = new SoundEvent;
        event->name = name;
        event->elementList = std::move(actions);
        bank_.Put(SoundFileUtil::GetEventFolder() + name + ".asset", event);
        auto element = std::make_shared<EventElement>();
        element->id = resources_->GetEventIndex();
        element->name = name;
        element->soundEventType = SoundEventType::SoundEvent;
        events_->soundEventList.push_back(std::move(element));
        names_.insert(name);
    }

    // Goes through the finished tree and gives each container what no `on` line has defined. A
    // written X_Stop replaces just that one; X, X_Mute and X_UnMute are still made.
    void AddStandardEvents() {
        for (const ContainerTreeElementPtr& element : tree_->treeElements) {
            if (element->containerType == ContainerType::Root) continue;
            const auto action = [&](ExecuteSoundType type, float fade) {
                SubSoundEvent one(type, element.get());
                one.mFade = fade;
                return one;
            };
            const auto add = [&](std::string_view ending, std::vector<SubSoundEvent> actions) {
                const std::string name = element->name + std::string(ending);
                if (!names_.contains(name)) AddEvent(name, std::move(actions));
            };
            if (element->containerType != ContainerType::ActorMixer) {
                // Fetches the asset that AddElement put there, so both must build the path alike.
                // For a group the cast gives null, and it is then treated as something that
                // doesn't loop.
                const auto* sound = dynamic_cast<const PVSoundConfig*>(
                    bank_.Find(SoundFileUtil::GetContainerFolder() + element->name + ".asset").get());
                std::vector<SubSoundEvent> actions;
                if (std::ranges::find(muted_, element->name) != muted_.end())
                    actions.push_back(action(ExecuteSoundType::Mute, 0));
                const bool isLoop = sound && sound->IsLoop();
                actions.push_back(action(ExecuteSoundType::Play, isLoop ? loopFade : 0));
                // A container that excludes itself for 0.03 seconds: asked for twice within 0.01
                // seconds it plays once, with 0.05 seconds between it plays twice. Loops have a
                // short fade instead.
                if (!isLoop) Exclude(actions.back(), *element, moment);
                add("", std::move(actions));
            }
            add("_Stop", {action(ExecuteSoundType::Stop, stopFade)});
            add("_Mute", {action(ExecuteSoundType::Mute, stopFade)});
            add("_UnMute", {action(ExecuteSoundType::UnMute, stopFade)});
        }
        // These concern no single container, hence the null. They go straight to the event list,
        // with neither a file in the bank nor an entry in names_.
        for (const ExecuteSoundType type : {ExecuteSoundType::MuteBGM, ExecuteSoundType::UnMuteBGM,
                                            ExecuteSoundType::MuteOther, ExecuteSoundType::UnMuteOther}) {
            const Ref<SoundEvent> event = new SoundEvent;
            event->name = NameOf(type);
            event->elementList = {SubSoundEvent(type, nullptr)};
            events_->AddEventToNoEnterTree(event);
        }
    }

    // All actions are read before AddEvent is called, so one faulty action leaves out the whole
    // event and not just a part of it. Empty parts, as after a last ";", are passed over.
    void AddWritten(const Written& event) {
        if (names_.contains(event.name)) Fail("{} stands there twice", event.name);
        std::vector<SubSoundEvent> actions;
        for (const std::string& action : Split(event.actions, ";"))
            if (const Words words = WordsOf(action); !words.empty()) actions.push_back(ActionOf(words));
        if (actions.empty()) Fail("{} does nothing", event.name);
        AddEvent(event.name, std::move(actions));
    }

    // Reads the action, its container, a number if there is one, and then pairs of word and value.
    // "volume BGM_2D -6 fade 1" gives SetVolume on BGM_2D with mSetData -6 and mFade 1. Needs at
    // least one word.
    SubSoundEvent ActionOf(const Words& words) const {
        size_t at = 0;
        // Moves on by one word, and fails at the end instead of reading past it, so `fade` without
        // a number is reported.
        const auto next = [&]() -> const std::string& {
            if (at == words.size()) Fail("something is missing after \"{}\"", words.back());
            return words[at++];
        };
        // Only looks at the coming word and doesn't use it up.
        const auto isNumber = [&] { return at < words.size() && ReadNumber<float>(words[at]); };

        SubSoundEvent action;
        action.executeSoundType = TypeOfAction(next());
        if (!RuntimeUtils::IsControlAll(action.executeSoundType))
            action.SetContainerTreeElement(Container(next()).get());
        // The value may be missing: in "stop Things fade 0.5" the next word is no number, and the
        // loop below gets it.
        if (isNumber()) action.mSetData = NumberOf(next());
        while (at < words.size()) {
            const std::string& word = next();
            if (word == "fade") {
                action.mFade = NumberOf(next());
            } else if (word == "delay") {
                action.mSubEventDelay = NumberOf(next());
            } else if (word == "chance") {
                action.mProbability = static_cast<int32_t>(NumberOf(next()));
            } else if (word == "unless") {
                const ContainerTreeElementPtr other = Container(next());
                // A number straight after the name belongs to `unless`. Without one mutexLength
                // keeps the value that AddMutex gave it.
                Exclude(action, *other, isNumber() ? std::optional(NumberOf(next())) : std::nullopt);
            } else if (word == "except") {
                action.mIgnoreList.emplace_back(Container(next()).get());
            } else if (!SetField(action, {word, next()})) {
                // The word had a value after it, but the action has no field of that name.
                Fail("it doesn't know \"{}\"", word);
            }
        }
        return action;
    }

    // It does nothing while the other one plays, or in its first seconds.
    static void Exclude(SubSoundEvent& action, const ContainerTreeElement& other,
                        std::optional<float> seconds) {
        action.AddMutex();
        // AddMutex has just appended this entry, so the last one is the new one.
        auto& exclusion = action.mMutexList.back();
        exclusion.referenceContainerBox.RefreshReferenceContainerBox(&other);
        if (seconds) exclusion.mutexLength = *seconds;
    }

    // "volume" stands for SetVolume, and so on.
    static ExecuteSoundType TypeOfAction(const std::string& word) {
        // Case doesn't matter. "volume" fits SetVolume because "set" + "volume" equals its
        // lower-case name; "stop" fits Stop directly.
        for (const EnumName& each : NamesOf(ExecuteSoundType())) {
            const std::string name = Lower(each.name);
            if (name == Lower(word) || name == "set" + Lower(word))
                return static_cast<ExecuteSoundType>(each.value);
        }
        Fail("there is no action \"{}\"", word);
    }

    // Throws rather than answer null, so callers may use the result at once. The tree goes on
    // owning the element, which lets them pass on the bare pointer.
    ContainerTreeElementPtr Container(const std::string& name) const {
        const ContainerTreeElementPtr element = tree_->GetContainerTreeElementByName(name);
        if (!element) Fail("there is no {}", name);
        return element;
    }

    SoundBank& bank_;
    // By name, wherever they lie.
    std::unordered_multimap<std::string, std::string> clips_;
    std::vector<Line> lines_;
    std::vector<Written> written_;
    // Names of containers with the setting `muted`, gathered by Set and read by AddStandardEvents.
    std::vector<std::string> muted_;
    // Names of the events added so far; the written ones get in first and so have precedence.
    std::unordered_set<std::string> names_;
    Ref<TreeAsset> tree_ = new TreeAsset;
    Ref<EventListAsset> events_ = new EventListAsset;
    Ref<MixerListAsset> mixers_ = new MixerListAsset;
    Ref<PVSoundResources> resources_ = new PVSoundResources;
};

// The Reader is gone after this statement. What it made lives on through the references in files_.
SoundBank::SoundBank(std::string_view text) { Reader(*this, text); }

// Put lowers the path in the same way, so upper and lower case make no difference; change both or
// neither.
Ref<Asset> SoundBank::Find(std::string_view file) const {
    const auto found = files_.find(Lower(file));
    return found == files_.end() ? nullptr : found->second;
}

void SoundBank::Put(const std::string& file, const Ref<Asset>& asset) { files_[Lower(file)] = asset; }

static Ref<Asset> ReadBank(std::string_view bytes, const std::string& /*path*/) {
    return new SoundBank(bytes);
}
ASSET(SoundBank, ReadBank, ".txt");

}  // namespace game::PVLibraryTarnSound
