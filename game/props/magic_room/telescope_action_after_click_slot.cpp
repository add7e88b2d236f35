/*
 * Runs the visit to the sky as one routine: up, wait for a touch, and back. The event system is
 * off all that time, so the room's things don't answer, and the touch that ends the visit is read
 * straight from keys and fingers. The routine has to reach its end, where the event system is
 * switched on again.
 */
#include "game/props/magic_room/telescope_action_after_click_slot.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/drawing/particle_system.h"
#include "engine/input/fingers.h"
#include "engine/input/keys.h"
#include "engine/pointer/event_system.h"
#include "game/foundation/data_page.h"
#include "game/foundation/notification_center.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/objects/sandbox_camera.h"
#include "game/sandbox/touch/sandbox_camera_controller.h"
#include "game/services/ktasc_helper.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(TelescopeActionAfterClickSlot, "TelescopeActionAfterClickSlot");

namespace {

// The view is aimed here on both ways; the way back only widens it.
constexpr Vec2 sky{0.74f, 0.99f};
// Half heights: 3 shows 6 units of the scene from top to bottom, 5.4 shows 10.8.
constexpr float skySize = 3, roomSize = 5.4f;

bool IsTouched() { return Keys::AnyPressed() || std::ranges::any_of(Fingers::all(), &Finger::down); }

}  // namespace

void TelescopeActionAfterClickSlot::OnFirstFrame() {
    slot->onClick().Add(this, [this] {
        // One visit at a time, and none while a second finger is on the screen.
        if (!looking_.running() && Fingers::all().size() <= 1) looking_ = Start(LookAtTheSky());
    });
}

Routine TelescopeActionAfterClickSlot::LookAtTheSky() {
    // Held until the end, so that the very one switched off is switched on again.
    const Ref<EventSystem> eventSystem = EventSystem::Current();
    eventSystem->enabled(false);
    Framework::NotificationCenter::Post(NotificationName::OnClickBlank, Ref<SceneObject>(object()));
    LetStarsTwinkle();
    co_await Fly(skySize);
    SoundManager::PlaySound("P007Magic_Meteor", soundsTF.get());

    // Asked only after the way up; Fly itself pays no heed to touches.
    co_await Until(IsTouched);
    KTASCHelper::Track("interact",
                       {NameOf(DataPage::instance().currentPage()), 1, Need<SandboxObject>().path});
    LetStarsFade();
    co_await Fly(roomSize);
    eventSystem->enabled(true);
    SoundManager::PlaySound("P007Magic_Meteor_Stop", soundsTF.get());
}

Routine TelescopeActionAfterClickSlot::Fly(float size) const {
    auto& view = *SandboxCameraController::instance();
    Camera& camera = SandboxCamera::instance()->camera();
    // Time runs from 0 to 1 within dur seconds. The last step goes beyond 1 and is cut to 1, which
    // brings the size all the way to its goal.
    for (float time = 0; time <= 1;) {
        co_await NextFrame();
        time += Clock::Delta() / dur;
        const float part = std::min(time, 1.f);
        // Takes a share of what is left, not of the whole way, so it runs ahead of an even pace:
        // from 5.4 to 3 in steps of a tenth, it is at 5.16 and then 4.728, where an even pace
        // would be at 4.92.
        camera.size += (size - camera.size) * part;
        // The top of the room is where the way goes up and down.
        view.normalizedPosition({std::lerp(view.normalizedPosition().x, sky.x, part), sky.y});
    }
}

void TelescopeActionAfterClickSlot::LetStarsTwinkle() const {
    constexpr int behindTheRoom = -14999;
    // The stars are made on the first visit and used again on later ones.
    if (parTF->childCount() == 0)
        Function::PlayParticleOnSandObject("Particles/Prefabs/P008Coloring/P008_SenceStar.prefab", *parTF,
                                           behindTheRoom, 0, false);
    for (ParticleSystem* stars : parTF->GetAllBelow<ParticleSystem>()) {
        // LetStarsFade has switched this off on the visit before.
        stars->loop = true;
        stars->PlayAlone();
    }
}

void TelescopeActionAfterClickSlot::LetStarsFade() const {
    // The stars already in the sky may finish their round; they aren't cut off.
    for (ParticleSystem* stars : parTF->GetAllBelow<ParticleSystem>()) stars->loop = false;
}

}  // namespace game::Sandbox
