#include "game/characters/hair/hair_cart_deployer.h"

#include "engine/geometry/collider.h"
#include "game/characters/people/deployers_generator.h"
#include "game/sandbox/records/memory.h"
#include "game/sandbox/touch/sandbox_click_trigger.h"
#include "game/sandbox/touch/sliding.h"

namespace game::Characters {

using namespace Sandbox;

DEPLOYER(HairCartDeployer, "HairCart", AtFirstFrame);

SandboxObject& HairCartDeployer::cart() const { return *generator().sandboxObject(); }

SceneObject& HairCartDeployer::Part(std::string_view name) const {
    return *Ref<SceneObject>(cart().object().FindBelow(name));
}

void HairCartDeployer::Begin() {
    for (const char* part : {"DragCollider", "Curtain"}) {
        auto& fingers = *Part(part).GetOrAdd<SandboxDragTrigger>();
        fingers.onPointerDown.Add(this, [this, &fingers](PointerEvent&) {
            // It follows one finger at a time.
            if (pushing_.running()) return;
            pushing_ = generator().Start(Slide(cart(), fingers,
                                               {.minOffsetX = -22,
                                                .maxOffsetX = 2,
                                                .sound = "P003BedRoom_MoveCart",
                                                .stopSound = "P003BedRoom_MoveCart_Stop",
                                                .soundsTF = generator().soundsTF}));
        });
        // Also when the page goes under the finger.
        fingers.onPointerUp.Add(this, [this](PointerEvent&) { cart().Save(); });
    }
    Part("Curtain").GetOrAdd<SandboxClickTrigger>()->onPointerClick.Add(
        this, [this](const PointerEvent&) { ToggleCurtain(); });
    Part("under").active(isOpen());
}

// --- The curtain

bool HairCartDeployer::isOpen() const { return Part("Open").active(); }

void HairCartDeployer::ToggleCurtain() {
    const bool open = !isOpen();
    Part("Open").active(open);
    Part("Close").active(!open);
    Part("under").active(open);
    // An open cart lets things lie behind its wheels.
    auto& obstacle = cart().object().Need<BoxCollider>();
    obstacle.offset({obstacle.offset().x, open ? 0.12f : 0.75f});
    obstacle.size({obstacle.size().x, open ? 0.25f : 1.5f});
}

// --- Where it stood yesterday

COMPONENT(HairCartSerialization, "HairCartSerialization");

void HairCartSerialization::Serialize() {
    const Vec3 place = object().parent()->localPosition();
    Remember(*this, place.x, "_HCx");
    Remember(*this, place.y, "_HCy");
    Remember(*this, place.z, "_HCz");
}

void HairCartSerialization::Deserialize() {
    const auto x = Recall<float>(*this, "_HCx"), y = Recall<float>(*this, "_HCy"),
               z = Recall<float>(*this, "_HCz");
    if (x && y && z) object().parent()->localPosition({*x, *y, *z});
}

}  // namespace game::Characters
