#include "game/props/common/click_to_play_particle.h"

#include "engine/drawing/camera.h"
#include "engine/motion/sequence.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/touch/sandbox_drag_trigger.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(ClickToPlayParticle, "Sandbox.ClickToPlayParticle");

void ClickToPlayParticle::OnFirstFrame() {
    auto& slot = Need<SandboxSlot>();
    slot.onClick().Add(this, [this] { Play(); });
    slot.GetTrigger<SandboxDragTrigger>().onPointerUp.Add(
        this, [this](PointerEvent& finger) { touchPos_ = Camera::Main()->ToWorld(finger.position); });
}

void ClickToPlayParticle::Play() {
    if (particlePath.empty() || (playFreezing && playing_.playing())) return;
    const Ref<SceneObject> sparks = Function::PlayParticleOnSandObject(
        particlePath, Need<SandboxSlot>().sandboxObject()->object(), sortGroup, delayDestroy);
    if (sparks) sparks->worldPosition(particlePlayTs ? Vec2(particlePlayTs->worldPosition()) : touchPos_);
    if (!particalSoundEventName.empty()) {
        SceneObject* thing = object().parent();
        SceneObject* sounds = thing ? thing->FindChild("Sounds") : nullptr;
        SoundManager::PlaySound(particalSoundEventName, sounds ? sounds : thing);
    }
    playing_ = Sequence().Wait(delayDestroy).Owner(*this);
}

}  // namespace game::Sandbox
