// What plays a container: a clip by a voice, a group by the players of its children. A player that can't
// start says so; only one that has started tells later that it is over.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/sound/play/audio_object.h"

namespace game::PVLibraryTarnSound {

class PlayContainerSystem;
class ContainerPlayerBase;
using ContainerPlayerPtr = std::shared_ptr<ContainerPlayerBase>;

// Mixers and switches only group others: they play nothing.
class ContainerPlayerBase : public std::enable_shared_from_this<ContainerPlayerBase> {
 public:
    std::string ContainerName;
    // Tells the plays of a container apart.
    int ContainerCacheID = -1;
    bool IsPause = false;

    explicit ContainerPlayerBase(PlayContainerSystem& system) : system_(system) {}
    virtual ~ContainerPlayerBase() = default;

    // The parent is the player that has started this one; null when an event has.
    void Initialize(const SubEventDataArg& arg, const ContainerTreeElementPtr& element,
                    const SoundPlace& place, const ContainerPlayerPtr& parent);

    virtual bool PlayContainer() { return false; }
    // What the action's ignore list names goes on.
    virtual void StopContainer(const SubEventDataArg& arg, int id, const SubSoundEvent* subSoundEvent);
    // To make room for another play.
    void StopByLimit();
    void PauseContainer(const SubEventDataArg& arg, int id);
    void ResumeContainer(const SubEventDataArg& arg, int id);
    // The present pass is the last.
    void StopContainerLoop();
    void OnUpdate();

    // Seconds that it has played; 0 without a voice.
    float ContainerPlayerTimeLength() const {
        return mAudioObject ? mAudioObject->GetAudioPlayLengthRemain() : 0;
    }
    // What sounds now; null without a voice.
    std::shared_ptr<Track> GetAudioSource() const {
        return mAudioObject ? mAudioObject->GetAudioSource() : nullptr;
    }
    const AudioObjectPoolModel::AudioObjectPtr& GetAudioObject() const { return mAudioObject; }
    // Null, with a log line, when it can't be loaded.
    Ref<ContainerBase> GetContainerBase() const;
    const ContainerTreeElementPtr& GetContainerElement() const { return mElement; }
    // Was it begun at that place? No place stands for all.
    bool IsOf(const SoundPlace& place) const {
        return !place.isGiven() || place.object() == m_ParentTrans.object();
    }
    bool IsSameContainer(const ContainerBase& container) const { return GetContainerBase() == &container; }
    bool IsCurPlayerAllChildrenOver() const { return playerChildrenList.empty(); }

    // Tells that it is over.
    void CurPlayOver();
    // The same for one that was made earlier than it was to start, and never did.
    void CurPlayFailed();
    // A child has told that.
    void OnChildrenPlayerOverCallBack(const ContainerPlayerPtr& child);

 protected:
    virtual void CurPlayerAllChildrenOver() { CurPlayOver(); }
    virtual void OnChildEndedByLimit() {}

    PlayContainerSystem& system_;
    SubEventDataArg mSubEventDataInArg;
    ContainerTreeElementPtr mElement;
    SoundPlace m_ParentTrans;
    std::weak_ptr<ContainerPlayerBase> parent_;
    // Children that still play.
    std::vector<ContainerPlayerPtr> playerChildrenList;
    AudioObjectPoolModel::AudioObjectPtr mAudioObject;
    bool mIsStop = false;
    // Did a limit end it, or all that it could play?
    bool endedByLimit_ = false;
};

// Effects, voices, silence and music.
class SoundContainerPlayer : public ContainerPlayerBase {
 public:
    using ContainerPlayerBase::ContainerPlayerBase;
    bool PlayContainer() override;
    void StopContainer(const SubEventDataArg& arg, int id, const SubSoundEvent* subSoundEvent) override;

 protected:
    // Everywhere, unless the container sounds at its object.
    virtual SoundPlace Place(const PVSoundConfig& container) const;
};

// Music has no place.
class BGMPlayer final : public SoundContainerPlayer {
 public:
    using SoundContainerPlayer::SoundContainerPlayer;

 protected:
    SoundPlace Place(const PVSoundConfig& /*container*/) const override { return {}; }
};

// Groups that play their children.
class OtherContainerPlayer : public ContainerPlayerBase {
 public:
    using ContainerPlayerBase::ContainerPlayerBase;
    bool PlayContainer() override { return PlayOtherContainer(); }
    void StopContainer(const SubEventDataArg& arg, int id, const SubSoundEvent* subSoundEvent) override;

 protected:
    virtual bool PlayOtherContainer() { return PlayChildContainer(); }
    // The child whose turn it is; null when there is none.
    virtual ContainerTreeElementPtr GetAChild() { return nullptr; }
    // Does another child follow the one that is over?
    virtual bool IsContinuePlay() { return false; }

    // Each says whether the child plays.
    bool PlayChildContainer();
    bool PlayChildContainer(const ContainerTreeElementPtr& child);
    void CurPlayerAllChildrenOver() override;
    void OnChildEndedByLimit() override;

    // How many children it may lose before it ends itself.
    int CanPlayChildCount = 1;
    int IsPlayingFailedCount = 0;
};

// One child after the other: one for each play, or all of them in one.
class OrderedContainerPlayer : public OtherContainerPlayer {
 public:
    using OtherContainerPlayer::OtherContainerPlayer;

 protected:
    bool IsContinuePlay() final;
    ContainerTreeElementPtr GetAChild() final;
    virtual int NextIndex(OrderedContainer& container, int childCount) = 0;

 private:
    int32_t mLoopsCount = 0;
    std::vector<int> mPlayedChildIDList;
};

class RandomContainerPlayer final : public OrderedContainerPlayer {
 public:
    using OrderedContainerPlayer::OrderedContainerPlayer;

 protected:
    int NextIndex(OrderedContainer& container, int childCount) override;

 private:
    // Those that have not had their turn in this play, and the one that ended the last round.
    std::vector<int32_t> _childIndexData;
    int32_t _lastIndex = -1;
};

class SequenceContainerPlayer final : public OrderedContainerPlayer {
 public:
    using OrderedContainerPlayer::OrderedContainerPlayer;

 protected:
    int NextIndex(OrderedContainer& container, int childCount) override;

 private:
    int32_t _continueIndex = -1;
};

// All children at once, on the same sample.
class BlendContainerPlayer final : public OtherContainerPlayer {
 public:
    using OtherContainerPlayer::OtherContainerPlayer;

 protected:
    bool PlayOtherContainer() override;
    void CurPlayerAllChildrenOver() override;

 private:
    bool isStarting_ = false;
};

}  // namespace game::PVLibraryTarnSound
