#include "game/props/garden/custom_action_interactive_grass.h"

#include "engine/animation/animator.h"
#include "engine/motion/tween.h"

namespace game::Sandbox {

COMPONENT(CustomActionInteractiveGrass, "P004.CustomActionInteractiveGrass");

void CustomActionInteractiveGrass::OnCreate() {
    for (GrassInfo& each : grassInfos) {
        each.openPosition = each.grass->localPosition();
        each.closePosition = each.closePoint->localPosition();
    }
    swithcer->onSwitch.Add(this, [this](int index) { OnSwitch(index); });
}

void CustomActionInteractiveGrass::OnSwitch(int index) {
    const SceneObject* look = swithcer->object().child(index);
    const bool isOpen = look && look->name() == "Open";
    SetGrassPosition(isOpen);
    auto& lockers = object().NeedBelow("Container").Need<SandboxSlot>().interactiveLockers;
    if (isOpen) {
        lockers.erase(this);
    } else {
        lockers.insert(this);
    }
}

void CustomActionInteractiveGrass::SetGrassPosition(bool isOpen) const {
    for (const GrassInfo& each : grassInfos) {
        KillTweens(each.grass);
        MoveTo(each.grass, isOpen ? each.openPosition : each.closePosition, 1.2f);
        each.grass->Need<Animator>().SetTrigger("GrassMove");
    }
}

}  // namespace game::Sandbox
