#include "game/props/bedroom/makeup_remover.h"

#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/touch/sandbox_drag_trigger.h"

namespace game::Sandbox {

COMPONENT(MakeupRemover, "MakeupRemover");

SceneObject& MakeupRemover::trop() const { return object().parent()->NeedPath("EffectArea/trop"); }

void MakeupRemover::OnFirstFrame() {
    trop().active(false);
    auto& slot = Need<SandboxSlot>();
    const auto* drag =
        SandboxBehaviourManager::GetBehaviour<SandboxBehaviourDrag>(slot, *slot.sandboxObject());
    if (!slot.isMain || !drag) return;

    auto& fingers = slot.GetTrigger<SandboxDragTrigger>();
    fingers.onPointerDown.Add(this, [=, this](PointerEvent&) {
        if (drag->IsEnabled()) Restart(dripping_, Drip());
    });
    fingers.onPointerUp.Add(this, [this](PointerEvent&) {
        dripping_.Stop();
        KillTweens(trop());
        trop().active(false);
    });
}

Routine MakeupRemover::Drip() {
    co_await Seconds(0.2);
    SceneObject& drop = trop();
    drop.active(true);
    while (true) {
        drop.localScale({0, 0});
        drop.localPosition(Vec2(drop.localPosition().x, 0.5f));
        co_await ScaleTo(drop, Vec2(1, 1), 0.15f);
        co_await MoveYTo(drop, -0.5f, 0.34f).Ease(Ease::InQuint);
    }
}

}  // namespace game::Sandbox
