/*
 * Passes the engine's steps on as events, from one kept object, and notes when each frame's late
 * step ends.
 */
#include "game/frame/helpers/lifecycle.h"

#include "engine/base/clock.h"
#include "game/foundation/kept.h"

namespace game {

COMPONENT(Lifecycle, "Lifecycle");

Ref<Lifecycle> Lifecycle::instance() { return FindOrKeep<Lifecycle>("[Lifecycle]"); }

bool Lifecycle::isBusy() const { return Clock::RealNow() - _realTimeAtFrameStartSinceStartup > 0.032; }

void Lifecycle::OnCreate() { Scenes::Keep(&object()); }

void Lifecycle::OnLateFrame() {
    // Told before the time is taken, so the work of these handlers doesn't count towards the next
    // isBusy().
    lateUpdate();
    _realTimeAtFrameStartSinceStartup = Clock::RealNow();
}

}  // namespace game
