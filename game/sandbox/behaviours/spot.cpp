#include "game/sandbox/behaviours/spot.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

#include <glm/geometric.hpp>

#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

using SlotTag = SandboxSlot::SlotTag;

namespace {

// What a child would think of a way from where it was let go: it rather stays there, things rather fall
// forward than aside, and beyond a certain distance, one would wonder who moved it.
float CostOf(Vec2 way, float near) {
    constexpr float any = 0.3f, forward = 0.3f, wonder = 20;
    if (way == Vec2(0, 0)) return 0;
    const float aside = std::abs(way.x);
    return any + glm::length(Vec2(aside, way.y < 0 ? way.y * forward : way.y)) +
           std::max(aside - near, 0.f) * wonder;
}

// With what it holds, like a pot with its flower.
float HeightOf(const SandboxObject& thing) {
    float height = thing.lyingSize().y;
    for (const SandboxSlot* slot : thing.slots())
        for (const SandboxObject* held : slot->objects()) {
            const Vec2 way = held->object().worldPosition() - thing.object().worldPosition();
            height = std::max(height, way.y + HeightOf(*held));
        }
    return height;
}

// Who lies further forward in the row, where it would touch them; the rearmost, if there are several.
const SandboxObject* WhoIsBefore(const SandboxObject& thing, Vec2 place, const SandboxSlot& slot) {
    const auto lies = [&](const SandboxObject* each) {
        constexpr float lower = 0.1f;
        const Vec2 way = Vec2(each->object().worldPosition()) - place;
        return each != &thing && way.y < -lower &&
               std::abs(way.x) < (each->lyingSize().x + thing.lyingSize().x) / 2;
    };
    const std::vector<SandboxObject*> row = slot.objects();
    const auto found = std::ranges::find_if(row, lies);
    return found == row.end() ? nullptr : *found;
}

}  // namespace

Spot Spot::Find(const LastingBehaviour& end, Vec2 aside) {
    const SandboxSlot& slot = end.receiver();
    const SandboxObject& thing = end.giver();
    const Vec2 first = end.EndAt(aside);
    if (!thing.mainSlot() || slot.slotType == SandboxSlot::SlotType::Point) return {first};

    // What pets wear is small: it would be lost behind other things, but may well stand before them.
    const bool isPetWear = thing.HigherOn(slot) > 0;
    const bool mayStandBehind = slot.isRow() && !isPetWear;

    // All around, the nearest first. People don't want to be moved far, except in the water.
    const bool isOnLand = slot.slotTag != SlotTag::Pool;
    const float near = isPetWear ? 0.5f : Sight::IsSomebody(thing) && isOnLand ? 1 : 2;
    const bool isFlat = slot.slotTag == SlotTag::Ground || slot.slotType == SandboxSlot::SlotType::Plane;
    std::vector<Vec2> ways;
    for (const float side : {0.f, 0.25f, 0.5f, 0.75f, 1.f, 1.5f, 2.f, 3.f})
        for (const float up : {0.f, -0.5f, -1.f, -2.f, -3.f, 0.5f, 1.f, 2.f})
            if (side <= near + 1 && (isFlat || up == 0 || up == -0.5f)) {
                ways.emplace_back(side, up);
                if (side > 0) ways.emplace_back(-side, up);
            }
    std::ranges::stable_sort(ways, {}, [&](Vec2 way) { return CostOf(way, near); });

    Sight sight(end.giver(), slot);
    float least = std::numeric_limits<float>::infinity();
    Spot best{first};
    const auto tryAt = [&](Vec2 place, const SandboxObject* behind = nullptr) {
        // So far it may go for something to be seen that would be hidden.
        constexpr float worth = 25;
        const float rank = behind ? static_cast<float>(behind->order()) - 0.5f : end.RankAt(place);
        const Sight::Loss loss = sight.At(place, rank);
        const float cost = CostOf(place - first, near) + loss.much * worth;
        if (cost < least) {
            least = cost;
            best = {place, behind, loss};
        }
        return loss;
    };
    const float ceiling = slot.configs.place.maxHeight;
    float room = ceiling > 0 ? ceiling - HeightOf(thing) : 1;
    // Nobody swims above the water, and what a rack was made for stands in it, behind its bar.
    if (slot.slotTag == SlotTag::Pool || !slot.configs.list.whiteList.empty()) room = 0;
    // At the room's edge it has come a part of the way already.
    const Vec2 come{first.x - thing.object().worldPosition().x, aside.y};
    std::vector<Vec2> tried;
    for (const Vec2 way : ways) {
        if (CostOf(way, near) >= least) break;
        Vec2 place = end.EndAt(come + way);
        // At the end of a board, many ways lead to one place.
        if (std::ranges::find(tried, place) != tried.end()) continue;
        tried.push_back(place);
        Sight::Loss loss = tryAt(place, mayStandBehind ? WhoIsBefore(thing, place, slot) : nullptr);
        // In a basket it lies on top, but in a drawer or a mouth only as high as there is room.
        constexpr float higher = 0.2f;
        for (int i = 1; i <= 4 && i * higher <= room && loss.isBehindWall; i++)
            loss = tryAt(place += Vec2(0, higher));
        // The large one stands behind the small ones, and is still seen.
        for (int i = 0; i < 3 && mayStandBehind && loss.who && loss.who->belongSlot == &slot; i++)
            loss = tryAt(place, loss.who);
    }
    // Who hides the most may stand elsewhere: then others in the row were not tried yet.
    if (mayStandBehind)
        for (const SandboxObject* each : slot.objects())
            if (each != &thing) tryAt(best.place, each);
    return best;
}

}  // namespace game::Sandbox
