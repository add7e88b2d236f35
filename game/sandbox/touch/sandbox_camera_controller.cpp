/*
 * Turns pushes, the slide after them and things carried to the edge into a view position from 0 to
 * 1 on each axis, and places the camera by it. Pointer events and Slide move cameraPosition_; late
 * in the frame Normalize turns that into the clamped normalizedPosition_, and PlaceCamera computes
 * cameraPosition_ back from it, which drops whatever went past the world's end. A finished push
 * also asks for saving, which waits until the view has been still for a while. The world and the
 * camera must both exist by the first frame.
 */
#include "game/sandbox/touch/sandbox_camera_controller.h"

#include <algorithm>
#include <cmath>
#include <unordered_set>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/pointer/hit.h"
#include "engine/ui/ui_rect.h"
#include "game/foundation/notification_center.h"
#include "game/sandbox/objects/sandbox_camera.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/memory.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/sandbox_click_trigger.h"

namespace game::Sandbox {

using Framework::NotificationCenter;

COMPONENT(SandboxCameraController, "Sandbox.SandboxCameraController");

void SandboxCameraController::OnCreate() {
    instance_ = this;
    NotificationCenter::AddObserver(
        NotificationName::OnNpcListOpenChanged, this,
        [this](Object*, const std::any& isOpen) { OnNpcListOpenChanged(std::any_cast<bool>(isOpen)); });
}

void SandboxCameraController::OnFirstFrame() {
    SandboxWorld& world = *SandboxWorld::instance();
    UiRect &own = UiRect::Of(object()), &all = UiRect::Of(world.object());
    // Takes over the world's pivot, size and place, so that its own corners, from which the limits
    // of the view come, match the world's.
    own.pivot(all.pivot());
    own.size(all.size());
    object().worldPosition(Vec2(world.object().worldPosition()));

    world.onBeginDrag.Add(this, [this](PointerEvent& event) { BeginPan(event); });
    world.onDrag.Add(this, [this](PointerEvent& event) { Pan(event); });
    world.onEndDrag.Add(this, [this](PointerEvent& event) { EndPan(event); });
    world.onPointerClick.Add(this, [this](PointerEvent&) { Click(); });

    SandboxCamera& camera = *SandboxCamera::instance();
    // Begins where the camera stands; otherwise the first Normalize would take the view to be at
    // the origin.
    cameraPosition_ = camera.view().center();
    camera.onFocus.Add(this, [this](SandboxObject&, Vec2 area) {
        focusRatio_ = area.x;
        // The second flag outlives the loss of focus until the end of OnLateFrame, so Click can
        // still tell that something was carried in this frame.
        isFocused_ = isAnyoneFocusedCurrentFrame_ = true;
    });
    camera.onLoseFocus.Add(this, [this] { isFocused_ = false; });
}

Corners SandboxCameraController::worldCorners() const { return UiRect::Of(object()).corners(); }

// Negative on an axis where the view is larger than the world.
Vec2 SandboxCameraController::span() const {
    return world().size() - SandboxCamera::instance()->view().size();
}

void SandboxCameraController::normalizedPosition(Vec2 position) {
    normalizedPosition_ = position;
    // Also brings cameraPosition_ in line, or the next Normalize would compute the old position
    // again and undo this one.
    PlaceCamera();
    saveWaitTime_ = 0;
    onNormalizedPositionChanged(position);
}

Vec2 SandboxCameraController::Towards(float x) const {
    // With a world from 0 to 30 and a view 20 wide, the way is 10. For x = 12 the view's left edge
    // would be at 2, which gives 0.2; for x = 29 it would be at 19, which is clamped to 1.
    const float way = span().x, left = x - SandboxCamera::instance()->view().size().x / 2 - world().min.x;
    return {way > 0 ? std::clamp(left / way, 0.0f, 1.0f) : normalizedPosition_.x, normalizedPosition_.y};
}

// --- The child pushes the world

void SandboxCameraController::BeginPan(PointerEvent& event) {
    // A second finger is ignored while the first is still down.
    if (finger_ && !finger_->released) return;
    finger_ = event;
    slideTime_ = 0;
    slideVelocity_ = {0, 0};
}

void SandboxCameraController::Pan(PointerEvent& event) {
    if (finger_ != &event) return;
    const Camera& camera = SandboxCamera::instance()->camera();
    const Vec2 way = camera.ToWorld(event.position) - camera.ToWorld(event.position - event.movement);
    // The camera goes against the finger, so the world seems to stick to it.
    cameraPosition_ -= way;

    const float seconds = Clock::UnscaledDelta();
    if (seconds <= 0) return;
    // Blends in the newest speed by ten times the frame's seconds, so one jerky frame doesn't
    // decide the slide. A finger that moves 0.2 units in 0.02 seconds means -10 units per second;
    // a fifth of that counts, so from rest the result is -2.
    slideVelocity_ += (way / -seconds - slideVelocity_) * std::clamp(seconds * 10, 0.f, 1.f);
    if (const float speed = glm::length(slideVelocity_); speed > maxSpeed) slideVelocity_ *= maxSpeed / speed;
}

void SandboxCameraController::EndPan(PointerEvent& event) {
    if (finger_ != &event) return;
    // From here on isDragging is false, and Slide goes on with the speed that Pan has gathered.
    finger_ = nullptr;
    shouldSave_ = true;
    saveWaitTime_ = 0;
    ClickWhatIsPulled(event);
}

// The view goes only aside. Who pulls a drawer down means that, and small fingers slide when they tap.
void SandboxCameraController::ClickWhatIsPulled(PointerEvent& event) {
    constexpr Vec2 far{0.5f, 1.5f};
    const Camera& camera = SandboxCamera::instance()->camera();
    const Vec2 way = glm::abs(camera.ToWorld(event.position) - camera.ToWorld(event.pressPosition));
    // Measured in world units from where the finger went down: 0.3 aside and 1.2 down still counts
    // as a click, 0.6 aside doesn't.
    if (!event.canClick || way.x > far.x || way.y > far.y) return;
    const SceneObject* pulled = HitTest(event.pressPosition).object.get();
    if (auto* trigger = pulled ? pulled->GetAbove<SandboxClickTrigger>() : nullptr)
        trigger->OnPointerClick(event);
}

void SandboxCameraController::Click() {
    if (!isDragging() && !isAnyoneFocusedCurrentFrame_)
        NotificationCenter::Post(NotificationName::OnClickBlank, this, {});
}

void SandboxCameraController::OnNpcListOpenChanged(bool isOpen) {
    const int direction = isOpen ? -1 : 1;
    // The move is relative, so a repeated notice of the same state must be dropped or it would
    // shift the object once more.
    if (std::exchange(cameraDir_, direction) == direction) return;
    // Moves only this object, which stands for the world's limits. Where the view is at least as
    // high as the world, the camera follows it down by 3 units, and the world rises on the screen.
    MoveBy(object(), {0, npcListDownOffset * static_cast<float>(direction)}, 0.5f);
}

// --- Each frame

void SandboxCameraController::OnLateFrame() {
    const SandboxCamera* camera = SandboxCamera::instance();
    if (!camera) return;
    // What was carried may be gone.
    isFocused_ = isFocused_ && camera->focusedObject();
    Slide();
    Normalize();
    PlaceCamera();
    SaveWhenStill();
    if (!isFocused_) isAnyoneFocusedCurrentFrame_ = false;
}

void SandboxCameraController::Slide() {
    const float speed = glm::length(slideVelocity_);
    if (isDragging() || speed < 1e-5f) return;
    slideTime_ += Clock::UnscaledDelta();
    const Vec2 direction = slideVelocity_ / speed;
    // slideVelocity_ keeps the speed at release, and the loss is counted from slideTime_. At 10
    // units per second and a deceleration of 100, 5 are left after 0.05 seconds and none after
    // 0.1. An axis whose sign would flip is set to 0, or the view would slide back.
    Vec2 left = slideVelocity_ - direction * deceleration * slideTime_;
    for (int axis : {0, 1})
        if (left[axis] * direction[axis] <= 0) left[axis] = 0;
    if (left == Vec2(0, 0)) slideVelocity_ = {0, 0};
    cameraPosition_ += left * Clock::UnscaledDelta();
}

void SandboxCameraController::Normalize() {
    const Rect all = world();
    const Vec2 way = span(), from = all.min + SandboxCamera::instance()->view().size() * 0.5f;
    // An axis without room to move keeps this 1, which also avoids dividing by a way of nearly
    // nothing.
    Vec2 now{1, 1};
    constexpr float noWay = 1e-4f;
    for (int axis : {0, 1})
        if (way[axis] > noWay) now[axis] = (cameraPosition_[axis] - from[axis]) / way[axis];

    // The deeper into the outer part of the view a thing is carried, the faster the view follows.
    constexpr float rim = 0.15f, speed = 0.005f;
    if (isFocused_) {
        const float right = std::clamp(focusRatio_ - (1 - rim), 0.f, rim),
                    left = std::clamp(rim - focusRatio_, 0.f, rim);
        // At a ratio of 0.925 the thing is halfway into the right rim, so the view goes on by
        // 0.0025 of the whole way in this frame; at the very edge it is 0.005.
        now.x += (right - left) / rim * speed;
    }
    now = glm::clamp(now, Vec2(0, 0), Vec2(1, 1));
    // Only a real change tells the listeners and starts the wait for saving over.
    if (now == normalizedPosition_) return;
    normalizedPosition_ = now;
    saveWaitTime_ = 0;
    onNormalizedPositionChanged(now);
}

void SandboxCameraController::PlaceCamera() {
    SandboxCamera* camera = SandboxCamera::instance();
    if (!camera) return;
    const Vec2 way = span();
    // With a world that begins at -15, a view 20 wide, a way of 10 and a position of 0.2, the
    // middle of the view comes to -15 + 10 + 2 = -3.
    cameraPosition_ = world().min + camera->view().size() * 0.5f + way * normalizedPosition_;
    // A view that is wider than the world has it in its middle.
    for (int axis : {0, 1})
        if (way[axis] < 0) cameraPosition_[axis] = world().center()[axis];
    camera->object().worldPosition(cameraPosition_);
}

void SandboxCameraController::SaveWhenStill() {
    saveWaitTime_ += Clock::UnscaledDelta();
    // Only the end of a push sets shouldSave_; a view that moved for another reason is not saved
    // by that alone.
    if (!shouldSave_ || saveWaitTime_ <= 0.5f) return;
    Save(*this);
    Log("SaveCameraPostion:{} {}", normalizedPosition_.x, normalizedPosition_.y);
    shouldSave_ = false;
    saveWaitTime_ = 0;
}

// --- Its record

void SandboxCameraController::Serialize() {
    // In a window that shows the whole world, nobody has chosen a view.
    if (span().x > 0) Remember(*this, normalizedPosition_);
}

void SandboxCameraController::Deserialize() {
    // The first visit of a run begins where the page wants it, later ones where the child left it.
    static std::unordered_set<std::string>& visited = *new std::unordered_set<std::string>;
    SandboxObjectDataT& record = RecordOf(object());
    const std::string& id = Extensions::UpdateObjectId(record);
    // insert tells whether the id is new to this run, so asking also marks the page as visited.
    const bool isFirst = visited.insert(id).second;
    const SandboxObjectDataPtr original = isFirst ? SandboxObjectManager::DownloadData(id, true) : nullptr;
    // Without a packaged record the first visit leaves the view as it is.
    if (isFirst && !original) return;
    // The same holds when the record has no view under this key.
    if (const auto kept = Extensions::GetExtraData<Vec2>(isFirst ? *original : record, MemoryKey(*this)))
        normalizedPosition(*kept);
}

}  // namespace game::Sandbox
