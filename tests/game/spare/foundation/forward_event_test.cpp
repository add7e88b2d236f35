/*
 * Tests that ForwardEvent passes the pointer events of one object on to another. Touches land on
 * Glass, and what Far hears is read back through Told.
 */
#include "game/spare/foundation/forward_event.h"

#include "engine/pointer/event_system.h"
#include "game/foundation/pointer_triggers.h"
#include "tests/game/foundation/touch_fixture.h"

using namespace game;
using ForwardEventTest = TouchTest;

TEST_F(ForwardEventTest, EventsCanGoOnToAnotherObject) {
    SceneObject::Create("EventSystem")->Add<EventSystem>();
    SceneObject &glass = MakeButton("Glass", {0, 0}), &far = MakeButton("Far", {5, 0});
    Listen(far);
    auto* forward = glass.Add<ForwardEvent>();
    forward->target = far;
    Press(0, {0, 0});
    MoveBy(0, {20, 0});
    int ends = 0;
    far.Add<EndDragTrigger>()->onEndDrag.Add([&](PointerEvent&) { ends++; });
    // Switching the target off in the middle of a drag must end that drag for it, exactly once.
    far.active(false);
    MoveBy(0, {20, 0});
    EXPECT_EQ(ends, 1);
    far.active(true);
    MoveBy(0, {20, 0});
    EXPECT_EQ(Told(), "Far:began0 Far:moved0 ") << "a drag that was broken off does not go on";
    Release(0);
    // Empties the record before the next part.
    Told();

    forward->forwardAll = false;
    forward->onPointerDown = true;
    Press(0, {0, 0});
    MoveBy(0, {20, 0});
    // Only the press is forwarded now, so the move leaves no trace.
    EXPECT_EQ(Told(), "Far:began0 ");
}
