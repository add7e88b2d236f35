#include "game/characters/hair/hair_cart_deployer.h"

#include <algorithm>

#include "engine/geometry/collider.h"
#include "game/characters/people/deployers_generator.h"
#include "game/foundation/data_page.h"
#include "game/sandbox/objects/sandbox_camera.h"
#include "game/sandbox/records/memory.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/sandbox_click_trigger.h"
#include "game/sandbox/touch/sandbox_drag_trigger.h"
#include "game/services/ktasc_helper.h"
#include "game/sound/sound_manager.h"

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
        fingers.onPointerDown.Add(this, [this](PointerEvent& finger) {
            // It follows one finger at a time.
            if (!pushing_.running()) pushing_ = generator().Start(Push(finger));
        });
        // Also when the page goes under the finger.
        fingers.onPointerUp.Add(this, [this](PointerEvent&) {
            SandboxObjectManager::SerializeObjectAndBehaviour(cart(), false, false);
        });
    }
    Part("Curtain").GetOrAdd<SandboxClickTrigger>()->onPointerClick.Add(
        this, [this](const PointerEvent&) { ToggleCurtain(); });
    Part("under").active(isOpen());
}

// --- Pushing it

Routine HairCartDeployer::Push(Ref<PointerEvent> finger) {
    KTASCHelper::Track("interact", {NameOf(DataPage::instance().currentPage()), 2, cart().path});
    constexpr float toTheLeft = 22, toTheRight = 2;
    constexpr int stillFrames = 10;
    const float start = cart().initialLocalPosition().x;
    const auto pointer = [&] {
        return cart().InverseTransformPoint(SandboxCamera::instance()->camera().ToWorld(finger->position)).x;
    };
    const float grip = pointer() - cart().localPosition().x;

    int still = 0;
    // A tap moves nothing, and a push leaves the curtain alone.
    co_await Until([&] { return finger->dragging || finger->released; });
    if (!finger->dragging) co_return;
    finger->canClick = false;
    while (!finger->released) {
        const float x = std::clamp(pointer() - grip, start - toTheLeft, start + toTheRight);
        cart().localPosition({x, cart().localPosition().y});
        SandboxCamera::instance()->Focus(cart());

        still = finger->movement == Vec2(0, 0) ? still + 1 : 0;
        const bool isAtEnd = x <= start - toTheLeft || x >= start + toTheRight;
        if (still == 0 || still == stillFrames || isAtEnd) Roll(still == 0 && !isAtEnd);
        co_await NextFrame();
    }
    Roll(false);
    SandboxCamera::instance()->LoseFocus();
}

void HairCartDeployer::Roll(bool isRolling) {
    if (isRolling == isPlayingSound_) return;
    isPlayingSound_ = isRolling;
    SceneObject* source = generator().soundsTF.get();
    SoundManager::PlaySound("P003BedRoom_MoveCart_Stop", source);
    if (isRolling) SoundManager::PlaySound("P003BedRoom_MoveCart", source);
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

}  // namespace game::Characters

// --- Where it stood yesterday

COMPONENT(HairCartSerialization, "HairCartSerialization");

void HairCartSerialization::Serialize() {
    const engine::Vec3 place = object().parent()->localPosition();
    Remember(*this, place.x, "_HCx");
    Remember(*this, place.y, "_HCy");
    Remember(*this, place.z, "_HCz");
}

void HairCartSerialization::Deserialize() {
    const auto x = game::Sandbox::Recall<float>(*this, "_HCx"),
               y = game::Sandbox::Recall<float>(*this, "_HCy"),
               z = game::Sandbox::Recall<float>(*this, "_HCz");
    if (x && y && z) object().parent()->localPosition({*x, *y, *z});
}
