#include "game/sound/play/container_players.h"

#include <algorithm>
#include <utility>

#include "engine/base/random.h"
#include "game/sound/bank/runtime_utils.h"
#include "game/sound/bank/sound_log.h"
#include "game/sound/play/play_container_system.h"

namespace game::PVLibraryTarnSound {

// --- All players

void ContainerPlayerBase::Initialize(const SubEventDataArg& arg, const ContainerTreeElementPtr& element,
                                     const SoundPlace& place, const ContainerPlayerPtr& parent) {
    mSubEventDataInArg = arg;
    mElement = element;
    ContainerName = element->name;
    m_ParentTrans = place;
    parent_ = parent;
}

void ContainerPlayerBase::StopContainer(const SubEventDataArg& /*arg*/, int /*id*/,
                                        const SubSoundEvent* /*subSoundEvent*/) {
    mIsStop = true;
}

void ContainerPlayerBase::StopByLimit() {
    endedByLimit_ = true;
    StopContainer({}, ContainerCacheID, nullptr);
}

void ContainerPlayerBase::PauseContainer(const SubEventDataArg& arg, int id) {
    IsPause = true;
    if (mAudioObject) mAudioObject->Pause(arg, id);
    for (const ContainerPlayerPtr& child : playerChildrenList)
        child->PauseContainer(arg, child->ContainerCacheID);
}

void ContainerPlayerBase::ResumeContainer(const SubEventDataArg& arg, int id) {
    IsPause = false;
    if (mAudioObject) mAudioObject->Resume(arg, id);
    for (const ContainerPlayerPtr& child : playerChildrenList)
        child->ResumeContainer(arg, child->ContainerCacheID);
}

void ContainerPlayerBase::StopContainerLoop() {
    mIsStop = true;
    if (mAudioObject) mAudioObject->BreakLoop();
    for (const ContainerPlayerPtr& child : playerChildrenList) child->StopContainerLoop();
}

void ContainerPlayerBase::OnUpdate() {
    // The player may forget its voice meanwhile.
    if (const auto voice = mAudioObject) voice->OnUpdate();
}

Ref<ContainerBase> ContainerPlayerBase::GetContainerBase() const {
    Ref<ContainerBase> container = mElement->referenceContainer();
    if (!container) SoundLog::LogError("播放的Element为null", LogTag::SystemLog);
    return container;
}

void ContainerPlayerBase::CurPlayOver() {
    const ContainerPlayerPtr self = shared_from_this();
    system_.OnPlayerOver(self);
    if (const ContainerPlayerPtr parent = parent_.lock(); parent && !system_.plays().IsStopAll)
        parent->OnChildrenPlayerOverCallBack(self);
}

void ContainerPlayerBase::CurPlayFailed() {
    endedByLimit_ = true;
    CurPlayOver();
}

void ContainerPlayerBase::OnChildrenPlayerOverCallBack(const ContainerPlayerPtr& child) {
    if (child->endedByLimit_) OnChildEndedByLimit();
    std::erase(playerChildrenList, child);
    if (playerChildrenList.empty()) CurPlayerAllChildrenOver();
}

// --- Clips

bool SoundContainerPlayer::PlayContainer() {
    const Ref<ContainerBase> base = GetContainerBase();
    auto* const container = dynamic_cast<PVSoundConfig*>(base.get());
    if (!container || !system_.HasClip(*mElement)) return false;
    const SoundPlace place = Place(*container);
    if (place.isGone()) return false;

    const auto voice = system_.voices().Spawn();
    const auto onOver = [this, voice = std::weak_ptr(voice)] {
        const ContainerPlayerPtr self = shared_from_this();
        mAudioObject = nullptr;
        CurPlayOver();
        // Not earlier: what follows takes another voice.
        if (const auto idle = voice.lock()) system_.voices().UnSpawn(idle);
    };
    if (voice->Play(mElement, place, mSubEventDataInArg, onOver))
        mAudioObject = voice;
    else
        system_.voices().UnSpawn(voice);
    return mAudioObject != nullptr;
}

SoundPlace SoundContainerPlayer::Place(const PVSoundConfig& container) const {
    return container.GetIs3DSound() ? m_ParentTrans : SoundPlace();
}

void SoundContainerPlayer::StopContainer(const SubEventDataArg& arg, int id,
                                         const SubSoundEvent* /*subSoundEvent*/) {
    mIsStop = true;
    if (const auto voice = mAudioObject) voice->FadeStop(arg, id);
}

// --- Groups

void OtherContainerPlayer::StopContainer(const SubEventDataArg& arg, int id,
                                         const SubSoundEvent* subSoundEvent) {
    mIsStop = true;
    // Whoever stops all plays reaches the children, too.
    if (id == -1) return;
    const std::vector<ContainerPlayerPtr> children = playerChildrenList;
    for (const ContainerPlayerPtr& child : children) {
        if (subSoundEvent && subSoundEvent->TraverseAllElementCheckIsIgnore(*child->GetContainerElement())) {
            SoundLog::Log(child->ContainerName + " 被停止事件忽略", LogTag::EventLog);
        } else {
            child->StopContainer(arg, child->ContainerCacheID, subSoundEvent);
        }
    }
}

bool OtherContainerPlayer::PlayChildContainer() {
    const ContainerTreeElementPtr child = GetAChild();
    return child && PlayChildContainer(child);
}

bool OtherContainerPlayer::PlayChildContainer(const ContainerTreeElementPtr& child) {
    const ContainerPlayerPtr player =
        system_.PlayChildContainer(mSubEventDataInArg, m_ParentTrans, child, shared_from_this());
    if (player) {
        playerChildrenList.push_back(player);
    } else {
        IsPlayingFailedCount++;
    }
    return player != nullptr;
}

void OtherContainerPlayer::OnChildEndedByLimit() {
    if (++IsPlayingFailedCount >= CanPlayChildCount) mIsStop = true;
}

void OtherContainerPlayer::CurPlayerAllChildrenOver() {
    const bool continues = !mIsStop && IsContinuePlay();
    if (continues && PlayChildContainer()) return;
    if (continues) endedByLimit_ = true;
    CurPlayOver();
}

bool OrderedContainerPlayer::IsContinuePlay() {
    const auto* container = dynamic_cast<const OrderedContainer*>(GetContainerBase().get());
    if (!container || container->mPlayModeType == PlayModeType::Step) return false;
    const auto hasPlayed = [&](const TreeElementPtr& child) {
        return std::ranges::find(mPlayedChildIDList, child->id) != mPlayedChildIDList.end();
    };
    if (!std::ranges::all_of(mElement->children, hasPlayed)) return true;
    mPlayedChildIDList.clear();
    return container->GetIsLoop(mLoopsCount);
}

ContainerTreeElementPtr OrderedContainerPlayer::GetAChild() {
    const Ref<ContainerBase> container = GetContainerBase();
    auto* const ordered = dynamic_cast<OrderedContainer*>(container.get());
    if (!ordered || !mElement->hasChildren()) return nullptr;
    const int index = NextIndex(*ordered, static_cast<int>(mElement->children.size()));
    const TreeElementPtr& child = mElement->children[static_cast<size_t>(index)];
    if (std::ranges::find(mPlayedChildIDList, child->id) == mPlayedChildIDList.end())
        mPlayedChildIDList.push_back(child->id);
    return std::dynamic_pointer_cast<ContainerTreeElement>(child);
}

// The next one out of a bag that is filled again when it is empty. What ended a round doesn't begin the next.
static int GetShuffleContinueIndex(std::vector<int32_t>& bag, int childCount, int32_t& lastIndex) {
    if (childCount == 1) return 0;
    if (bag.empty())
        for (int32_t i = 0; i < childCount; i++) bag.push_back(i);
    int32_t index = Random::Pick(bag);
    while (index == lastIndex) index = Random::Pick(bag);
    std::erase(bag, index);
    lastIndex = bag.empty() ? index : -1;
    return index;
}

int RandomContainerPlayer::NextIndex(OrderedContainer& container, int childCount) {
    auto& random = dynamic_cast<RandomContainer&>(container);
    if (random.mRandomMode == RandomMode::Standard) return random.RandomRepeat(childCount);
    return random.mPlayModeType == PlayModeType::Continue
               ? GetShuffleContinueIndex(_childIndexData, childCount, _lastIndex)
               : GetShuffleContinueIndex(random.ChildIndexData, childCount, random.LastIndex);
}

int SequenceContainerPlayer::NextIndex(OrderedContainer& container, int childCount) {
    auto& sequence = dynamic_cast<SequenceContainer&>(container);
    const bool isReverse = sequence.mSequenceMode == SequenceMode::Reverse;
    if (sequence.mPlayModeType == PlayModeType::Step)
        return isReverse ? sequence.ReverseIndex(childCount) : sequence.OrderIndex(childCount);
    const int next = _continueIndex + (isReverse ? -1 : 1);
    return _continueIndex = next < 0 ? childCount - 1 : next < childCount ? next : 0;
}

bool BlendContainerPlayer::PlayOtherContainer() {
    CanPlayChildCount = static_cast<int>(mElement->children.size());
    isStarting_ = true;
    const bool isOutermost = !std::exchange(system_.pool().NeedPutInPool, true);
    for (const TreeElementPtr& child : mElement->children)
        PlayChildContainer(std::dynamic_pointer_cast<ContainerTreeElement>(child));
    if (isOutermost) system_.PlayPoolContainer();
    isStarting_ = false;
    return !playerChildrenList.empty();
}

void BlendContainerPlayer::CurPlayerAllChildrenOver() {
    // The start itself answers whether anything plays.
    if (isStarting_) return;
    endedByLimit_ = IsPlayingFailedCount >= CanPlayChildCount;
    CurPlayOver();
}

}  // namespace game::PVLibraryTarnSound
