#include "game/painting/paster.h"

#include <algorithm>
#include <utility>

#include <glm/geometric.hpp>

#include "engine/drawing/camera.h"
#include "engine/geometry/collider.h"
#include "engine/input/fingers.h"
#include "game/bridge/pv_native.h"
#include "game/foundation/input_tool.h"
#include "game/painting/orvik_util.h"

namespace game {

COMPONENT(Paster, "Paster");

namespace {

const Finger* Held(int id) {
    const Finger* finger = Fingers::Find(id);
    return finger && !finger->up ? finger : nullptr;
}

}  // namespace

void Paster::Init(const Ref<Sprite>& photo, float maxScale, float minScale, Rect room) {
    sprite->sprite = photo;
    pasterMaxScale_ = maxScale;
    pasterMinScale_ = minScale;
    room_ = room;
    iconSize_ = photo->place().size();
    sprite->object().GetOrAdd<BoxCollider>()->size(iconSize_);
    Scale(1);
    ShowLine(true);
    Start(FollowFingers());
}

// --- The frame

void Paster::Scale(float scale) {
    curScale_ = scale;
    sprite->object().localScale({scale, scale});
    UpdateLine();
}

void Paster::UpdateLine() {
    constexpr float thickness = 0.1f;
    const Vec2 size = iconSize_ * curScale_, half = size * 0.5f;
    const auto put = [](const Ref<SpriteRenderer>& part, Vec2 place, Vec2 extent) {
        part->object().localPosition(place);
        part->size(extent);
    };
    put(left, {-half.x, 0}, {thickness, thickness + size.y});
    put(right, {half.x, 0}, {thickness, thickness + size.y});
    put(bottom, {0, -half.y}, {thickness + size.x, thickness});
    put(top, {0, half.y}, {thickness + size.x, thickness});
}

void Paster::OnLateFrame() {
    constexpr float margin = 0.8f;
    const Vec2 corner = iconSize_ * curScale_ * 0.5f;
    const auto put = [&](SceneObject& button, Vec2 place) {
        button.worldPosition(glm::clamp(object().ToWorld(place), room_.min + margin, room_.max - margin));
    };
    put(*yes, corner);
    put(*close, -corner);
}

void Paster::ShowLine(bool show) const {
    for (const Ref<SceneObject>& part : {line, yes, close}) OrvikUtil::ActiveObj(part.get(), show);
}

// --- Fingers

void Paster::OnFrame() {
    std::erase_if(holders_, [](int finger) { return !Held(finger); });
    const auto touches = [](const Finger& finger, const Ref<SceneObject>& part) {
        return OrvikUtil::IsScreenPointHitGameObject2D(finger.position, *part, Camera::Main(), true);
    };
    for (const Finger& finger : Fingers::all()) {
        // It may lie below the buttons of the page.
        if (isClosing_ || !finger.down || InputTool::CheckFingerOnUI(finger.id)) continue;
        // Both buttons answer also where they lie over the photo.
        if (touches(finger, yes)) {
            Start(Press(yes, finger.id));
        } else if (touches(finger, close)) {
            Start(Press(close, finger.id));
        } else if (touches(finger, &sprite->object())) {
            holders_.push_back(finger.id);
        }
    }
}

Routine Paster::Press(Ref<SceneObject> button, int finger) {
    Vec2 end(0);
    for (; Held(finger); co_await NextFrame()) end = Held(finger)->position;
    if (OrvikUtil::IsScreenPointHitGameObject2D(end, *button, Camera::Main(), true))
        DestroyPaster(button == yes);
}

Routine Paster::FollowFingers() {
    for (;; co_await NextFrame()) {
        if (holders_.size() == 1) co_await Move(holders_[0]);
        if (holders_.size() > 1) co_await Zoom(holders_[0], holders_[1]);
    }
}

Routine Paster::Move(int finger) {
    constexpr float moveThreshold = 0.05f;
    const Camera& camera = *Camera::Main();
    Vec2 last = camera.ToWorld(Held(finger)->position);
    const Vec2 offset = Vec2(object().worldPosition()) - last;
    // It lags behind at first, and follows ever more closely.
    float damp = 0.01f;
    for (; Held(finger) && holders_.size() == 1 && !isClosing_; co_await NextFrame()) {
        const Vec2 now = camera.ToWorld(Held(finger)->position);
        if (glm::distance(now, last) <= moveThreshold) continue;
        damp = std::min(damp + 0.01f, 1.0f);
        const Vec2 place = object().worldPosition();
        object().worldPosition(glm::clamp(place + (now - last + offset) * damp, room_.min, room_.max));
        last = object().worldPosition();
    }
}

Routine Paster::Zoom(int first, int second) {
    const auto distance = [=] {
        return std::max(glm::distance(Held(first)->position, Held(second)->position), 1.0f);
    };
    correction_.Kill();
    for (float last = distance(); Held(first) && Held(second) && !isClosing_; co_await NextFrame()) {
        const float now = distance();
        Scale(curScale_ * now / std::exchange(last, now));
    }
    ZoomCorrectBoundary();
}

void Paster::ZoomCorrectBoundary() {
    const float scale = std::clamp(curScale_, pasterMinScale_, pasterMaxScale_);
    if (scale == curScale_) return;
    PAVEN::PVNative::Instance().PlayUIImpactFeedback(3);
    correction_ = Animate([this] { return curScale_; }, [this](float to) { Scale(to); }, scale, 0.1f)
                      .Ease(Ease::InQuad)
                      .Owner(this);
}

// --- The end

void Paster::DestroyPaster(bool draw) {
    if (std::exchange(isClosing_, true)) return;
    onClose(draw);
    ShowLine(false);
    FadeTo(sprite, 0, 0.5f).OnEnded([this] {
        onGone();
        Destroy(&object());
    });
}

}  // namespace game
