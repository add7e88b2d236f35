#include "game/props/bedroom/star_manager.h"

#include "engine/drawing/sprite_renderer.h"
#include "engine/motion/sequence.h"
#include "engine/scene/template.h"
#include "game/characters/wear/sandbox_behaviour_erase.h"
#include "game/characters/wear/sandbox_behaviour_wear.h"
#include "game/foundation/kept.h"
#include "game/foundation/pointer_triggers.h"
#include "game/foundation/transform_utility.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/objects/sandbox_world.h"

namespace game::Sandbox {

COMPONENT(StarManager, "StarManager");

// Those who change how people look know nothing of stars. They only tell what they did.
[[maybe_unused]] static const bool listens = [] {
    const auto tell = [](SandboxObject& giver, SandboxSlot& receiver) {
        const Ref<StarManager> stars = StarManager::instance();
        if (!stars) return;
        if (giver.variety == "Lipstick") stars->useLipstick(giver, receiver);
        if (giver.variety == "Hairdye") stars->useHairdye(giver, receiver);
        if (giver.variety == "FacePainting") stars->wearFacePainting(giver, receiver);
    };
    SandboxBehaviourErase::onColored.Add(tell);
    SandboxBehaviourWear::onDressed.Add(tell);
    return true;
}();

Ref<StarManager> StarManager::instance() { return FindOrKeep<StarManager>("[StarManager]"); }

void StarManager::OnCreate() {
    for (auto* event : {&useLipstick, &useHairdye, &wearFacePainting})
        event->Add(this, [this, event](SandboxObject& giver, SandboxSlot& receiver) {
            event->Remove(this);
            FirstUseOrWearThing(giver, receiver);
        });
}

void StarManager::FirstUseOrWearThing(const SandboxObject&, const SandboxSlot& receiver) {
    const auto made = Utilities::LoadByRelativePath<Template>("Contents/Common/Prefabs/Star.prefab");
    SceneObject& world = SandboxWorld::instance()->object();
    SceneObject* star = made ? made->Make(&world) : nullptr;
    if (!star) return;
    const SceneObject& person = receiver.sandboxObject()->object();
    star->worldPosition(receiver.object().worldPosition());
    star->localScale({0, 0});
    const Vec2 end{receiver.object().worldPosition().x, person.worldPosition().y};

    SceneObject& sprite = star->NeedBelow("sprite");
    // Whoever sits is drawn with the chair, and whoever waits in the cart with that, which is not in the
    // world. The tool may have fallen to the same feet, and the star lies before it.
    constexpr int beforeTool = 250;
    for (const SceneObject* at = &person; at && at != &world; at = at->parent())
        if (const auto* drawn = at->Get<SortingGroup>())
            sprite.Need<SpriteRenderer>().order(drawn->order() + beforeTool);
    sprite.GetOrAdd<PointerClickTrigger>()->onPointerClick.Add(star, [star](PointerEvent&) { Fly(*star); });
    Sequence()
        .Append(ScaleTo(star, {1, 1}, 0.2f))
        .Append(MoveTo(star, end, 0.5f, In::World).Ease(Ease::InSine))
        .Owner(star);
}

void StarManager::Fly(SceneObject& star) {
    KillTweens(star);
    // Each page has its own. Without one, it shrinks where it is.
    const SceneObject* popups = TransformUtility::Find("PopupUI");
    const SceneObject* end = popups ? popups->FindBelow("StarFlyEndPoint") : nullptr;
    Sequence flight;
    if (end) flight.Append(MoveTo(star, Vec2(end->worldPosition()), 0.5f, In::World));
    flight.Append(ScaleTo(star, {0, 0}, 0.2f)).Owner(star).OnComplete([&star] { Destroy(&star); });
}

}  // namespace game::Sandbox
