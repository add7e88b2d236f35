#include "game/sandbox/objects/body_shape.h"

#include <algorithm>

#include "engine/drawing/corners.h"
#include "engine/drawing/sprite_outline.h"
#include "engine/geometry/collider.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

COMPONENT(BodyShape, "Sandbox.BodyShape");

// The shortest side that a finger can touch.
static constexpr float leastTouch = 1;

void BodyShape::Fit() {
    SceneObject& main = object().NeedPath("Main");
    if (picture) main.NeedPath("Sprite").Need<SpriteRenderer>().sprite = picture;
    main.localScale({size, size});

    std::optional<Rect> drawn;
    for (const SpriteRenderer* part : main.GetAllBelow<SpriteRenderer>(Search::InactiveToo)) {
        if (!part->sprite) continue;
        const Rect area = part->worldBounds();
        drawn = drawn ? drawn->With(area) : area;
    }
    if (!drawn) return;
    const Rect body = BoundsOf(CornersOf(*drawn, object().placement().Inverse()));
    const Vec2 extent = body.size(), foot = Vec2(body.center().x, body.min.y) / size;
    if (stands) {
        for (SceneObject* part : main.children()) part->localPosition(Vec2(part->localPosition()) - foot);
        shift_ -= foot;
    } else {
        foot_ = foot;
    }
    extent_ = extent;
    Fold(false);

    SandboxObjectConfigs& configs = Need<SandboxObject>().configs;
    // The water line goes through the middle of what fingers feel; small things would lie below it.
    if (configs.swimming.swimmingOffset == Vec2(0, 0))
        configs.swimming.swimmingOffset.y = std::min(extent.y - leastTouch, 0.f) * 0.5f;
    if (!stands) return;
    if (auto* standing = object().Get<BoxCollider>()) {
        // What is let go over furniture lands before it, where a child finds it again.
        const Vec2 ground = configs.drag.isGiver ? Vec2(extent.x, 0.2f) : extent * Vec2(0.8f, 0.9f);
        standing->size(ground);
        standing->offset({0, ground.y * 0.5f});
    }

    const Vec2 middle{0, extent.y * object().localScale().y * -0.5f};
    if (configs.drag.dragOffset == Vec2(0, 0)) configs.drag.dragOffset = middle;
    // Whoever holds a wide thing holds it further out, and shows their face.
    constexpr float inwards = 0.4f;
    const float outwards = std::max(extent.x * 0.5f - inwards, 0.f) * object().localScale().x;
    if (configs.hold.holdOffset == Vec2(0, 0)) configs.hold.holdOffset = middle - Vec2(outwards, 0);
}

void BodyShape::Fold(bool folded) {
    isFolded_ = folded;
    const Vec2 extent = shownSize();
    // A small finger still finds a small thing: no side that it can touch is shorter. What stands a little
    // too low on a shelf still stands on it.
    constexpr float below = 0.1f;
    auto& touched = object().NeedPath("Main").Need<BoxCollider>();
    touched.size(Vec2(std::max(extent.x, leastTouch), std::max(extent.y, leastTouch) + below) / size);
    touched.offset(foot_ + Vec2(0, touched.size().y * 0.5f - below / size));
}

void BodyShape::FeelAt(Vec2 foot) {
    foot_ = foot;
    Fold(isFolded_);
}

Vec2 BodyShape::shownSize() const { return isFolded_ ? extent_ * Vec2(1, lying) * lyingScale : extent_; }

std::optional<Rect> BodyShape::bounds() const {
    if (extent_ == Vec2(0, 0)) return {};
    const Vec2 extent = shownSize() / size;
    const Rect shown{foot_ - Vec2(extent.x * 0.5f, 0), foot_ + Vec2(extent.x * 0.5f, extent.y)};
    return BoundsOf(CornersOf(shown, object().NeedPath("Main").placement()));
}

std::optional<float> BodyShape::HangsLower(const SandboxSlot& slot) const {
    const SandboxObject* holder = slot.sandboxObject();
    if (lying == 1 || !holder || holder->variety != "ClothesRail") return {};
    // Below its bar, a rail has room for a suit; a longer dress ends lower.
    constexpr float room = 2.2f;
    return std::max(extent_.y - room, 0.f);
}

void BodyShape::FeelOnly(const SpriteRenderer& shown) {
    SceneObject& main = object().NeedPath("Main");
    std::vector<PolygonCollider::Path> outline = OutlineOf(*shown.sprite);
    for (PolygonCollider::Path& path : outline)
        for (Vec2& corner : path) corner = main.ToLocal(shown.object().ToWorld(corner));
    auto& shape = *main.Add<PolygonCollider>();
    shape.paths(std::move(outline));
    main.Need<BoxCollider>().enabled(false);
    main.Need<SandboxSlot>().eventCollider(shape);
}

}  // namespace game::Sandbox
