// The garden's post box, with a pigeon on it. What is let go on it is posted, and lies in the box until the
// door at its bottom lets it out again. A tap on the box is answered by the pigeon.
#pragma once

#include <string>

#include "engine/skeleton/skeleton_player.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustomActionAfterPlacePostBox final : public Component, public ICustomActionContact {
 public:
    Ref<SandboxObject> sandboxObject;
    // What is tapped: the box, and the door.
    Ref<SandboxSlot> main, bottom;
    // Is there while the door is open.
    Ref<SceneObject> door;
    // Holds what was posted. It can be seen and touched while the door is open.
    Ref<SandboxSlot> container;
    // The box behind and before what was posted, and who sits on it.
    Ref<SkeletonPlayer> back, front, pigeon;
    // Where post goes in.
    Ref<SceneObject> entrance;
    // It takes so long to get there, and again from there to the bottom.
    float time = 0.5f;
    std::string openSound = "P153Gift_LetterBox_Open", closeSound = "P153Gift_LetterBox_Close",
                postSound = "P102Ice_Mew", pigeonSound = "P153Gift_PigeonRace";
    bool isOpen = false;
    // Not while it answers a tap.
    bool canClick = true;

    FIELDS(sandboxObject, main, bottom, door, container, back, front, pigeon, entrance, time, openSound,
           closeSound, postSound, pigeonSound, isOpen, canClick)

    void OnFirstFrame() override;
    HEARS(StartCustomActionContact)

 private:
    Routine MainSlotClick();
    Routine BottomSlotClick();

    bool Accepts(const SandboxObject& giver) const;
    Routine Post(Ref<SandboxObject> letter);
    // Lets it find its place at the bottom.
    void PutInside(SandboxObject& letter);
    // The page goes: what is on its way is there at once.
    void PostAtOnce();

    void Play(const Ref<SkeletonPlayer>& half, const char* name);
    void PlaySound(const std::string& name) const;
};

}  // namespace game::Sandbox
