/*
 * Drags a cake with simulated fingers and checks where it goes, how it looks on the way and what
 * others are told. The fixture gives it a SpriteDrag and an Ear, and both write into one string
 * that Told empties. Movement and the way back are spread over frames, so the tests wait between
 * their steps. Several tests break in halfway, with a new grab, lost focus, stopped tweens or a
 * destroyed object, and then expect the state from before the drag.
 */
#include "game/spare/panels/library/sprite_drag.h"

#include "tests/engine/error_lines.h"
#include "tests/game/panels/library/world_touch.h"

using namespace engine;
using namespace game::PVLibraryTarnUGUI;

namespace {

// Writes down what it is told, as "Plate:OnHover ", and how many things lie there: "Cake:OnHover2 ".
std::string told;
class Ear : public Component, public HandlesMessage {
 public:
    void OnMessage(std::string_view name, const std::any& record) override {
        told += object().name() + ":" + std::string(name);
        // The pointer form of the cast gives null for other contents, so messages without a list
        // are written without a number.
        if (const auto* found = std::any_cast<std::vector<Collider*>>(&record))
            told += std::to_string(found->size());
        told += " ";
    }
};
COMPONENT(Ear, "Test.DropEar");

class SpriteDragTest : public WorldTouch {
 protected:
    SpriteDragTest() {
        told.clear();
        cake.Add<SpriteRenderer>()->order(3);
        cake.Add<Ear>();
        drag.OnEndDragAction.Add([](SpriteDrag&) { told += "end "; });
        drag.OnTweenBackAction.Add([](SpriteDrag&) { told += "back "; });
        RunFrame();
    }

    void Grab(Vec2 world) {
        Press(world);
        RunFrame();
    }
    // Carries it there, until it has caught up with the finger.
    void Carry(Vec2 to) {
        Grab(cake.worldPosition());
        Move(to);
        Wait(1.5f);
    }
    static std::string Told() { return std::exchange(told, ""); }
    int order() const { return cake.Get<SpriteRenderer>()->order(); }

    // The order of the two members matters, since the drag is added to the cake. Both exist before
    // the body of the constructor uses them.
    SceneObject& cake = Put("Cake", {0, 0, 1});
    SpriteDrag& drag = *cake.Add<SpriteDrag>();
};

}  // namespace

TEST_F(SpriteDragTest, FollowsTheFingerAndKeepsItsSizeHoweverOftenItIsGrabbed) {
    drag.dragChangeScale = 2;
    drag.dragChangeRotate = 20;
    drag.dragChangeOrder = 10;
    drag.dragOffsetZ = -5;
    Grab({0.25f, 0});
    Move({4.25f, 0});
    // The finger holds the cake 0.25 from its middle, so 4.25 means a goal of 4, of which 0.32 is
    // covered at first.
    EXPECT_NEAR(cake.worldPosition().x, 4 * 0.32f, 1e-3f) << "it lags behind at first";
    Wait(1.5f);
    EXPECT_NEAR(cake.worldPosition().x, 4, 1e-3f) << "and is held where it was grabbed";
    // The offset and the order are added to what the cake had: 1 - 5 and 3 + 10.
    EXPECT_EQ(cake.worldPosition().z, -4);
    EXPECT_EQ(order(), 13);
    EXPECT_NEAR(cake.localScale().x, 2, 1e-4f);

    Press({0, 3}, 1);
    Move({6, 0});
    EXPECT_NEAR(cake.worldPosition().x, 4, 1e-3f) << "a second finger holds it";
    Release(1);
    Wait(1);
    // With one finger left it follows again, to 6 - 0.25.
    EXPECT_NEAR(cake.worldPosition().x, 5.75f, 1e-3f);

    // Each grab comes while the cake is still on its way back to its size. If it took the size of
    // that moment for its own, it would grow or shrink with every round.
    for (int i = 0; i < 5; i++) {
        Release();
        Wait(0.1f);
        Press(cake.worldPosition());
        Wait(0.1f);
    }
    Release();
    Wait(0.5f);
    EXPECT_EQ(cake.localScale(), Vec2(1));
    EXPECT_EQ(cake.localRotation(), 0);
    EXPECT_EQ(cake.worldPosition().z, 1);
    EXPECT_EQ(order(), 3);
}

