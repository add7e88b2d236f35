#include "engine/ui/scroll_view.h"

#include <cmath>

#include <glm/common.hpp>
#include <glm/exponential.hpp>

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(ScrollView, "Engine.ScrollView");

namespace {

// What is left of the speed after a second of gliding.
constexpr float glide = 0.135f;
// How much of the way back from beyond an end it comes in a second, as a power of e; its speed goes as fast.
constexpr float pull = 12;
// Nearer than this part of the window is there.
constexpr float nearness = 0.0005f;
// The part of the window that it moves with a notch of the wheel.
constexpr float notch = 0.1f;

// Beyond an end, the content follows the finger less and less, and never further than the window is large.
constexpr float give = 0.55f;
Vec2 Stretch(Vec2 finger, Vec2 window) {
    const Vec2 pulled = finger * give;
    return pulled * window / glm::max(window + glm::abs(pulled), 1e-6f);
}
// How far the finger must be beyond the end for that.
Vec2 Unstretch(Vec2 content, Vec2 window) {
    const Vec2 left = glm::max(window - glm::abs(content), window * 0.01f);
    return content * window / glm::max(left * give, 1e-6f);
}

}  // namespace

UiRect& ScrollView::viewport() const {
    SceneObject* window = content ? content->object().parent() : nullptr;
    return UiRect::Of(window ? *window : object());
}

Vec2 ScrollView::corner() const {
    const SceneObject& object = content->object();
    return Vec2(object.localPosition()) + content->rect().min * object.localScale();
}

Rect ScrollView::range() const {
    const Rect window = viewport().rect();
    // Less than 0 where the content is larger than the window. Where it is smaller, its pivot says where it
    // rests.
    const Vec2 room = window.size() - content->size() * content->object().localScale();
    const Vec2 rest = glm::max(room, 0.0f) * content->pivot();
    return {window.min + glm::min(room, 0.0f) + rest, window.min + rest};
}

Vec2 ScrollView::normalizedPosition() const {
    if (!content) return {0, 0};
    const Rect ends = range();
    const Vec2 way = ends.size();
    return (ends.max - corner()) / Vec2(way.x > 0 ? way.x : INFINITY, way.y > 0 ? way.y : INFINITY);
}

void ScrollView::normalizedPosition(Vec2 position) {
    if (!content) return;
    const Rect ends = range();
    content->position(content->position() + glm::mix(ends.max, ends.min, position) - corner());
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
    if (!content) return;
    drag_ = event;
    grip_ = viewport().FromScreen(event.position);
    const Rect ends = range();
    gripCorner_ = glm::clamp(corner(), ends.min, ends.max);
    gripCorner_ += Unstretch(corner() - gripCorner_, viewport().size());
    Stop();
}

void ScrollView::OnDrag(PointerEvent& event) {
    if (drag_ != &event || !content) return;
    const Vec2 wanted = gripCorner_ + viewport().FromScreen(event.position) - grip_;
    const Rect ends = range();
    const Vec2 resting = glm::clamp(wanted, ends.min, ends.max);
    const Vec2 place = resting + Stretch(wanted - resting, viewport().size());
    content->position(content->position() + (place - corner()) * Vec2(horizontal, vertical));
}

void ScrollView::OnEndDrag(PointerEvent& event) {
    if (drag_ == &event) drag_ = nullptr;
}

void ScrollView::OnScroll(PointerEvent& event) {
    if (!content) return;
    Stop();
    // Where it can only go sideways, the usual wheel does that.
    const Vec2 turned = vertical ? event.scroll : Vec2(event.scroll.x - event.scroll.y, 0);
    const Rect ends = range();
    const Vec2 wanted = corner() - turned * viewport().size() * notch;
    const Vec2 place = glm::clamp(wanted, ends.min, ends.max);
    content->position(content->position() + (place - corner()) * Vec2(horizontal, vertical));
}

void ScrollView::OnDisable() {
    drag_ = nullptr;
    Stop();
}

void ScrollView::OnLateFrame() {
    if (!content) return;
    const float seconds = Clock::UnscaledDelta();
    if (seconds > 0) Glide(seconds);

    const Vec2 newCorner = corner();
    const Rect newRange = range();
    const bool resized = newRange != toldRange_, changed = resized || newCorner != toldCorner_;
    toldCorner_ = newCorner;
    toldRange_ = newRange;
    if (resized) OnResize();
    if (changed) onChange(normalizedPosition());
}

void ScrollView::Glide(float seconds) {
    if (dragging()) {
        // The last tenth of a second decides how fast it is let go.
        const Vec2 now = (corner() - toldCorner_) / seconds;
        speed_ = glm::mix(speed_, now, std::min(seconds * 10, 1.0f));
        return;
    }

    const Rect ends = range();
    const Vec2 beyond = corner() - glm::clamp(corner(), ends.min, ends.max);
    const Vec2 window = viewport().size();
    const float back = 1 - std::exp(-pull * seconds);
    speed_ *= inertia ? std::pow(glide, seconds) : 0;
    Vec2 way{0, 0};
    for (int axis : {0, 1}) {
        if (!(axis == 0 ? horizontal : vertical)) continue;
        if (beyond[axis] != 0) speed_[axis] *= 1 - back;
        if (std::abs(speed_[axis]) < window[axis] * nearness) speed_[axis] = 0;
        const bool there = std::abs(beyond[axis]) < window[axis] * nearness;
        way[axis] = speed_[axis] * seconds - beyond[axis] * (there ? 1 : back);
    }
    if (way != Vec2(0)) content->position(content->position() + way);
}

}  // namespace engine
