#include "game/props/pet_room/surprise_box.h"

#include "engine/geometry/colliders.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/touch/sandbox_click_trigger.h"

namespace game::Sandbox {

COMPONENT(SurpriseBox, "SurpriseBox");

void SurpriseBox::OnFirstFrame() {
    object().GetOrAdd<SandboxClickTrigger>()->onPointerClick.Add(
        this, [this](PointerEvent&) { Restart(surprising_, Surprise()); });
}

Routine SurpriseBox::Surprise() const {
    // Until something has jumped out.
    co_await Seconds(0.5f);
    for (const Collider* near : Colliders::Overlapping(*effectCollider)) {
        const auto* body = near->object().Get<SandboxSlot>();
        SandboxObject* who = body && body->isMain ? body->sandboxObject() : nullptr;
        if (!who || who->variety != "Adult") continue;
        auto* face = Characters::DeployersGenerator::Of(*who)->animatorDeployer();
        if (face) who->Restart(face->surpriseCor, face->DoSurpriseBoxThing());
    }
}

}  // namespace game::Sandbox
