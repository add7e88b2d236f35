/*
 * Carries out developers' tools that get one text and answer another, written in the console's
 * formats from Daddy. The three that write preferences share Store and differ in how they read the
 * new value and fetch the old one. Store checks its input before it writes, so a failure leaves
 * the preferences as they were.
 */
#include "game/developer/daddy_commands.h"

#include <fmt/core.h>

#include "engine/base/numbers.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/developer/daddy.h"
#include "game/sound/pv_sound_system.h"

namespace game::TarnToolBag::WhoIsYourDaddy {

namespace {

std::string Fill(const char* format, std::string_view text) {
    // The format is chosen at run time, so it can't be checked while compiling: it must have no
    // other place than {0}.
    return fmt::format(fmt::runtime(format), text);
}

std::string Failure(std::string_view reason) {
    return fmt::format(fmt::runtime(Daddy::ERROR), Daddy::Now(), reason);
}

// `read` gets the value's text, and answers nothing when it can't be one; `before` answers what is stored
// now.
template <class Read, class Before>
std::string Store(std::string_view vals, const Read& read, const Before& before) {
    // The first comma divides, so "name,a,b" stores "a,b" under "name". Spaces are not cut off and
    // belong to the key or the value.
    const size_t comma = vals.find(',');
    if (comma == vals.npos) return Failure("There is no comma between key and value");
    const std::string_view key = vals.substr(0, comma), text = vals.substr(comma + 1);
    const auto value = read(text);
    if (!value) return Failure(fmt::format("\"{}\" is no number", text));
    // Must be read before Set, which replaces it.
    const auto old = before(key);
    Preferences::Set(key, *value);
    Preferences::Save();
    // With 5 stored, "lives,3" answers ">> lives : 5 --> 3".
    return Fill(Daddy::MSG, fmt::format("{} : {} --> {}", key, old, *value));
}

}  // namespace

std::string DaddyCommands::LoadScene(std::string_view sceneName) {
    Scenes::Load(std::string(sceneName));
    // Tells that the loading was asked for, and says nothing of how it went.
    return Daddy::DONE;
}

std::string DaddyCommands::ShowPlayingSound(std::string_view /*para*/) {
    using namespace PVLibraryTarnSound;
    std::string answer = Fill(Daddy::MSG, "Audios:\n");
    for (const auto& [container, plays] :
         PVSoundSystem::Instance().playContainerSystem().plays().GetTruePlayContainer())
        for (const PlayContainerCacheData& play : plays) {
            auto* sound = dynamic_cast<ICanGetClipInfo*>(play.containerBase.get());
            // Containers that can't tell their clip, or have none, are left out of the answer.
            if (!sound || sound->GetClipName().empty()) continue;
            // A paused one is listed too, with NOT before "playing".
            answer += Fill(Daddy::MSG_1, fmt::format("[ {} ] is {} playing\n", sound->GetClipName(),
                                                     play.containerPlayerBase->IsPause ? " NOT " : ""));
        }
    return answer;
}

std::string DaddyCommands::CheckGameObjectExist(std::string_view /*path*/) { return Daddy::DONE; }

std::string DaddyCommands::WriteKeyStringValue(std::string_view vals) {
    // Text is taken as it is, so the reader never refuses: "name," stores an empty text. The view
    // stays valid because vals outlives the call.
    return Store(
        vals, [](std::string_view text) { return std::optional(text); },
        [](std::string_view key) { return Preferences::Text(key); });
}

std::string DaddyCommands::WriteKeyIntValue(std::string_view vals) {
    // ReadNumber decides what counts as a whole number, and where it gives nothing, Store answers
    // with a failure.
    return Store(vals, ReadNumber<int>, [](std::string_view key) { return Preferences::Int(key); });
}

std::string DaddyCommands::WriteKeyFloatValue(std::string_view vals) {
    return Store(vals, ReadNumber<float>, [](std::string_view key) { return Preferences::Float(key); });
}

}  // namespace game::TarnToolBag::WhoIsYourDaddy
