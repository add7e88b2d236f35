#include "game/props/magic_room/beauty_box_action_after_click_slot.h"

#include "engine/motion/sequence.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(BeautyBoxActionAfterClickSlot, "BeautyBoxActionAfterClickSlot");

void BeautyBoxActionAfterClickSlot::OnFirstFrame() {
    slot->onClick().Add(this, [this] {
        if (isOpen()) return Switch();
        if (!shaking_.playing()) Shake();
    });
}

void BeautyBoxActionAfterClickSlot::Switch() {
    switchActiveChild->Switch();
    Need<SandboxObject>().Save();
}

void BeautyBoxActionAfterClickSlot::Shake() {
    constexpr float seconds = 0.1f;
    SoundManager::PlaySound("Toy_Key", &Need<SandboxObject>().soundTransform());
    shaking_ = Sequence()
                   .Append(RotateTo(object(), shakeAngle, seconds))
                   .Append(RotateTo(object(), -shakeAngle, seconds).Loop(4, BackAndForth))
                   .Append(RotateTo(object(), 0, seconds));
}

}  // namespace game::Sandbox
