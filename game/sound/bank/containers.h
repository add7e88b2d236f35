// What can be played: each container is a node of the bank's tree. Groups play their children, the others a
// clip of their own.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "game/sound/bank/clips.h"
#include "game/sound/bank/source_config.h"

namespace game::PVLibraryTarnSound {

enum class PlayModeType {
    // One child each time it is played.
    Step,
    // All of them, one after the other.
    Continue
};
ENUM_NAMES(PlayModeType, Step, Continue)

class ContainerBase : public Asset {
 public:
    std::string name;
    SoundSourceConfig mSoundSourceConfig;
    ContainerType mContainerType = ContainerType::Root;

    FIELDS(mSoundSourceConfig)

    // As a new one of that type is.
    virtual void Init(ContainerType type);

    // Volume and pitch before chance changes them, and after a draw.
    float GetVolumeNew() const { return mSoundSourceConfig.mVolume; }
    float GetPitchNew() const { return mSoundSourceConfig.mPitch; }
    float GetVolumeAddNew() const { return GetVolumeNew() + mSoundSourceConfig.GetVolumeAdd(); }
    float GetPitchAddNew() const { return GetPitchNew() + mSoundSourceConfig.GetPitchAdd(); }

    Ref<AudioMixerGroup> GetMixerGroup() { return mSoundSourceConfig.mAudioMixerGroupBox.AudioGroup(); }
    const std::string& GetMixerGroupName() const {
        return mSoundSourceConfig.mAudioMixerGroupBox.audioGroupName;
    }
    void SetMixerGroup(std::string group) {
        mSoundSourceConfig.mAudioMixerGroupBox.audioGroupName = std::move(group);
    }
    bool GetAudioMixerGroupOverrideParent() const {
        return mSoundSourceConfig.mAudioMixerGroupBox.overrideParent;
    }
};

// --- Groups

class MixerContainer final : public ContainerBase {};

class SwitchContainer final : public ContainerBase {
 public:
    PlayModeType mPlayModeType = PlayModeType::Step;
    MORE_FIELDS(ContainerBase, mPlayModeType)
};

class BlendContainer final : public ContainerBase {
 public:
    PlayModeType mPlayModeType = PlayModeType::Step;
    MORE_FIELDS(ContainerBase, mPlayModeType)
};

// What the groups have in common that play one child after the other.
class OrderedContainer : public ContainerBase {
 public:
    PlayModeType mPlayModeType = PlayModeType::Step;
    LoopModeBox mLoopModeBox;
    // The child that played last, also in earlier plays.
    int32_t mCurPlayChildIndex = -1;

    MORE_FIELDS(ContainerBase, mPlayModeType, mLoopModeBox)

    bool GetIsLoop(int32_t& count) const { return mLoopModeBox.GetIsLoop(count); }
};

enum class RandomMode {
    Standard,
    // None comes twice before all have had their turn.
    Shuffle
};
ENUM_NAMES(RandomMode, Standard, Shuffle)

class RandomContainer final : public OrderedContainer {
 public:
    RandomMode mRandomMode = RandomMode::Standard;
    // The children that have not had their turn, and the one that ended the last round.
    std::vector<int32_t> ChildIndexData;
    int32_t LastIndex = -1;

    MORE_FIELDS(OrderedContainer, mRandomMode)

    void ResetRandomIndex();
    int RandomRepeat(int count);
};

enum class SequenceMode { Order, Reverse };
ENUM_NAMES(SequenceMode, Order, Reverse)

class SequenceContainer final : public OrderedContainer {
 public:
    SequenceMode mSequenceMode = SequenceMode::Order;

    MORE_FIELDS(OrderedContainer, mSequenceMode)

    void ResetIndex() { mCurPlayChildIndex = -1; }
    // The next one's number, which is kept.
    int OrderIndex(int childCount);
    int ReverseIndex(int childCount);
};

// --- Containers with a sound of their own

class ICanGetClipInfo {
 public:
    virtual ~ICanGetClipInfo() = default;
    virtual std::string GetClipName() = 0;
    virtual double GetClipLength() = 0;
    virtual Ref<SoundClip> GetClip() = 0;
};

class ICanGetAllReferenceAudioClip {
 public:
    virtual ~ICanGetAllReferenceAudioClip() = default;

