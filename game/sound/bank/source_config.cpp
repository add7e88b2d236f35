/*
 * Works out the values a sound plays with: random additions, mixer group, limits, distance and
 * loops. Additions are drawn on each call and not stored, so two calls may differ.
 */
#include "game/sound/bank/source_config.h"

#include "engine/base/random.h"
#include "game/sound/bank/sound_file_util.h"
#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

float AdditionBasicData::GetAddition() const {
    if (!isRandom || addMax < addMin) return 0;
    // A span of 0.01 or less counts as a fixed addition: 0.2 to 0.205 always gives 0.205.
    return addMax - addMin <= 0.01f ? addMax : Random::Float(addMin, addMax);
}

float AdditionBasicData::GetAdditionWithSrc(float src) const {
    // std::clamp needs its lower bound not above the upper one, which the max ensures. A volume of
    // 0.9 plus 0.3 ends at 1.
    return std::clamp(src + GetAddition(), mMinValue, std::max(mMinValue, mMaxValue));
}

Ref<AudioMixerGroup> AudioMixerGroupBox::AudioGroup() {
    if (fullPath_.empty()) fullPath_ = SoundFileUtil::SoundMixerPath();
    if (audioGroupName.empty() && selfReferenceMixerName.empty())
        audioGroupName = selfReferenceMixerName = SoundFileUtil::masterGroupName;
    // The group is kept until the name changes; a null result is looked up again on each call.
    if (!group_ || group_->name != audioGroupName) group_ = FindMixerGroup(fullPath_, audioGroupName);
    return group_;
}

void SoundSourceConfig::Init(ContainerType type) {
    *this = {};
    mAudioLimitBox.limitSound = type == ContainerType::BGM || type == ContainerType::SoundVoice;
}

void SoundSourceConfig3D::SetMaxDistance(float distance) {
    mMaxDistance = std::max(distance, MINDISTANCE + MINOFFSET);
    if (mMinDistance > mMaxDistance)
        SoundLog::LogWarning("设置音效3d属性时,最大距离的值必须大于最小距离", LogTag::SystemLog);
}

bool LoopModeBox::GetIsLoop(int32_t& count) const {
    if (!mIsLoop) return false;
    // Counts the pass just finished, so an mLoopsCount of 3 gives true, true, false: three passes
    // in all.
    count++;
    return mLoopsType == LoopsType::Inifinite || count < mLoopsCount;
}

}  // namespace game::PVLibraryTarnSound
