// What people's animators can be told: animator.SetInt(AnimatorHashIDs::bodyInt, AnimStateEnum::In).
#pragma once

#include "engine/animation/controller.h"

namespace game::Characters::AnimatorHashIDs {

// Does the hand hold something, and how far has the arm come up for it?
inline constexpr uint32_t handLTakingBool = engine::NameHash("isHandLTaking");
inline constexpr uint32_t handRTakingBool = engine::NameHash("isHandRTaking");
inline constexpr uint32_t handLFloat = engine::NameHash("handLBlendFloat");
inline constexpr uint32_t handRFloat = engine::NameHash("handRBlendFloat");
inline constexpr uint32_t sittingBool = engine::NameHash("isSitting");
inline constexpr uint32_t eyesMiniBool = engine::NameHash("isEyesMini");
// Their values stand in AnimStateEnum.
inline constexpr uint32_t bodyInt = engine::NameHash("aniBodyNum");
inline constexpr uint32_t mouthInt = engine::NameHash("mouthEnumInt");
// Nothing depends on it.
inline constexpr uint32_t aniInFloat = engine::NameHash("aniInFloat");

}  // namespace game::Characters::AnimatorHashIDs