TEST_F(SpriteDragTest, IsReleasedWhenAllFingersGoAtOnce) {
    Carry({3, 0});
    Press({0, 3}, 1);
    // This runs no frame, so both fingers are gone when the drag looks again.
    Fingers::Release({FingerSource::Script, 0});
    Release(1);
    RunFrame();
    EXPECT_FALSE(drag.isDragging());
    EXPECT_EQ(Told(), "end ");

    Carry({0, 0});
    // Losing the focus ends the drag, and the release that follows must not end it a second time.
    drag.OnFocus(false);
    EXPECT_EQ(Told(), "end ");
    Release();
    EXPECT_EQ(Told(), "");
}

TEST_F(SpriteDragTest, IsGrabbedOnlyWhereNothingIsInTheWay) {
    SceneObject& lid = Put("Lid", {0, 0, 0});
    // The lid is nearer and has the higher order, so it covers the cake.
    lid.Add<SpriteRenderer>()->order(4);
    const auto canBeGrabbed = [&] {
        Press({0, 0});
        RunFrame();
        const bool isDragging = drag.isDragging();
        Release();
        return isDragging;
    };
    EXPECT_FALSE(canBeGrabbed());
    // Now whatever lies on top no longer matters.
    drag.dragIgnoreTop = false;
    EXPECT_TRUE(canBeGrabbed());
    drag.dragIgnoreTop = true;
    // The lid still covers the cake, but the mask leaves out its layer.
    lid.layer(5);
    drag.dragRayCastMask = ~(1u << 5);
    EXPECT_TRUE(canBeGrabbed());
    game::InputTool::isOnUI = true;
    EXPECT_FALSE(canBeGrabbed());
    game::InputTool::isOnUI = false;

    int asked = 0;
    // The first three answers are no. The question is put again while the finger stays down, so
    // the drag begins without a new press.
    drag.DragValidCheckEvent.Add([&](bool& mayBegin) { mayBegin = ++asked > 3; });
    Press({0, 0});
    Wait(0.05f);
    EXPECT_FALSE(drag.canDrag());
    Wait(0.05f);
    EXPECT_TRUE(drag.isDragging());
    Told();
    drag.canDrag(false);
    Release();
    EXPECT_EQ(Told(), "") << "it was dropped before";
}

TEST_F(SpriteDragTest, GoesBackInSevenWays) {
    struct Case {
        DragBackEffect effect;
        const char* told;
        bool isThere;
    };
    // The first four ways end at home, the last three destroy the toy or, like Destroy, do so
    // without a tween. "back " is told only by those that take time.
    for (const auto& [effect, expected, isThere] :
         {Case{DragBackEffect::None, "end ", true}, Case{DragBackEffect::Immediately, "end ", true},
          Case{DragBackEffect::TweenPosition, "end back ", true},
          Case{DragBackEffect::TweenScale, "end back ", true},
          Case{DragBackEffect::ScaleDestroy, "end back ", false},
          Case{DragBackEffect::FadeOutDestroy, "end back ", false},
          Case{DragBackEffect::Destroy, "end ", false}}) {
        SCOPED_TRACE(static_cast<int>(effect));
        SceneObject& toy = Put("Toy", {-4, 2, 0});
        toy.Add<SpriteRenderer>()->order(3);
        auto& toyDrag = *toy.Add<SpriteDrag>();
        toyDrag.OnEndDragAction.Add([](SpriteDrag&) { told += "end "; });
        toyDrag.OnTweenBackAction.Add([](SpriteDrag&) { told += "back "; });
        toyDrag.releaseAutoBack = true;
        toyDrag.backEffect = effect;
        toyDrag.dragChangeScale = 1.5f;
        toyDrag.dragChangeOrder = 7;
        toyDrag.dragOffsetZ = -1;
        RunFrame();
        if (effect == DragBackEffect::Immediately) toyDrag.BackPosition();  // it was never away
        // The reference turns null with the object, while toy must not be touched any more, so the
        // loop goes on before it is used.
        const Ref<SceneObject> remembered = toy;
        Grab({-4, 2});
        Move({4, 2});
        Wait(0.5f);
        Release();
        // This press comes while a tween may still be running; it must neither grab the toy nor
        // stop its way back.
        Press({4, 2});
        Wait(0.6f);
        Release();
        EXPECT_EQ(Told(), expected);
        ASSERT_EQ(remembered != nullptr, isThere);
        if (!isThere) continue;
        EXPECT_EQ(toy.worldPosition(), Vec3(-4, 2, 0));
        EXPECT_EQ(toy.localScale(), Vec2(1));
        EXPECT_EQ(toy.Get<SpriteRenderer>()->order(), 3);
        EXPECT_TRUE(toyDrag.enabled());
        Destroy(&toy);
        RunFrame();
    }
}

