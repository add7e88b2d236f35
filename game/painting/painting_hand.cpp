#include "game/painting/painting_hand.h"

#include <algorithm>
#include <optional>
#include <ranges>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/drawing/camera.h"
#include "engine/input/fingers.h"
#include "engine/motion/guarded.h"
#include "game/foundation/input_tool.h"
#include "game/painting/orvik_util.h"

namespace game {

COMPONENT(PaintingHand, "PaintingHand");

namespace {

// For so many frames a finger waits for a second one: then nothing is to be painted.
constexpr int zoomDrawingInterval = 3;
// Two that are nearer to each other, in pixels, are one.
constexpr float nearestFingers = 10;
constexpr float canvasMinScale = 1, canvasMaxScale = 2.5f;

struct TwoFingers {
    Vec2 first, second;

    float distance() const { return glm::distance(first, second); }
    Vec2 middle() const { return (first + second) / 2.0f; }
};

// Nothing when there are fewer.
std::optional<TwoFingers> FindTwo() {
    const auto& fingers = Fingers::all();
    if (fingers.size() < 2 || fingers[0].up || fingers[1].up) return {};
    return TwoFingers{fingers[0].position, fingers[1].position};
}

}  // namespace

Routine PaintingHand::FollowFingers() {
    for (;;) {
        co_await Until([this] { return canPaint && (part_ = TouchedPart()); });
        co_await Guarded(this, "a stroke", FollowGesture());
    }
}

Routine PaintingHand::FollowGesture() {
    const Vec2 start = Fingers::Find(finger_)->position;
    for (int frame = 0; frame < zoomDrawingInterval && canZoom && isPressed() && !TryTwo(); frame++)
        co_await NextFrame();
    if (canZoom && TryTwo()) {
        co_await MoveAndZoom();
        // The one that stays longer is not meant to paint.
        co_await Until([] { return Fingers::all().empty(); });
    } else {
        co_await Paint(start);
    }
}

Routine PaintingHand::Paint(Vec2 start) {
    onBegin();
    const Ref<TexturePainterManager> painting = part_->painterManager;
    const Camera& camera = *Camera::Main();
    painting->ColorTest(start);
    painting->ClickDraw(start);
    painting->Drawing(start);
    effect.Begin(camera.ToWorld(start), pen.penColors.empty() ? Color() : pen.penColors.front());
    for (; isPressed(); co_await NextFrame()) {
        if (isOnUi()) continue;
        const Vec2 finger = Fingers::Find(finger_)->position;
        painting->Drawing(finger);
        effect.Follow(camera.ToWorld(finger));
    }
    painting->EndDraw();
    effect.End();
    onEnd(*part_);
}

// --- Looking closer

Routine PaintingHand::MoveAndZoom() {
    const Camera& camera = *Camera::Main();
    auto last = FindTwo();
    for (auto now = last; now && canPaint; last = now, now = FindTwo()) {
        const Vec2 place = object().worldPosition();
        object().worldPosition(place + camera.ToWorld(now->middle()) - camera.ToWorld(last->middle()));
        object().localScale(object().localScale() * (now->distance() / std::max(last->distance(), 1.0f)));
        CorrectBoundary();
        co_await NextFrame();
    }
}

void PaintingHand::CorrectBoundary() {
    const float scale = std::clamp(object().localScale().x, canvasMinScale, canvasMaxScale);
    object().localScale({scale, scale});
    // The largest part decides, wherever the fingers are.
    Vec2 size(0);
    for (const Ref<PainterCanvas>& part : parts) size = glm::max(size, part->painterManager->canvasSize());
    const Vec2 farthest = size / pixelsPerUnit * (scale - 0.5f);
    object().localPosition(glm::clamp(Vec2(object().localPosition()), -farthest, farthest));
}

void PaintingHand::ZoomOriginSizeAndPos() {
    object().localPosition(Vec2(0));
    object().localScale({1, 1});
}

// --- What the fingers touch

PainterCanvas* PaintingHand::TouchedPart() {
    const auto finger = std::ranges::find_if(Fingers::all(), &Finger::down);
    if (finger == Fingers::all().end()) return nullptr;
    finger_ = finger->id;
    if (isOnUi()) return nullptr;
    for (const Ref<SceneObject>& button : buttons)
        if (OrvikUtil::IsScreenPointHitGameObject2D(finger->position, *button, Camera::Main(), true))
            return nullptr;
    return TryPen(finger->position);
}

PainterCanvas* PaintingHand::TryPen(Vec2 screen) {
    for (const Ref<PainterCanvas>& part : std::views::reverse(parts)) {
        part->painterManager->Take(pen);
        if (part->painterManager->ColorTest(screen)) return part.get();
    }
    return nullptr;
}

bool PaintingHand::isOnUi() const { return InputTool::isOnUI || EventSystem::PointerOverUi(finger_); }

bool PaintingHand::isPressed() const {
    const Finger* finger = Fingers::Find(finger_);
    return canPaint && finger && !finger->up;
}

bool PaintingHand::TryTwo() {
    const auto two = FindTwo();
    return two && two->distance() > nearestFingers && TryPen(two->first) && TryPen(two->second);
}

}  // namespace game
