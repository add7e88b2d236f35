// A part that fingers slide from side to side, like one half of a curtain. Both components stand on its
// "Main".
#pragma once

#include <string>

#include "engine/motion/routine.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class RestrictedDrag final : public Component {
 public:
    // What is heard while it moves, what ends that, and where from.
    std::string dragSoundEventName, dragSoundStopEventName;
    Ref<SceneObject> soundsTF;
    // How far it goes to the left and to the right, counted from where the scene has it.
    float minOffsetX = 0, maxOffsetX = 0;
    // What feels the finger; without it, "DragCollider" below the part.
    Ref<SceneObject> dragTF;
    bool canBeOnDrag = true;

    FIELDS(dragSoundEventName, dragSoundStopEventName, soundsTF, minOffsetX, maxOffsetX, dragTF, canBeOnDrag)

    void OnFirstFrame() override;

 private:
    RoutineHandle sliding_;
};

// It is there tomorrow where it was left.
class RestrictedDragSerialization final : public Component, public IObjectSerializable {
 public:
    void Serialize() override;
    void Deserialize() override;
};

}  // namespace game::Sandbox
