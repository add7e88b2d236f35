/*
 * Lets a finger carry a sprite. OnFrame turns the finger into Press, Drag and Release; the first
 * Drag runs BeginDrag, which saves how the target stands and lifts it. Release restores size and
 * angle, and then lowers it on the spot or sends it back through BackPosition. The m_cache fields
 * hold what it returns to, while isLifted_, isScaled_ and isTurned_ say what is still to be
 * undone, so that grabbing it halfway does not save a changed state as the true one.
 */
#include "game/spare/panels/library/sprite_drag.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/base/clock.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/geometry/colliders.h"
#include "engine/motion/sequence.h"
#include "engine/pointer/hit.h"
#include "engine/scene/message.h"
#include "game/foundation/input_tool.h"

namespace game::PVLibraryTarnUGUI {

COMPONENT(SpriteDrag, "PVLibraryTarnUGUI.SpriteDrag");

void SpriteDrag::OnFirstFrame() {
    if (!dragTarget) dragTarget = object();
    // Needs dragTarget, so that one is settled first.
    if (!triggerPos) triggerPos = dragTarget;
    if (!rayCastCamera) rayCastCamera = Camera::Main();
    m_cachePosition = m_defaultPosition = dragTarget->worldPosition();
    m_cacheRotation = m_defaultRotation = dragTarget->localRotation();
    m_cacheScale = m_defaultScale = dragTarget->localScale();
    // The first sprite's layer stands for all, since Lower gives it to each of them. Sprites of
    // one target should therefore share a layer.
    if (const auto* sprite = dragTarget->GetBelow<SpriteRenderer>(Search::InactiveToo))
        m_sortLayerName = sprite->sortingLayer();
    if (dragSortLayerName.empty()) dragSortLayerName = m_sortLayerName;
}

Vec3 SpriteDrag::orginToTriggerOffset() const {
    return dragTarget->worldPosition() - trigger().worldPosition();
}

// LetGo clears only the flags: the sprite stays lifted, larger or turned until a later drag or way
// back deals with it.
void SpriteDrag::canDrag(bool can) {
    m_canDrag = can;
    if (!can) LetGo();
}

void SpriteDrag::SetDefaultPosition() {
    if (dragTarget) dragTarget->worldPosition(m_defaultPosition);
}
void SpriteDrag::SetDefaultRotation() {
    if (dragTarget) dragTarget->localRotation(m_defaultRotation);
}
void SpriteDrag::SetDefaultScale() {
    if (dragTarget) dragTarget->localScale(m_defaultScale);
}

// --- The finger

void SpriteDrag::OnFrame() {
    if (Fingers::all().size() > 1 || !dragTarget || !rayCastCamera) return;
    const Finger* finger = Fingers::First();
    // The one that held it may have gone together with a second one, unseen.
    const bool isHeld = finger && !finger->down && !finger->up;
    // If the finger was lifted, has gone or is a new one, the old hold ends first, and a new press
    // can then begin in the same frame.
    if (m_isDown && isHeld)
        Drag(finger->position);
    else if (m_isDown)
        Release();
    if (finger && finger->down) Press(finger->position);
}

void SpriteDrag::OnFocus(bool focused) {
    // Losing the focus ends a drag as lifting the finger does, with its drop and way back.
    if (!focused && isDragging() && m_canDrag) Release();
}

void SpriteDrag::Press(Vec2 screen) {
    if (InputTool::isOnUI || (dragCheckUGUI && InputTool::CheckMouseOnUI())) return;
    if (!IsTouchedAt(rayCastCamera->ToWorld(screen))) return;
    m_isDown = true;
    m_downTime = Clock::RealNow();
    m_mousePressPosition = screen;
}

bool SpriteDrag::IsTouchedAt(Vec2 world) const {
    const auto hits = FromTop(Colliders::At(world), dragRayCastMask);
    // The collider must sit on this object, not on dragTarget. If a lid lies above it, it is found
    // second and can be grabbed only with dragIgnoreTop off.
    const auto own = std::ranges::find(hits, &object(), [](const Collider* hit) { return &hit->object(); });
    return own != hits.end() && (own == hits.begin() || !dragIgnoreTop);
}

void SpriteDrag::BeginDrag(Vec2 finger) {
    // Without listeners the answer stays yes.
    bool mayBegin = true;
    DragValidCheckEvent(mayBegin);
    m_canDrag = mayBegin;
    if (!mayBegin) return;
    OnPrevBeginDragAction(*this);
    if (!m_isDown) return;  // a listener has dropped it
    m_isDragging = true;
    m_dragMoveDamp = 0.3f;

    // Who grabs it before it is itself again wants it to end up as it was before.
    Lower();
    // Read after Lower, so without dragOffsetZ. With an offset of -2, a sprite still lifted would
    // otherwise be saved at -2 and lifted to -4.
    m_cachePosition = dragTarget->worldPosition();
    // While it is still shrinking, the older size is kept. Grabbed at 1.1 on its way back to 1,
    // with a dragChangeScale of 1.2, it grows to 1.2 and not to 1.32.
    if (!isScaled_) m_cacheScale = dragTarget->localScale();
    if (!isTurned_) m_cacheRotation = dragTarget->localRotation();
    // A change left from an earlier drag stays marked, even if the setting has been put back to 1
    // since.
    isScaled_ |= dragChangeScale != 1;
    isTurned_ |= dragChangeRotate != 0;
    KillTweens(dragTarget);
    if (dragChangeScale != 1) ScaleTo(dragTarget, m_cacheScale * dragChangeScale, 0.25f);
    if (dragChangeRotate != 0) RotateTo(dragTarget, m_cacheRotation + dragChangeRotate, 0.4f);
    Lift();
    // A sprite at (3, 2) grabbed at (2.5, 2) gets the offset (0.5, 0), so it does not jump to the
    // finger.
    m_dragOffset = isDragOriginPoint ? dragOffset : Vec2(m_cachePosition) - rayCastCamera->ToWorld(finger);
    OnBeginDragAction(*this);
}

void SpriteDrag::Drag(Vec2 finger) {
    if (!m_isDragging) BeginDrag(finger);
    // BeginDrag may have been refused, or a listener may have dropped it. A refused hold asks
    // again in the next frame.
    if (!isDragging()) return;
    // The first frame goes 0.31 of the way, so 3.1 of a distance of 10. After about 70 frames the
    // sprite keeps up with the finger fully.
    m_dragMoveDamp = std::min(m_dragMoveDamp + 0.01f, 1.0f);
    const Vec2 place = dragTarget->worldPosition();
    const Vec2 goal = rayCastCamera->ToWorld(finger) + m_dragOffset;
    dragTarget->worldPosition(place + (goal - place) * m_dragMoveDamp);

    if (sendHoverEvent) {
        const auto found = FindUnderTrigger();
        if (found.empty())
            Tell(&object(), onHoverOutMethodName);
        else
            TellFound(found, onHoverMethodName);
    }
    OnDragAction(*this);
}

void SpriteDrag::Release() {
    // Read before LetGo clears it. A press that never became a drag ends without any message.
    const bool wasDragging = m_isDragging;
    LetGo();
    if (!wasDragging) return;
    KillTweens(dragTarget);
    // The mark goes only when the old size is reached, so that a new grab before then keeps
    // m_cacheScale.
    if (isScaled_)
        ScaleTo(dragTarget, m_cacheScale, 0.25f).Owner(*this).OnComplete([this] { isScaled_ = false; });
    if (isTurned_)
        RotateTo(dragTarget, m_cacheRotation, 0.25f).Owner(*this).OnComplete([this] { isTurned_ = false; });

    // It is dropped where the finger lets it go, not where it may be a moment later.
    const auto found = sendHoverEvent ? FindUnderTrigger() : std::vector<Collider*>();
    // On a way back it is not lowered here: PutBack does that, for TweenPosition only on arrival,
    // so it travels in front.
    if (releaseAutoBack)
        BackPosition();
    else
        Lower();
    if (!found.empty()) TellFound(found, onDropMethodName);
    OnEndDragAction(*this);
}

// --- The way back

void SpriteDrag::BackPosition() {
    if (!dragTarget) return;
    wayBack_.Kill();
    OnTweenStartAction(*this);
    // Relies on the order of DragBackEffect: the ways from TweenPosition to FadeOutDestroy take
    // time, and it is disabled meanwhile. A new way must be put on the right side of these bounds.
    if (backEffect >= DragBackEffect::TweenPosition && backEffect < DragBackEffect::Destroy) {
        enabled(false);
        m_canDrag = false;
    }
    switch (backEffect) {
        case DragBackEffect::TweenPosition:
            // Replaces the quarter-second tweens of Release, so that place, angle and size all
            // arrive after backDuring.
            KillTweens(dragTarget);
            RotateTo(dragTarget, m_cacheRotation, backDuring).Ease(tweenEase);
            ScaleTo(dragTarget, m_cacheScale, backDuring).Ease(tweenEase);
            wayBack_ = MoveTo(dragTarget, Vec2(m_cachePosition), backDuring, In::World).Ease(tweenEase);
            wayBack_.Owner(*this).OnEnded([this] { Arrive(); });
            break;
        case DragBackEffect::TweenScale:
            KillTweens(dragTarget);
            // Comes before the size is set to 0, because it sets the size too. The sprite then
            // grows at its old place.
            PutBack();
            dragTarget->localScale({0, 0});
            wayBack_ = ScaleTo(dragTarget, m_cacheScale, backDuring).Ease(tweenEase);
            wayBack_.Owner(*this).OnEnded([this] { Arrive(); });
            break;
        case DragBackEffect::ScaleDestroy:
            wayBack_ = ScaleTo(dragTarget, {0, 0}, backDuring).Ease(tweenEase);
            wayBack_.Owner(*this).OnEnded([this] { DestroyTarget(); });
            break;
        case DragBackEffect::FadeOutDestroy: {
            Sequence fading;
            // Gives the sequence its length even when there is nothing to fade, so the target
            // still goes after backDuring.
            fading.Wait(backDuring);
            for (Renderer* each : dragTarget->GetAllBelow<Renderer>())
                fading.Insert(0, FadeTo(each, 0, backDuring).Ease(tweenEase));
            wayBack_ = fading;
            wayBack_.Owner(*this).OnEnded([this] { DestroyTarget(); });
            break;
        }
        case DragBackEffect::Destroy:
            Destroy(dragTarget);
            break;
        // None and Immediately both end here. They raise no OnTweenBackAction; only the ways that
        // take time do.
        default:
            PutBack();
    }
}

void SpriteDrag::PutBack() {
    // Must come before the place is set, since it shifts z by dragOffsetZ and would move the
    // sprite off the saved place.
    Lower();
    dragTarget->worldPosition(m_cachePosition);
    dragTarget->localRotation(m_cacheRotation);
    dragTarget->localScale(m_cacheScale);
    isTurned_ = isScaled_ = false;
}

void SpriteDrag::Arrive() {
    PutBack();
    enabled(true);
    m_canDrag = true;
    // Raised last, so that listeners find it in place and enabled.
    OnTweenBackAction(*this);
}

void SpriteDrag::DestroyTarget() {
    Destroy(dragTarget);
    OnTweenBackAction(*this);
}

void SpriteDrag::Lift() {
    isLifted_ = true;
    // Lower subtracts the same offset and order again, so dragOffsetZ and dragChangeOrder must not
    // change while it is lifted.
    dragTarget->worldPosition(dragTarget->worldPosition() + Vec3(0, 0, dragOffsetZ));
    for (SpriteRenderer* sprite : dragTarget->GetAllBelow<SpriteRenderer>(Search::InactiveToo)) {
        sprite->sortingLayer(dragSortLayerName);
        // Added rather than set, to keep the sprites' order among themselves: 1 and 2 become 11
        // and 12 with a change of 10.
        sprite->order(sprite->order() + dragChangeOrder);
    }
}

void SpriteDrag::Lower() {
    // Undoes each Lift once; a further call does nothing, so callers need not know whether it is
    // lifted.
    if (!std::exchange(isLifted_, false)) return;
    dragTarget->worldPosition(dragTarget->worldPosition() - Vec3(0, 0, dragOffsetZ));
    for (SpriteRenderer* sprite : dragTarget->GetAllBelow<SpriteRenderer>(Search::InactiveToo)) {
        sprite->sortingLayer(m_sortLayerName);
        sprite->order(sprite->order() - dragChangeOrder);
    }
}

// --- What lies under it

std::vector<Collider*> SpriteDrag::FindUnderTrigger() const {
    const Vec2 middle = trigger().worldPosition();
    std::vector<Collider*> found;
    switch (triggerType) {
        case TriggerType::Point:
            found = Colliders::At(middle);
            break;
        case TriggerType::Circle:
            found = Colliders::Overlapping(Rect{middle - triggerRadius, middle + triggerRadius});
            // The square reaches beyond the circle at its corners: with a radius of 0.5, a nearest
            // point at (0.5, 0.5) is about 0.71 away and is dropped.
            std::erase_if(found, [&](const Collider* each) {
                return glm::distance(each->ClosestPoint(middle), middle) > triggerRadius;
            });
            break;
        case TriggerType::Range: {
            // Two opposite corners turn with the trigger; the range between them stays upright.
            const float angle = glm::radians(trigger().worldRotation());
            const Vec2 corner(triggerRange.x, -triggerRange.y);
            const Vec2 turned(corner.x * std::cos(angle) - corner.y * std::sin(angle),
                              corner.x * std::sin(angle) + corner.y * std::cos(angle));
            // A triggerRange of 0.5 by 1 turned by 90 degrees gives half sizes of 1 by 0.5. The
            // absolute values keep min below max whatever the angle.
            found = Colliders::Overlapping(Rect{middle - glm::abs(turned), middle + glm::abs(turned)});
            break;
        }
    }
    constexpr float depth = 100;
    // For all triggers, only things with a z from -100 to 100 count.
    std::erase_if(found,
                  [](const Collider* each) { return std::abs(each->object().worldPosition().z) > depth; });
    // The topmost comes first, which dropIgnoreBottom in TellFound relies on.
    return FromTop(std::move(found), dropRayCastMask);
}

void SpriteDrag::TellFound(const std::vector<Collider*>& found, const std::string& message) {
    for (const Collider* each : found) {
        if (&each->object() != &object()) Tell(&each->object(), message, dragTarget.get());
        if (dropIgnoreBottom) break;
    }
    // Its own object gets the whole list, even if only the first thing was told.
    Tell(&object(), message, found);
}

}  // namespace game::PVLibraryTarnUGUI
