#include "game/props/bedroom/click_clock.h"

#include "engine/animation/animator.h"
#include "game/sandbox/objects/sandbox_slot.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(ClickClock, "ClickClock");

void ClickClock::OnFirstFrame() {
    Need<SandboxSlot>().onClick().Add(this, [this] { Start(Ring()); });
}

Routine ClickClock::Ring() {
    auto& animator = Need<Animator>();
    animator.SetBool("Clock", false);
    for (const auto& hand : {Hour, Minute}) hand->localRotation(0);
    // It has to stand still for a frame, or it would not begin anew.
    co_await NextFrame();
    animator.SetBool("Clock", true);
    SoundManager::PlaySound("P003BedRoom_Clock", object().parent());
}

}  // namespace game::Sandbox
