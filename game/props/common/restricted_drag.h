// A part that fingers slide from side to side, like one half of a curtain. Both components stand on its
// "Main".
#pragma once

#include <string>

#include "engine/motion/routine.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/sandbox_object.h"

class RestrictedDrag final : public engine::Component {
 public:
    // What is heard while it moves, what ends that, and where from.
    std::string dragSoundEventName, dragSoundStopEventName;
    engine::Ref<engine::SceneObject> soundsTF;
    // How far it goes to the left and to the right, counted from where the scene has it.
    float minOffsetX = 0, maxOffsetX = 0;
    // What feels the finger; without it, "DragCollider" below the part.
    engine::Ref<engine::SceneObject> dragTF;
    bool canBeOnDrag = true;

    FIELDS(dragSoundEventName, dragSoundStopEventName, soundsTF, minOffsetX, maxOffsetX, dragTF, canBeOnDrag)

    void OnFirstFrame() override;

 private:
    engine::RoutineHandle sliding_;
};

// It is there tomorrow where it was left.
class RestrictedDragSerialization final : public engine::Component,
                                          public game::Sandbox::IObjectSerializable {
 public:
    void Serialize() override;
    void Deserialize() override;
};
