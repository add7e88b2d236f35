// A tap on the slot beside it plays the next state of an animator, which stays so.
#pragma once

#include <string>
#include <vector>

#include "engine/animation/animator.h"
#include "game/sandbox/objects/i_object_serializable.h"

namespace game::Sandbox {

using namespace engine;

class ClickSlotToSwitchAnimatorChild final : public Component, public IObjectSerializable {
 public:
    Ref<Animator> animator;
    // The states in their order, and what is heard with each.
    std::vector<std::string> animatorNames, soundEventNames;
    Ref<SceneObject> soundTF;
    int currentIndex = 0;

    FIELDS(animator, animatorNames, soundEventNames, soundTF, currentIndex)

    void SwitchAnimator();

    void OnFirstFrame() override;
    void Serialize() override;
    void Deserialize() override;
};

}  // namespace game::Sandbox
