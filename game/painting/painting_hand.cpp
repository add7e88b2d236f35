#include "game/painting/painting_hand.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/drawing/camera.h"
#include "engine/input/fingers.h"
#include "engine/motion/guarded.h"
#include "engine/screen/screen.h"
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

Vec2 PlaceOf(int finger) { return Fingers::Find(finger)->position; }

bool IsDown(int id) {
    const Finger* finger = Fingers::Find(id);
    return finger && !finger->up;
}

// A finger that rests trembles, and its tip becomes wider.
bool IsFar(Vec2 a, Vec2 b) {
    constexpr float trembling = 30;  // pixels on a screen that is 1080 high
    return glm::distance(a, b) > trembling * Screen::size().y / 1080;
}

}  // namespace

// --- Whose turn it is

void PaintingHand::OnFrame() {
    std::erase_if(touches_, [this](const Touch& touch) {
        return !canPaint || !IsDown(touch.finger) || Fingers::Find(touch.finger)->down;
    });
    if (!canPaint) return;
    // Who is down already when painting begins may still hold what led here, and paints once they move.
    for (const Finger& finger : Fingers::all()) {
        const bool isNew = finger.down;
        if ((isNew || !hasBegun_) && isOnDress(finger))
            touches_.push_back({finger.id, isNew ? std::nullopt : std::optional(finger.position)});
    }
    hasBegun_ = true;
}

bool PaintingHand::isOnDress(const Finger& finger) const {
    const auto hits = [&](const Ref<SceneObject>& button) {
        return OrvikUtil::IsScreenPointHitGameObject2D(finger.position, *button, Camera::Main(), true);
    };
    const auto covers = [&](const Ref<PainterCanvas>& part) {
        return part->painterManager->Covers(finger.position);
    };
    return !InputTool::CheckFingerOnUI(finger.id) && std::ranges::none_of(buttons, hits) &&
           std::ranges::any_of(parts, covers);
}

PaintingHand::Touch* PaintingHand::FindRestless() {
    for (Touch& touch : std::views::reverse(touches_)) {
        if (isPainting_ && touch.finger == finger_) continue;
        if (!touch.rest || IsFar(PlaceOf(touch.finger), *touch.rest)) return &touch;
    }
    return nullptr;
}

void PaintingHand::LetAllRest() {
    for (Touch& touch : touches_) touch.rest = PlaceOf(touch.finger);
}

Routine PaintingHand::FollowFingers() {
    for (;;) {
        Touch* touch = FindRestless();
        if (!touch) {
            GlideBack();
            co_await NextFrame();
            continue;
        }
        finger_ = touch->finger;
        const bool isNew = !touch->rest;
        start_ = touch->rest.value_or(PlaceOf(finger_));
        touch->rest = PlaceOf(finger_);
        co_await Guarded(this, "a stroke", isNew ? FollowNew() : Paint());
    }
}

Routine PaintingHand::FollowNew() {
    for (int frame = 0; frame < zoomDrawingInterval && canZoom && IsDown(finger_) && !FindSecond(); frame++)
        co_await NextFrame();
    if (const Touch* second = FindSecond()) {
        co_await MoveAndZoom(finger_, second->finger);
    } else {
        co_await Paint();
    }
}

const PaintingHand::Touch* PaintingHand::FindSecond() const {
    if (!canZoom || !IsDown(finger_)) return nullptr;
    for (const Touch& touch : touches_)
        if (!touch.rest && glm::distance(PlaceOf(touch.finger), PlaceOf(finger_)) > nearestFingers)
            return &touch;
    return nullptr;
}

// --- Painting

Routine PaintingHand::Paint() {
    part_ = TryPen(start_);
    if (!part_) co_return;
    onBegin();
    const Ref<TexturePainterManager> painting = part_->painterManager;
    const Camera& camera = *Camera::Main();
    painting->ClickDraw(start_);
    painting->Drawing(start_);
    effect.Begin(camera.ToWorld(start_), pen.penColors.empty() ? Color() : pen.penColors.front());
    isPainting_ = true;
    bool hasMoved = false;
    // It also paints the last bit of its way, in the frame in which it goes up.
    for (const Finger* finger; canPaint && isPainting_ && (finger = Fingers::Find(finger_));) {
        if (!InputTool::CheckFingerOnUI(finger_)) {
            painting->Drawing(finger->position);
            effect.Follow(camera.ToWorld(finger->position));
        }
        if (finger->up) break;
        hasMoved |= IsFar(finger->position, start_);
        if (hasMoved) {
            LetAllRest();
        } else if (FindRestless()) {
            break;
        }
        co_await NextFrame();
    }
    EndStroke();
}

void PaintingHand::EndStroke() {
    if (!std::exchange(isPainting_, false)) return;
    part_->painterManager->EndDraw();
    effect.End();
    onEnd(*part_);
}

PainterCanvas* PaintingHand::TryPen(Vec2 screen) {
    for (const Ref<PainterCanvas>& part : std::views::reverse(parts)) {
        part->painterManager->Take(pen);
        if (part->painterManager->ColorTest(screen)) return part.get();
    }
    return nullptr;
}

// --- Looking closer

Routine PaintingHand::MoveAndZoom(int first, int second) {
    // Neither is meant to paint, also when it stays longer than the other one.
    std::erase_if(touches_,
                  [=](const Touch& touch) { return touch.finger == first || touch.finger == second; });
    const auto middle = [=] { return Camera::Main()->ToWorld((PlaceOf(first) + PlaceOf(second)) / 2.0f); };
    const auto distance = [=] { return std::max(glm::distance(PlaceOf(first), PlaceOf(second)), 1.0f); };
    Vec2 lastMiddle = middle();
    float lastDistance = distance();
    for (; canPaint && IsDown(first) && IsDown(second); co_await NextFrame()) {
        object().worldPosition(Vec2(object().worldPosition()) + middle() - lastMiddle);
        const float scale =
            std::clamp(object().localScale().x * distance() / lastDistance, canvasMinScale, canvasMaxScale);
        object().localScale({scale, scale});
        const Vec2 farthest = SizeOfDress() * (scale - 0.5f);
        object().localPosition(glm::clamp(Vec2(object().localPosition()), -farthest, farthest));
        lastMiddle = middle();
        lastDistance = distance();
        LetAllRest();
    }
}

void PaintingHand::GlideBack() {
    const Vec2 place = object().localPosition(), farthest = SizeOfDress() * (object().localScale().x - 1);
    object().localPosition(place + (glm::clamp(place, -farthest, farthest) - place) * 0.2f);
}

Vec2 PaintingHand::SizeOfDress() const {
    Vec2 size(0);
    for (const Ref<PainterCanvas>& part : parts) size = glm::max(size, part->painterManager->canvasSize());
    return size / pixelsPerUnit;
}

void PaintingHand::ZoomOriginSizeAndPos() {
    object().localPosition(Vec2(0));
    object().localScale({1, 1});
}

}  // namespace game
