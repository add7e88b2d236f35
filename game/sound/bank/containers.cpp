/*
 * Makes the nodes of the sound bank by type, sets them to their defaults, and tells which child or
 * clip comes next. The calls about clips go through Clips(), which each kind of container answers
 * with its own box; when there is none, they give empty results. A voice picks its box by the
 * language of the moment, or English if that was chosen. MakeContainer ties this together: it
 * creates the object and then runs Init for its type.
 */
#include "game/sound/bank/containers.h"

#include "engine/base/random.h"
#include "game/sound/bank/runtime_utils.h"

namespace game::PVLibraryTarnSound {

void ContainerBase::Init(ContainerType type) {
    mSoundSourceConfig.Init(type);
    mContainerType = type;
}

// --- Groups

void RandomContainer::ResetRandomIndex() {
    // Forgets the past picks; the child that is current stays as it is.
    ChildIndexData.clear();
    LastIndex = -1;
}

// Nothing keeps it from picking the same child twice in a row.
int RandomContainer::RandomRepeat(int count) { return mCurPlayChildIndex = Random::Int(0, count); }

int SequenceContainer::OrderIndex(int childCount) {
    const int next = mCurPlayChildIndex + 1;
    // With 3 children it goes from -1 to 0, 1, 2 and back to 0. If the group has shrunk below the
    // stored index, it starts again at 0. An empty group gives 0 too, so the count has to be
    // checked elsewhere.
    return mCurPlayChildIndex = next < childCount ? std::max(next, 0) : 0;
}

int SequenceContainer::ReverseIndex(int childCount) {
    int next = mCurPlayChildIndex - 1;
    // Wraps to the last child: with 3 children it goes 0, 2, 1, 0. If 5 is stored but 3 are left,
    // 4 is out of range and it goes to 0.
    if (next < 0) next = childCount - 1;
    return mCurPlayChildIndex = next < childCount ? next : 0;
}

// --- Clips, whoever has them

std::vector<std::string> ICanGetAllReferenceAudioClip::GetAllReferenceAudioClipNameList() {
    // Asked anew at each call and not kept, because for a voice the box changes with the language.
    const ReferenceAudioClipBox* clips = Clips();
    return clips ? clips->GetAllReferenceAudioClipNameList() : std::vector<std::string>();
}

Ref<SoundClip> ICanGetAllReferenceAudioClip::GetAudioClipByIndex(int index) {
    const ReferenceAudioClipBox* clips = Clips();
    return clips ? clips->GetAudioClipByIndex(index) : nullptr;
}

std::string ICanGetAllReferenceAudioClip::GetAudioClipName(int index) {
    const ReferenceAudioClipBox* clips = Clips();
    return clips ? clips->GetAudioClipName(index) : "";
}

int ICanGetAllReferenceAudioClip::GetUseIndex() {
    const ReferenceAudioClipBox* clips = Clips();
    return clips ? clips->useIndex : 0;
}

void ICanGetAllReferenceAudioClip::SetUseIndex(int index) {
    // Without a box this does nothing; it does not make one, as ClipsForWriting does.
    if (ReferenceAudioClipBox* clips = Clips()) clips->SetUseIndex(index);
}

void ICanGetAllReferenceAudioClip::RemoveByIndex(int index) {
    if (ReferenceAudioClipBox* clips = Clips()) clips->RemoveByIndex(index);
}

bool ICanGetAllReferenceAudioClip::HasSetAudioClip() {
    const ReferenceAudioClipBox* clips = Clips();
    return clips && clips->HasSetAudioClip();
}

bool ICanGetAllReferenceAudioClip::HasThisAudioClip(std::string_view name) {
    const ReferenceAudioClipBox* clips = Clips();
    return clips && clips->HasThisAudioClip(name);
}

bool ICanGetAllReferenceAudioClip::RefreshClipIfSame(std::string_view audioGuid, std::string_view newGuid) {
    const ReferenceAudioClipBox* clips = Clips();
    return clips && clips->RefreshClipIfSame(audioGuid, newGuid);
}

ReferenceAudioClipItemInfo* ICanGetAllReferenceAudioClip::GetAudioClipItemInfo(int index) {
    ReferenceAudioClipBox* clips = Clips();
    return clips ? clips->GetAudioClipItemInfo(index) : nullptr;
}

// --- Containers with a sound of their own

void PVSoundConfig::Init(ContainerType type) {
    ContainerBase::Init(type);
    mSoundSourceConfig3D = {};
    mLoopModeBox = {};
}

float PVSoundConfig::GetMinDistance() const {
    // Distances that were set stay stored while the sound is not 3D, but the defaults are given
    // out.
    return GetIs3DSound() ? mSoundSourceConfig3D.mMinDistance : SoundSourceConfig3D::DEFAULTMIN;
}

float PVSoundConfig::GetMaxDistance() const {
    return GetIs3DSound() ? mSoundSourceConfig3D.mMaxDistance : SoundSourceConfig3D::DEFAULTMAX;
}

float PVSoundConfig::GetSpread() const { return GetIs3DSound() ? mSoundSourceConfig3D.mSpread : 0; }

void SoundSfxContainer::Init(ContainerType type) {
    PVSoundConfig::Init(type);
    mReferenceAudioClipBox.Init();
}

void BGMContainer::Init(ContainerType type) {
    SoundSfxContainer::Init(type);
    // Has to come last: the Init before it resets the loop settings, which would undo the endless
    // loop.
    InitBGMLoop();
}

void BGMContainer::InitBGMLoop() {
    mLoopModeBox.mIsLoop = true;
    mLoopModeBox.mLoopsType = LoopsType::Inifinite;
}

void SoundVoiceContainer::Init(ContainerType type) {
    PVSoundConfig::Init(type);
    // Taken first, because the clips are then reduced to one empty box for just this language.
    currentUseLanguage_ = RuntimeUtils::GetNowLanguage();
    mReferenceMultiAudioClipBox.Init(currentUseLanguage_);
}

bool SoundVoiceContainer::HasUseEnglishVoice() {
    const PVLanguage language = RuntimeUtils::GetNowLanguage();
    // Asking has an effect: the choice of English lasts only as long as the language. Once a
    // change is noticed it is dropped, and going back does not restore it. A change there and back
    // between two calls goes unnoticed.
    if (language != currentUseLanguage_) useEnglishVoice_ = false;
    currentUseLanguage_ = language;
    return useEnglishVoice_;
}

PVLanguage SoundVoiceContainer::GetVoiceLanguage() {
    return HasUseEnglishVoice() ? PVLanguage::English : RuntimeUtils::GetNowLanguage();
}

ReferenceAudioClipBox* SoundVoiceContainer::Clips() {
    // Does not fall back to English, unlike GetClip. A language without a box therefore has an
    // empty name and length 0, though GetClip may still give the English clip.
    return mReferenceMultiAudioClipBox.GetReferenceAudioClipBoxByLanguage(GetVoiceLanguage());
}

ReferenceAudioClipBox& SoundVoiceContainer::ClipsForWriting() {
    // Makes the box if it is missing, so there is always one to write to. Adding another language
    // can make the reference invalid.
    return mReferenceMultiAudioClipBox.ForWriting(GetVoiceLanguage());
}

std::string SoundVoiceContainer::GetClipName() {
    const ReferenceAudioClipBox* clips = Clips();
    return clips ? clips->GetAudioClipName() : "";
}

double SoundVoiceContainer::GetClipLength() {
    const ReferenceAudioClipBox* clips = Clips();
    return clips ? clips->GetAudioClipLength() : 0;
}

Ref<SoundClip> SoundVoiceContainer::GetClip() {
    return mReferenceMultiAudioClipBox.GetClip(GetVoiceLanguage());
}

std::string SoundVoiceContainer::GetEnglishClipName() {
    const auto* clips = mReferenceMultiAudioClipBox.GetReferenceAudioClipBoxByLanguage(PVLanguage::English);
    return clips ? clips->GetAudioClipName() : "";
}

bool SoundVoiceContainer::RefreshClipIfSame(std::string_view audioGuid, std::string_view newGuid) {
    // Looks through the boxes of all languages, where the general one looks only at the box in
    // use.
    return mReferenceMultiAudioClipBox.RefreshClipIfSame(audioGuid, newGuid);
}

Ref<ContainerBase> MakeContainer(ContainerType type) {
    const auto make = [&]() -> Ref<ContainerBase> {
        switch (type) {
            case ContainerType::ActorMixer:
                return new MixerContainer;
            case ContainerType::SwitchContainer:
                return new SwitchContainer;
            case ContainerType::RandomContainer:
                return new RandomContainer;
            case ContainerType::SequenceContainer:
                return new SequenceContainer;
            case ContainerType::BlendContainer:
                return new BlendContainer;
            case ContainerType::SoundSFX:
                return new SoundSfxContainer;
            case ContainerType::SoundVoice:
                return new SoundVoiceContainer;
            case ContainerType::SoundEmpty:
                return new SoundEmptyContainer;
            case ContainerType::BGM:
                return new BGMContainer;
            // These two have no container here and give null, so callers must be ready for that.
            // They are listed rather than left to a default, so that a compiler can warn when a
            // new type is forgotten.
            case ContainerType::Root:
            case ContainerType::AudioClipContainer:
                break;
        }
        return nullptr;
    };
    Ref<ContainerBase> container = make();
    // The constructors are not told the type; Init records it and sets the defaults. An object
    // made with new alone has not been through this.
    if (container) container->Init(type);
    return container;
}

}  // namespace game::PVLibraryTarnSound
