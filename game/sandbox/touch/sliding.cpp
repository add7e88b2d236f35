#include "game/sandbox/touch/sliding.h"

#include <algorithm>

#include "engine/motion/sequence.h"
#include "game/foundation/data_page.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour_ground.h"
#include "game/sandbox/behaviours/sight.h"
#include "game/sandbox/objects/sandbox_camera.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/services/ktasc_helper.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

// Those who stand behind it step aside. Who sits there can't: then it rolls on by itself.
static Routine ShowFacesBehind(Ref<SandboxObject> thing, float left, float right) {
    co_await Landing::MakeRoom(thing);
    constexpr float speed = 4;
    for (const float way : {0.f, 0.5f, -0.5f, 1.f, -1.f, 1.5f, -1.5f, 2.f, -2.f, 2.5f, -2.5f}) {
        const auto isHeld = [](const SandboxDragTrigger* handle) { return handle->downEventData != nullptr; };
        if (!thing || std::ranges::any_of(thing->object().GetAllBelow<SandboxDragTrigger>(), isHeld))
            co_return;
        const Vec2 place = thing->localPosition() + Vec2(way, 0);
        if (place.x < left || place.x > right || Sight(*thing).Now(way).hidesFaces()) continue;
        co_await MoveTo(thing->object(), place, std::abs(way) / speed).Id(*thing);
        if (thing) thing->Save();
        co_return;
    }
}

Routine Slide(Ref<SandboxObject> thing, Ref<SandboxDragTrigger> trigger, Sliding how) {
    // It may still roll on.
    KillTweens(*thing);
    KTASCHelper::Track("interact", {NameOf(DataPage::instance().currentPage()), 2, thing->path});
    const Ref<PointerEvent> finger = trigger->downEventData;
    const auto isHeld = [&] { return trigger && trigger->downEventData == finger; };
    const auto pointer = [&] {
        return thing->InverseTransformPoint(SandboxCamera::instance()->camera().ToWorld(finger->position)).x;
    };
    bool isHeard = false;
    const auto sound = [&](bool moves) {
        if (moves == isHeard) return;
        isHeard = moves;
        SoundManager::PlaySound(how.stopSound, how.soundsTF.get());
        if (moves) SoundManager::PlaySound(how.sound, how.soundsTF.get());
    };

    const float grip = pointer() - thing->localPosition().x, start = thing->initialLocalPosition().x;
    const float left = start + how.minOffsetX, right = start + how.maxOffsetX;
    co_await Until([&] { return finger->dragging || !isHeld(); });
    // It was no tap, whatever else listens there.
    if (isHeld()) finger->canClick = false;
    for (int still = 0; isHeld();) {
        const float x = std::clamp(pointer() - grip, left, right);
        thing->localPosition({x, thing->localPosition().y});
        const float back = SandboxBehaviourGround::WayIntoRoom(*thing);
        if (back != 0) thing->localPosition({x + back, thing->localPosition().y});
        // Another finger may carry something, and the view goes with that.
        SandboxCamera& camera = *SandboxCamera::instance();
        if (!camera.focusedObject() || camera.focusedObject() == thing.get()) camera.Focus(*thing);

        constexpr int stillFrames = 10;
        still = finger->movement == Vec2(0, 0) ? still + 1 : 0;
        const bool isAtEnd = x <= left || x >= right || back != 0;
        if (still == 0 || still == stillFrames || isAtEnd) sound(still == 0 && !isAtEnd);
        co_await NextFrame();
    }
    sound(false);
    if (SandboxCamera* camera = SandboxCamera::instance(); camera && camera->focusedObject() == thing.get())
        camera->LoseFocus();
    if (thing) SandboxWorld::instance()->Start(ShowFacesBehind(thing, left, right));
}

}  // namespace game::Sandbox
