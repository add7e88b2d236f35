#include "game/sandbox/behaviours/sandbox_behaviour_ground.h"

#include <algorithm>

#include "engine/drawing/sprite_renderer.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourGround);

float SandboxBehaviourGround::WayIntoRoom(const SandboxObject& thing, float aside) {
    const SandboxWorld* world = SandboxWorld::instance();
    if (!world) return 0;
    const float here = thing.object().worldPosition().x;
    float left = 0, right = 0;
    const auto add = [&](const SandboxObject& each) {
        const float width = each.initialMainSlotRect().x,
                    start = each.object().worldPosition().x - here - width * each.initialMainSlotAnchor().x;
        left = std::max(left, -start);
        right = std::max(right, start + width);
    };
    add(thing);
    // Whoever is held by a hand comes along.
    for (const SandboxSlot* slot : thing.slots())
        for (const SandboxObject* held : slot->objects())
            if (held->person()) add(*held);
    const Rect room = BoundsOf(world->worldCorners());
    if (room.size().x < left + right) return 0;
    const float x = here + aside;
    return std::clamp(x, room.min.x + left, room.max.x - right) - x;
}

// What pets wear has its own place in its middle, and would be cut by the picture's edge.
static float ReachBelow(const SandboxObject& thing) {
    if (!thing.variety.starts_with("Pet_")) return 0;
    const Rect shown = thing.mainSlot()->object().NeedBelow<SpriteRenderer>().worldBounds();
    return std::max(thing.object().worldPosition().y - shown.min.y, 0.f);
}

Vec2 SandboxBehaviourGround::EndAt(Vec2 aside) const {
    const SandboxObject& thing = giver();
    Vec2 drop = Vec2(thing.object().worldPosition()) + aside;
    drop.x += WayIntoRoom(thing, aside.x);
    // Behind the floor there is only the wall.
    drop.y = std::min(drop.y, receiver().eventCollider()->bounds().max.y);
    if (const SandboxObject* inTheWay = thing.GetObstacleAvoidanceObject(drop))
        drop.y = inTheWay->territoryCollider()->bounds().min.y;
    constexpr float before = 0.001f;
    Vec2 place = thing.InverseTransformPoint(drop);
    place.y = std::max(place.y - before, ReachBelow(thing));
    // In the world's lower left corner, a button would hide it for good.
    constexpr Vec2 corner{1.7f, 1.2f};
    if (const SandboxWorld* world = SandboxWorld::instance(); world && place.y < corner.y)
        place.x =
            std::max(place.x, thing.InverseTransformPoint(BoundsOf(world->worldCorners()).min).x + corner.x);
    return thing.TransformPoint(place);
}

void SandboxBehaviourGround::OnStart(const BehaviourArgs* args) {
    SandboxObject& thing = giver();
    // Whatever it was let go over, it falls straight down.
    const float down = args ? args->targetWorldPosition.y - thing.object().worldPosition().y : 0;
    const Vec2 end = FindEnd({0, down});
    Travel(end, Straight(end, 0));
    receiver().AddObject(thing, false);
    thing.order(OrderAtHeight(end.y));
}

void SandboxBehaviourGround::OnArrive() {
    // Of those at the same height, whoever came last is in front, as tomorrow.
    if (const SceneObject* world = giver().object().parent()) giver().object().index(world->childCount() - 1);
    Tell(giver(), &ICustomActionAfterGround::StartCustomActionAfterGround);
    Serialize();
    Hop();
    Land();
    const IPet* pet = giver().object().Get<IPet>();
    const std::string voice = pet                           ? pet->voice()
                              : giver().variety == "Animal" ? giver().configs.sound.customAnimalSound
                                                            : "";
    if (!voice.empty()) SoundManager::PlaySound(voice, &giver().soundTransform());
}

void SandboxBehaviourGround::OnEnd() {
    if (!complete()) return;
    receiver().RemoveObject(giver(), nullptr);
    Tell(giver(), &ICustomActionAfterGround::EndCustomActionAfterGround);
}

void SandboxBehaviourGround::Deserialize() {
    Restore(false);
    giver().order(OrderAtHeight(giver().localPosition().y));
}

}  // namespace game::Sandbox