    std::vector<std::string> GetAllReferenceAudioClipNameList();
    void AddEmptyAudioClip() { ClipsForWriting().AddEmpty(); }
    void AddAudioClip() { ClipsForWriting().AddAudioClip(); }
    Ref<SoundClip> GetAudioClipByIndex(int index);
    std::string GetAudioClipName(int index);
    int GetUseIndex();
    void SetUseIndex(int index);
    void RemoveByIndex(int index);
    bool HasSetAudioClip();
    bool HasThisAudioClip(std::string_view name);
    virtual bool RefreshClipIfSame(std::string_view audioGuid, std::string_view newGuid);
    virtual ReferenceAudioClipItemInfo* GetAudioClipItemInfo(int index);

 protected:
    // Those that play now; null when there are none.
    virtual ReferenceAudioClipBox* Clips() = 0;
    virtual ReferenceAudioClipBox& ClipsForWriting() = 0;
};

class PVSoundConfig : public ContainerBase {
 public:
    SoundSourceConfig3D mSoundSourceConfig3D;
    LoopModeBox mLoopModeBox;

    MORE_FIELDS(ContainerBase, mSoundSourceConfig3D, mLoopModeBox)

    void Init(ContainerType type) override;

    // Those of a sound without a place don't count.
    float GetMinDistance() const;
    float GetMaxDistance() const;
    float GetSpread() const;
    void SetMinDistance(float distance) { mSoundSourceConfig3D.SetMinDistance(distance); }
    void SetMaxDistance(float distance) { mSoundSourceConfig3D.SetMaxDistance(distance); }
    bool GetIs3DSound() const { return mSoundSourceConfig3D.mIsSound3D; }
    virtual bool GetIsLoop(int32_t& count) const { return mLoopModeBox.GetIsLoop(count); }
    bool IsLoop() const { return mLoopModeBox.mIsLoop; }
};

class SoundSfxContainer : public PVSoundConfig, public ICanGetClipInfo, public ICanGetAllReferenceAudioClip {
 public:
    ReferenceAudioClipBox mReferenceAudioClipBox;

    MORE_FIELDS(PVSoundConfig, mReferenceAudioClipBox)

    void Init(ContainerType type) override;

    std::string GetClipName() override { return mReferenceAudioClipBox.GetAudioClipName(); }
    double GetClipLength() override { return mReferenceAudioClipBox.GetAudioClipLength(); }
    Ref<SoundClip> GetClip() override { return mReferenceAudioClipBox.GetAudioClip(); }

 protected:
    ReferenceAudioClipBox* Clips() override { return &mReferenceAudioClipBox; }
    ReferenceAudioClipBox& ClipsForWriting() override { return mReferenceAudioClipBox; }
};

class BGMContainer final : public SoundSfxContainer {
 public:
    void Init(ContainerType type) override;
    void InitBGMLoop();
};

// What somebody says, in each language that has a clip.
class SoundVoiceContainer final : public PVSoundConfig,
                                  public ICanGetClipInfo,
                                  public ICanGetAllReferenceAudioClip {
 public:
    ReferenceMultiAudioClipBox mReferenceMultiAudioClipBox;

    MORE_FIELDS(PVSoundConfig, mReferenceMultiAudioClipBox)

    void Init(ContainerType type) override;

    std::string GetClipName() override;
    double GetClipLength() override;
    Ref<SoundClip> GetClip() override;
    std::string GetEnglishClipName();

    // Does it speak English because the language of the game has no clip? Another language is tried anew.
    bool HasUseEnglishVoice();
    void SetUseEnglishVoice() { useEnglishVoice_ = true; }
    PVLanguage GetVoiceLanguage();

    bool RefreshClipIfSame(std::string_view audioGuid, std::string_view newGuid) override;

 protected:
    ReferenceAudioClipBox* Clips() override;
    ReferenceAudioClipBox& ClipsForWriting() override;

 private:
    bool useEnglishVoice_ = false;
    PVLanguage currentUseLanguage_ = PVLanguage::English;
};

// Silence of a set length.
class SoundEmptyContainer final : public PVSoundConfig, public ICanGetClipInfo {
 public:
    float mEmptyLength = 0;

    MORE_FIELDS(PVSoundConfig, mEmptyLength)

    std::string GetClipName() override { return "Empty Sound"; }
    double GetClipLength() override { return mEmptyLength = std::max(mEmptyLength, 0.f); }
    Ref<SoundClip> GetClip() override { return nullptr; }
    bool GetIsLoop(int32_t& /*count*/) const override { return false; }
};

// A new container of the type's class; null for a type that has none.
Ref<ContainerBase> MakeContainer(ContainerType type);

}  // namespace game::PVLibraryTarnSound
