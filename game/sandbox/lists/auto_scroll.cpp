/*
 * Scrolls a list slowly to and fro after a waiting time. SetAutoScrollEnable starts or cancels the
 * wait, OnFrame counts it and then scrolls frame by frame, and Scroll turns round at the ends.
 * Adverts and an owner whose clip isn't valid hold up both the wait and the movement, while a
 * finger holds up just the movement.
 */
#include "game/sandbox/lists/auto_scroll.h"

#include "engine/base/clock.h"
#include "engine/input/fingers.h"
#include "engine/ui/scroll_view.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/services/adverts/ad_manager.h"

namespace game::Sandbox {

COMPONENT(AutoScroll, "Sandbox.AutoScroll");

// Enabling begins the wait anew, even if the list is scrolling already.
void AutoScroll::SetAutoScrollEnable(bool enable) {
    startCheck_ = enable;
    checkTime_ = 0;
    doAutoScroll_ = false;
}

void AutoScroll::OnFirstFrame() { SetAutoScrollEnable(defaultAutoCheck); }

void AutoScroll::OnFrame() {
    auto* owner = object().GetAbove<SandboxObject>();
    if ((owner && !owner->clipValid()) || AdManager::Instance()->isPlaying()) return;
    if (startCheck_) checkTime_ += Clock::Delta();
    if (checkTime_ > checkCD) {
        // This also clears doAutoScroll_, so that has to be set afterwards.
        SetAutoScrollEnable(false);
        doAutoScroll_ = true;
    }
    // What a child is about to take or to put there mustn't move away from the finger.
    if (doAutoScroll_ && !Fingers::First()) Scroll();
}

void AutoScroll::Scroll() {
    const auto& view = object().Need<ScrollView>();
    UiRect& content = *view.content;
    const Vec2 place = content.position();
    if (autoScrollDir == ScrollDir::LeftToRight) {
        // Content 500 wide in a view of 300 ends at x = -200. A frame that finds the end only
        // turns round, and the next one moves. Content narrower than the view counts as being at
        // both ends when it lies at 0, so it turns on each frame and stays put.
        const bool isAtEnd = place.x <= view.viewport().width() - content.width();
        if (isAtEnd)
            autoScrollDir = ScrollDir::RightToLeft;
        else
            content.position(place - Vec2(step, 0));
    } else if (autoScrollDir == ScrollDir::RightToLeft) {
        const bool isAtStart = place.x >= 0;
        if (isAtStart)
            autoScrollDir = ScrollDir::LeftToRight;
        else
            content.position(place + Vec2(step, 0));
    }
}

}  // namespace game::Sandbox
