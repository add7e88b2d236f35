#include "game/props/party/click_to_play_roll.h"

#include "engine/motion/sequence.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(ClickToPlayRoll, "ClickToPlayRoll");

void ClickToPlayRoll::OnFirstFrame() {
    originAngle = object().localRotation();
    slot->onClick().Add(this, [this] { StartRoll(); });
}

void ClickToPlayRoll::StartRoll() {
    if (!CanRoll) return;
    KillTweens(id());
    object().localRotation(originAngle);
    Sequence rocking;
    for (const float angle : {MaxAngle, 0.f, -MaxAngle, 0.f})
        rocking.Append(RotateTo(object(), originAngle + angle, 0.2f, In::World).Ease(Ease::Linear));
    rocking.Id(id()).Owner(*this);
    SoundManager::PlaySound(clickSoundEventName, soundsTF.get());
}

void ClickToPlayRoll::StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    CanRoll = false;
    KillTweens(id());
}

}  // namespace game::Sandbox
