#include "game/props/pet_room/click_ball.h"

#include "engine/motion/sequence.h"
#include "game/sandbox/touch/sandbox_click_trigger.h"

namespace game::Sandbox {

COMPONENT(ClickBall, "ClickBall");

void ClickBall::OnFirstFrame() {
    originpos = object().localPosition();
    object().GetOrAdd<SandboxClickTrigger>()->onPointerClick.Add(
        this, [this](PointerEvent&) { Restart(bouncing_, Bounce()); });
}

Routine ClickBall::Bounce() {
    co_await NextFrame();
    KillTweens(object());
    object().localPosition(originpos);
    Sequence bounce;
    for (const float height : {1.f, 0.f, 0.5f, 0.f})
        bounce.Append(MoveTo(object(), originpos + Vec2(0, height), 0.3f).Ease(Ease::Linear));
    bounce.Owner(object());
}

}  // namespace game::Sandbox