TEST_F(SpriteDragTest, IsItselfAgainWhateverInterruptsIt) {
    drag.dragChangeScale = 2;
    drag.dragChangeRotate = 20;
    drag.dragChangeOrder = 10;
    drag.dragOffsetZ = -5;
    const auto expectRest = [&](float x) {
        EXPECT_EQ(cake.worldPosition(), Vec3(x, 0, 1));
        EXPECT_EQ(cake.localScale(), Vec2(1));
        EXPECT_EQ(cake.localRotation(), 0);
        EXPECT_EQ(order(), 3);
        EXPECT_TRUE(drag.enabled() && drag.canDrag());
    };
    // Four drags are cut off on their way back, two of them dropped by canDrag(false) and two
    // released. A fifth without a break must still find the size, angle, depth and order from the
    // beginning.
    for (const bool isDropped : {true, true, false, false}) {
        Carry({0, 0});
        if (isDropped) drag.canDrag(false);
        Release();
        Wait(0.1f);
        KillAllTweens();  // another page opens
    }
    Carry({0, 0});
    Release();
    Wait(0.5f);
    expectRest(0);

    drag.releaseAutoBack = true;
    for (const auto effect : {DragBackEffect::TweenPosition, DragBackEffect::TweenScale}) {
        drag.backEffect = effect;
        Carry({4, 0});
        Release();
        Wait(0.2f);
        Told();
        // When the way back is cut off, the cake is at home at once and "back " is still told.
        KillAllTweens();
        EXPECT_EQ(Told(), "back ");
        expectRest(0);
    }
}

TEST_F(SpriteDragTest, OutlivesWhatItMoves) {
    SceneObject& tray = Put("Tray", {0, 3, 0});
    // The cake is grabbed, but the tray is what moves and what is held over other things.
    drag.dragTarget = tray;
    drag.triggerPos = tray;
    drag.sendHoverEvent = true;
    Grab({0, 0});
    EXPECT_TRUE(drag.isDragging());
    // From here on the drag has neither target nor trigger. The frames, the release and another
    // grab must pass without an error line.
    Destroy(&tray);
    const ErrorLines errors;
    Wait(0.1f);
    Release();
    Grab({0, 0});
    Release();
    EXPECT_EQ(errors.lines.size(), 0u);
}

TEST_F(SpriteDragTest, TellsWhatLiesUnderItsTrigger) {
    cake.layer(5);
    // The cake lies under its own trigger, so its layer is left out.
    drag.dropRayCastMask = ~(1u << 5);
    drag.sendHoverEvent = true;
    drag.releaseAutoBack = true;
    Put("Table", {4, 0, 3}).Add<Ear>();
    Put("Plate", {4, 0, 2}).Add<Ear>();
    Carry({2, 0});
    EXPECT_TRUE(Told().ends_with("Cake:OnHoverOut Cake:OnHoverOut "));
    Move({4, 0});
    Wait(1);
    // Just the topmost thing is told of the hover, while the cake gets the list of both.
    EXPECT_TRUE(Told().ends_with("Plate:OnHover Cake:OnHover2 "));
    // Now the things further down are told of the drop too, the nearest first.
    drag.dropIgnoreBottom = false;
    Release();
    EXPECT_EQ(Told(), "Plate:OnDrop Table:OnDrop Cake:OnDrop2 end ") << "though it is back home by now";

    struct Case {
        TriggerType type;
        float x;
        bool isFelt;
    };
    // The numbers agree with a plate that begins at 3.5: a point at 3.4 misses it, a circle that
    // reaches 0.5 touches it from 3.1 but not from 2.9, and a range that reaches 1 does so from
    // 2.6 but not from 2.4.
    for (const auto& [type, x, isFelt] :
         {Case{TriggerType::Point, 3.4f, false}, Case{TriggerType::Circle, 3.1f, true},
          Case{TriggerType::Circle, 2.9f, false}, Case{TriggerType::Range, 2.6f, true},
          Case{TriggerType::Range, 2.4f, false}}) {
        drag.triggerType = type;
        drag.triggerRange = {1, 0.1f};
        Carry({x, 0});
        // The hovering on the way is thrown away, so that only the release is judged.
        Told();
        Release();
        EXPECT_EQ((Told().find("OnDrop") != std::string::npos), isFelt) << x;
    }
}
