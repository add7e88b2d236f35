/*
 * Checks tweens, sequences and curves by running frames of a tenth of a second and comparing where
 * things have got to. A test starts tweens on the fixture's ball or on a Lamp, runs frames, and
 * reads places and the notes that callbacks left. Reading the notes empties them, so each check
 * sees what came since the last one. Starting a tween moves nothing yet: the work is done in the
 * frames that follow. Tweens outlive the test's local handles, so the fixture drops them all
 * before and after each test.
 */
#include <string>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <glm/geometric.hpp>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/motion/curve.h"
#include "engine/motion/fadable.h"
#include "engine/motion/sequence.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Offers one value of each kind that can be animated: a plain field, a pair of overloaded
// accessors, a color and an alpha.
class Lamp : public Component, public Fadable {
 public:
    float brightness = 0;
    int moths = 0;
    Color color{0, 0, 0, 1};

    float alpha() const override { return color.a; }
    void alpha(float alpha) override { color.a = alpha; }
    Vec2 size() const { return size_; }
    void size(Vec2 size) { size_ = size; }

 private:
    Vec2 size_{1, 1};
};
COMPONENT(Lamp, "Test.Lamp");

class Flyer : public Component {
 public:
    std::string notes;

    Routine Fly() {
        co_await MoveXTo(object(), 1, 0.2f);
        notes += "there ";
        // Lasts longer than the test runs, which ends it early by its id.
        co_await Sequence().Wait(1).Id("rest");
        notes += "disturbed";
    }
};
COMPONENT(Flyer, "Test.Flyer");

// A frame takes a tenth of a second.
struct TweenTest : testing::Test {
    TweenTest() {
        Reset();
        ball = SceneObject::Create("Ball");
        // The depth lets tests see that moves in the plane leave z alone.
        ball->localPosition(Vec3(0, 0, -0.3f));
    }
    ~TweenTest() override { Reset(); }

    static void Reset() {
        // Tweens go first, while the objects they move still stand.
        ResetTweens();
        world::Reset();
        EmptyGraveyard();
        Clock::Reset();
        Clock::Step(0.1);
    }

    static void Frames(int count) {
        for (int i = 0; i < count; i++) RunFrame();
    }

    // To be used as a callback.
    std::function<void()> Note(std::string text) {
        // The callback holds `this`, which is fine because the fixture's destructor drops all
        // tweens before its members go.
        return [this, text] { notes += text; };
    }
    std::string Notes() { return std::exchange(notes, ""); }

    Ref<SceneObject> ball;
    std::string notes;
};

}  // namespace

TEST_F(TweenTest, MovesFromWhereItIsExactlyToTheEnd) {
    Tween move = MoveTo(ball, {1.1f, 2}, 0.5f).Ease(Ease::Linear).Delay(0.2f).OnComplete(Note("there"));
    // The delay counts as part of the duration.
    EXPECT_FLOAT_EQ(move.duration(), 0.7f);
    Frames(1);
    ball->localPosition(Vec2(0.1f, 0));  // it reads the start when its delay is over
    Frames(2);
    // At 0.3 s the move is 0.1 s past its delay, a fifth of its way: 0.1 + 0.2 * 1 = 0.3.
    EXPECT_NEAR(ball->localPosition().x, 0.3f, 1e-5f);
    // Tweens go on while their object is inactive.
    ball->active(false);
    Frames(3);
    EXPECT_EQ(Notes(), "");
    EXPECT_TRUE(move.playing());
    Frames(1);
    EXPECT_EQ(ball->localPosition(), Vec3(1.1f, 2, -0.3f));
    EXPECT_EQ(Notes(), "there");
    EXPECT_TRUE(move.done());
}

TEST_F(TweenTest, ChangesAnything) {
    Ref<SceneObject> hand = SceneObject::Create("Hand");
    hand->localPosition(Vec3(5, 0, -1));
    // The turned and shifted parent makes world and local values differ. The world point (5, 1, 2)
    // is (0, 1, 3) from the hand, and turned back by 90 degrees it is (1, 0, 3) locally; 45
    // degrees in the world are -45 locally.
    hand->localRotation(90);
    ball->parent(hand.get(), Keep::Local);
    Lamp* lamp = ball->Add<Lamp>();
    int steps = 3;

    MoveTo(ball, {5, 1, 2}, 0.1f, In::World);
    RotateTo(ball, 45, 0.1f, In::World);
    ScaleTo(ball, {2, 3}, 0.1f);
    FadeTo(lamp, 0.5f, 0.1f);
    Animate(lamp, &Lamp::brightness, 7, 0.1f);
    Animate(lamp, &Lamp::size, &Lamp::size, {4, 5}, 0.1f);
    Tween whole = Animate([&] { return steps; }, [&](int now) { steps = now; }, 10, 0.4f).Ease(Ease::Linear);
    Frames(1);
    EXPECT_NEAR(ball->localPosition().x, 1, 1e-5f);
    EXPECT_FLOAT_EQ(ball->localPosition().z, 3);
    EXPECT_FLOAT_EQ(ball->localRotation(), -45);
    EXPECT_EQ(ball->localScale(), Vec2(2, 3));
    EXPECT_EQ(lamp->color.a, 0.5f);
    EXPECT_EQ(lamp->brightness, 7);
    EXPECT_EQ(lamp->size(), Vec2(4, 5));
    // Whole numbers are rounded, not cut off.
    EXPECT_EQ(steps, 5);  // 4.75

    MoveYTo(ball, -1, 0.1f);
    Animate(lamp, &Lamp::color, {1, 0.5f, 0, 1}, 0.1f);
    whole.Kill();
    Frames(1);
    EXPECT_NEAR(ball->localPosition().x, 1, 1e-5f);
    EXPECT_EQ(ball->localPosition().y, -1);
    EXPECT_EQ(lamp->color, (Color{1, 0.5f, 0, 1}));
    EXPECT_EQ(steps, 5);
}

TEST_F(TweenTest, TurnsTheShortWayOrAsFarAsTold) {
    ball->localRotation(170);
    RotateTo(ball, -170, 0.2f).Ease(Ease::Linear);
    Frames(1);
    // From 170 to -170 the short way is 20 degrees across 180, and half of it is done here.
    EXPECT_FLOAT_EQ(ball->localRotation(), 180);
    Frames(1);
    EXPECT_FLOAT_EQ(ball->localRotation(), -170);

    float turned = 0, last = -170;
    RotateBy(ball, -720, 1).OnStep([&] {
        // The angle ends where it began, so the steps are added up, each taken the short way
        // round. That counts rightly while a frame turns less than half a circle; here it is 72
        // degrees on average.
        turned += WrapAngle(ball->localRotation() - last);
        last = ball->localRotation();
    });
    Frames(10);
    EXPECT_NEAR(turned, -720, 0.01f);
    EXPECT_NEAR(ball->localRotation(), -170, 0.01f);
}

// Each of them adds its own way, and what is written by hand stays too.
TEST_F(TweenTest, MovesByAddUp) {
    MoveBy(ball, {0, 3}, 0.3f);
    MoveBy(ball, {1, 0}, 0.5f, In::World);
    Frames(1);
    // Moves by a distance add to the place they find. The 10 written here stay, and the second
    // move brings its 1: x ends at 11.
    ball->localPosition(ball->localPosition() + Vec3(10, 0, 0));
    Frames(4);
    EXPECT_NEAR(ball->localPosition().x, 11, 1e-5f);
    EXPECT_NEAR(ball->localPosition().y, 3, 1e-5f);
    EXPECT_EQ(ball->localPosition().z, -0.3f);
}

TEST_F(TweenTest, SwingsComeBackToTheStart) {
    struct Case {
        const char* name;
        std::function<Tween()> start;
        // The way up or down, or how far it grows.
        float highest, lowest;
        int sidesChanged;
    };
    // Marks a case whose highest and lowest points are not compared.
    const float anything = testing::internal::FloatingPoint<float>::Infinity();
    const std::vector<Case> cases = {
        // A short one is a single hop.
        {"landing", [&] { return PunchPosition(ball, {0, 0.2f}, 0.25f, 5); }, 0.2f, 0, 0},
        {"bell", [&] { return PunchPosition(ball, {0, 0.2f}, 1, 6); }, 0.2f, -0.16f, 4},
        {"stiff bell", [&] { return PunchPosition(ball, {0, 0.2f}, 1, 6, 0); }, 0.2f, 0, 0},
        {"jump", [&] { return JumpTo(ball, {0, 0}, 1.5f, 2, 1).Ease(Ease::Linear); }, 1.5f, 0, 0},
        {"shake", [&] { return ShakePosition(ball, {0, 0.2f}, 1, 6); }, anything, anything, 4},
    };
    // Finer steps than the fixture's, so that the turning points are not stepped over.
    Clock::Step(1.0 / 240);
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        ball->localPosition(Vec2(0, 0));
        Tween swing = each.start();
        float highest = 0, lowest = 0, side = 1;
        int sidesChanged = 0;
        while (!swing.done()) {
            RunFrame();
            const float y = ball->localPosition().y;
            highest = std::max(highest, y);
            lowest = std::min(lowest, y);
            // `side` is the sign of the side it was last seen on. A change counts when y is
            // clearly beyond zero on the other side, so rounding near zero is not taken for a
            // swing.
            if (y * side < -1e-5f) side = -side, sidesChanged++;
            EXPECT_EQ(ball->localPosition().x, 0);
        }
        EXPECT_EQ(ball->localPosition(), Vec3(0, 0, -0.3f));
        EXPECT_EQ(sidesChanged, each.sidesChanged);
        if (each.highest == anything) continue;
        EXPECT_NEAR(highest, each.highest, 0.002f);
        EXPECT_NEAR(lowest, each.lowest, 0.002f);
    }
}

TEST_F(TweenTest, MovesAlongASmoothLine) {
    MoveAlong(ball, {{3.5355339f, -1.4644661f}, {5, -5}}, 2).Ease(Ease::Linear);
    for (int i = 0; i < 20; i++) {
        Frames(1);
        // A quarter of a circle.
        EXPECT_NEAR(glm::length(Vec2(ball->localPosition()) - Vec2(0, -5)), 5, 0.15f);
    }
    EXPECT_EQ(ball->localPosition(), Vec3(5, -5, -0.3f));
}

TEST_F(TweenTest, Eases) {
    struct Case {
        Ease ease;
        float quarter, half;
    };
    // Values at a quarter and at half of the time, for instance 0.25 * 0.25 = 0.0625 for InQuad.
    // InBack first goes below 0 and OutBack beyond 1, but both ends must be met exactly by each.
    for (const Case& each : std::vector<Case>{{Ease::Linear, 0.25f, 0.5f},
                                              {Ease::InSine, 0.076120f, 0.292893f},
                                              {Ease::OutSine, 0.382683f, 0.707107f},
                                              {Ease::InQuad, 0.0625f, 0.25f},
                                              {Ease::OutQuad, 0.4375f, 0.75f},
                                              {Ease::InCubic, 0.015625f, 0.125f},
                                              {Ease::OutCubic, 0.578125f, 0.875f},
                                              {Ease::InQuint, 0.000977f, 0.03125f},
                                              {Ease::InBack, -0.064137f, -0.087698f},
                                              {Ease::OutBack, 0.817410f, 1.087698f},
                                              {Ease::Flash, 0.75f, 0.5f}}) {
        SCOPED_TRACE(static_cast<int>(each.ease));
        EXPECT_EQ(Eased(each.ease, 0), 0);
        EXPECT_NEAR(Eased(each.ease, 0.25f), each.quarter, 1e-5f);
        EXPECT_NEAR(Eased(each.ease, 0.5f), each.half, 1e-5f);
        EXPECT_EQ(Eased(each.ease, 1), 1);
    }
}

TEST_F(TweenTest, CurvesGoThroughTheirKeys) {
    Ref<Curve> curve = new Curve;
    EXPECT_FLOAT_EQ(curve->Evaluate(0.25f), 0.25f) << "a new one is a straight line";

    // Out to 1 in half a second and back; the tween stretches it.
    TemporaryFolder package;
    package.Put("Bounce.curve", R"([{"time": 1, "out": 2}, {"time": 2},
                                    {"time": 1.5, "value": 1, "in": 2, "out": -4}])");
    // The keys are out of order on purpose, and what is left out of a key counts as 0.
    ASSERT_TRUE(Resources::Open(package.path));
    curve = Resources::Load<Curve>("Bounce");
    EXPECT_FLOAT_EQ(curve->Evaluate(1.25f), 0.5f);
    // From 1 down to 0, leaving at slope -4 and arriving at slope 0: the halfway point is 0.5 -
    // 0.125 * 4 * 0.5 = 0.25.
    EXPECT_FLOAT_EQ(curve->Evaluate(1.75f), 0.25f);
    // Before the first key its value holds.
    EXPECT_EQ(curve->Evaluate(0), 0);
    // The keys' times 1 to 2 are spread over the 0.4 s. After half of it the curve is at 1, the
    // full scale, and at the end back at 0, where the scale was.
    ScaleTo(ball, {2, 2}, 0.4f).Ease(curve);
    Frames(2);
    EXPECT_EQ(ball->localScale(), Vec2(2, 2));
    Frames(2);
    EXPECT_EQ(ball->localScale(), Vec2(1, 1));
}

TEST_F(TweenTest, CallbacksFollowInOrder) {
    Tween move = MoveXTo(ball, 1, 0.2f);
    move.OnStart([&] {
            ball->localPosition(Vec2(-1, 0));
            notes += "start ";
        })
        .OnStep(Note("step "))
        .OnComplete([&] {
            notes += move.done() && !IsTweening(ball) ? "complete " : "still playing ";
            move.Kill();
        })
        .OnEnded(Note("ended"))
        .Ease(Ease::Linear);
    Frames(1);
    // The start callback runs before the start is read, so the way goes from -1 to 1 and is half
    // done.
    EXPECT_EQ(ball->localPosition().x, 0);
    Frames(2);
    // Killing the tween from its own completion changes nothing: "ended" still comes once.
    EXPECT_EQ(Notes(), "start step step complete ended");

    // Without length they are over in the next step, in the order of their start.
    for (const char* name : {"1", "2", "3"}) MoveXTo(ball, 1, 0).OnComplete(Note(name));
    // Even a tween without length doesn't act at the moment it is made.
    EXPECT_EQ(Notes(), "");
    Frames(1);
    EXPECT_EQ(Notes(), "123");
}

TEST_F(TweenTest, KillingLeavesThingsWhereTheyAre) {
    Lamp* lamp = ball->Add<Lamp>();
    // Six tweens that can be told apart by how they belong to the ball: as target, through its
    // component, by owner, by id, and one not at all.
    auto start = [&] {
        MoveXTo(ball, 1, 1).Id("click").OnComplete(Note("complete")).OnEnded(Note("m"));
        MoveYTo(ball, 1, 1).Id("click").OnEnded(Note("n"));
        FadeTo(lamp, 0, 1).OnEnded(Note("f"));
        Animate([] { return 0.0f; }, [](float) {}, 1, 1).Owner(ball).OnEnded(Note("o"));
        Animate([] { return 0.0f; }, [](float) {}, 1, 1).Id(ball).OnEnded(Note("i"));
        Animate([] { return 0.0f; }, [](float) {}, 1, 1).OnEnded(Note("x"));
    };
    start();
    Frames(5);
    const float x = ball->localPosition().x;
    EXPECT_TRUE(IsTweening("click"));
    KillTweens("click");
    EXPECT_FALSE(IsTweening("click"));
    EXPECT_TRUE(IsTweening(ball));
    // Killing calls OnEnded but not OnComplete.
    EXPECT_EQ(Notes(), "mn");
    KillTweens(lamp);
    EXPECT_EQ(Notes(), "f");
    KillTweens(ball);
    EXPECT_EQ(Notes(), "oi");
    KillAllTweens();
    EXPECT_EQ(Notes(), "x");
    start();
    KillTweens(ball);
    // Killing by the object reaches its component's tween as well, in the order of their start;
    // "x" has no tie to the ball and stays.
    EXPECT_EQ(Notes(), "mnfoi");
    Frames(1);
    // The place has not changed since the first kill.
    EXPECT_EQ(ball->localPosition().x, x);
}

// A button's callback changes the page, which ends all that moves, and starts the next page's own.
TEST_F(TweenTest, CallbacksMayKillAndStart) {
    Tween before = MoveXTo(ball, 1, 0.1f).OnEnded(Note("b"));
    Tween after, started;
    MoveYTo(ball, 1, 0.1f).OnComplete([&] {
        MoveYTo(ball, 5, 1).OnEnded(Note("just started "));
        // Ends what was started a line before as well as `after`, which is due in this very frame
        // and must not take its turn any more; x therefore stays at 1. What is started after this
        // call lives on.
        KillAllTweens();
        started = MoveYTo(ball, 3, 0.2f).Ease(Ease::Linear);
        notes += "went on ";
    });
    after = MoveXTo(ball, 7, 0.1f).OnComplete(Note("never")).OnEnded(Note("after "));
    Frames(1);
    EXPECT_EQ(Notes(), "bafter just started went on ");
    EXPECT_TRUE(after.done());
    EXPECT_EQ(ball->localPosition(), Vec3(1, 1, -0.3f));
    Frames(1);  // the first turn of what was started
    // From 1 to 3 in two frames, with no step in the frame in which it was started.
    EXPECT_EQ(ball->localPosition().y, 2);
    started.OnStep([&] { KillTweens(ball); });
    Frames(1);
    EXPECT_TRUE(started.done());
}

TEST_F(TweenTest, GoesWithItsObjectWithoutAWord) {
    Ref<SceneObject> box = SceneObject::Create("Box");
    const Tween tweens[] = {
        MoveXTo(box, 1, 1).OnStep(Note("s")).OnEnded(Note("e")),
        Animate([] { return 0.0f; }, [](float) {}, 1, 1).Owner(box).OnEnded(Note("e")),
        Sequence().Wait(1).Call(Note("c")).Owner(box).OnEnded(Note("e")),
        MoveYTo(box, 1, 1).OnEnded(Note("e")),
    };
    // The copy is a handle to the same tween; the ones in the array are const.
    Tween(tweens[3]).Pause();
    Frames(1);
    EXPECT_EQ(Notes(), "s");
    Destroy(box.get());
    Frames(2);
    for (const Tween& tween : tweens) EXPECT_TRUE(tween.done());
    // Neither OnEnded nor OnComplete is called when the object goes.
    EXPECT_EQ(Notes(), "s");  // what is only marked still moves
    // Starting on an object that is gone is an error, while killing its tweens, as below, is not.
    EXPECT_THROW(MoveXTo(box, 1, 1), std::runtime_error);
    KillTweens(box);
}

TEST_F(TweenTest, OneThatThrowsIsKilledAlone) {
    ErrorLines errors;
    auto fail = [] { throw std::runtime_error("burst"); };
    MoveXTo(ball, 1, 1).OnStep(fail).OnEnded(Note("a"));
    // A part's failure ends the whole sequence, so the call after it doesn't come.
    Sequence().Append(MoveXTo(ball, 1, 0.1f).OnComplete(fail)).Call(Note("never")).OnEnded(Note("b"));
    MoveXTo(ball, 1, 0.1f).OnComplete(fail).OnEnded(Note("c"));
    // Started after the three that fail, it still has to take each of its steps.
    Tween good = MoveYTo(ball, 1, 0.2f);
    Frames(2);
    EXPECT_EQ(Notes(), "abc");
    EXPECT_EQ(ball->localPosition().y, 1);
    EXPECT_THAT(errors.lines, testing::SizeIs(3));
    EXPECT_THAT(errors.lines, testing::Each(testing::AllOf(HasSubstr("Ball"), HasSubstr("burst"))));
}

// A broom hovers while somebody rides it.
TEST_F(TweenTest, PausedTweensWaitAndRestartFromTheFirstStart) {
    Tween hover = MoveYTo(ball, 1, 0.4f).Ease(Ease::Linear).Loop(Endless, BackAndForth);
    hover.Pause();
    Frames(3);
    // Paused is a state of its own: not playing, but not done either.
    EXPECT_FALSE(hover.playing() || hover.done());
    hover.Restart();
    Frames(6);
    // 0.6 s are one and a half ways of 0.4 s, so it is halfway down again.
    EXPECT_FLOAT_EQ(ball->localPosition().y, 0.5f);
    hover.Pause();
    MoveYTo(ball, -2, 1);
    Frames(1);
    hover.Restart();
    // Restarting puts it back at once to where it first started, not to where the other move has
    // taken it.
    EXPECT_EQ(ball->localPosition().y, 0);
    Frames(1);
    EXPECT_FLOAT_EQ(ball->localPosition().y, 0.25f);  // the one that was started last has its way
    Clock::Scale(0);
    Frames(5);
    EXPECT_FLOAT_EQ(ball->localPosition().y, 0.25f);
}

TEST_F(TweenTest, SequencesPlayTheirPartsInTime) {
    Tween sequence = Sequence()
                         .Append(MoveXTo(ball, 1, 0.2f).Ease(Ease::Linear).OnComplete(Note("x")))
                         .Join(MoveYTo(ball, 2, 0.1f).OnComplete(Note("y")))
                         .Call(Note("call"))
                         .Wait(0.1f)
                         .Append(MoveXTo(ball, 0, 0.2f).Ease(Ease::Linear).Delay(0.1f).OnStart(Note("back")))
                         .Insert(0, ScaleTo(ball, {3, 3}, 0.1f).OnComplete(Note("s")))
                         .OnComplete(Note("end"));
    // 0.2 for the first move, 0.1 of waiting, 0.1 of delay and 0.2 for the way back; what is
    // joined or inserted runs beside these and adds nothing.
    EXPECT_FLOAT_EQ(sequence.duration(), 0.6f);
    std::vector<std::string> frames;
    while (!sequence.done()) {
        RunFrame();
        frames.push_back(Notes());
    }
    // The call falls on 0.2 s, together with the end of the first move. The way back is appended
    // at 0.3 s, but "back" comes at 0.4 s, when its delay is over.
    EXPECT_THAT(frames, ElementsAre("ys", "xcall", "", "back", "", "end"));
    EXPECT_EQ(ball->localPosition(), Vec3(0, 2, -0.3f));
}

TEST_F(TweenTest, SequencesLoop) {
    struct Case {
        const char* name;
        LoopKind kind;
        std::vector<float> x;
        const char* notes;
    };
    // A round takes three frames. Going back passes the same marks in reverse, so "!" comes twice
    // in a row at the turn and "a" at the other end.
    for (const Case& each : std::vector<Case>{
             {"from the start", FromStart, {1, 2, 2, 1, 2, 2, 1}, "ab!ab!a"},
             {"back and forth", BackAndForth, {1, 2, 2, 2, 1, 0, 1}, "ab!!baa"},
         }) {
        SCOPED_TRACE(each.name);
        ball->localPosition(Vec2(0, 0));
        Tween sequence = Sequence()
                             .Append(MoveXTo(ball, 1, 0.1f).OnComplete(Note("a")))
                             .Append(MoveXTo(ball, 2, 0.1f).OnComplete(Note("b")))
                             .Wait(0.1f)
                             .Call(Note("!"))
                             .Loop(Endless, each.kind);
        std::vector<float> x;
        for (size_t i = 0; i < each.x.size(); i++) {
            Frames(1);
            x.push_back(ball->localPosition().x);
        }
        EXPECT_EQ(x, each.x);
        EXPECT_EQ(Notes(), each.notes);
        sequence.Restart();
        EXPECT_EQ(ball->localPosition().x, 0);
        // Endless, so it has to be ended before the next case uses the ball.
        sequence.Kill();
    }

    // A locked box shakes: a part with loops of its own.
    Sequence()
        .Append(RotateTo(ball, 3, 0.1f))
        .Append(RotateTo(ball, -3, 0.1f).Loop(4, BackAndForth))
        .Append(RotateTo(ball, 0, 0.1f));
    std::vector<float> angles;
    for (int i = 0; i < 6; i++) {
        Frames(1);
        angles.push_back(ball->localRotation());
    }
    // The looping part starts from 3, where the part before it ended. After four ways it is back
    // at 3, from which the last part goes to 0.
    EXPECT_THAT(angles, ElementsAre(3, -3, 3, -3, 3, 0));

    // Sequences are parts like others.
    ball->localPosition(Vec2(0, 0));
    Sequence()
        .Append(Sequence().Append(MoveXTo(ball, 1, 0.1f)).Append(MoveXTo(ball, 2, 0.1f)).Loop(2))
        .Append(MoveXTo(ball, 9, 0.1f))
        .Loop(2, BackAndForth);
    std::vector<float> x;
    for (int i = 0; i < 10; i++) {
        Frames(1);
        x.push_back(ball->localPosition().x);
    }
    // Five frames forth and five back. The seam between the two inner rounds shows 2 on the way
    // forth, the end of the first round, and 0 on the way back, the start of the second.
    EXPECT_THAT(x, ElementsAre(1, 2, 1, 2, 9, 2, 1, 0, 1, 0));
}

TEST_F(TweenTest, RoutinesWaitForThem) {
    Flyer* flyer = ball->Add<Flyer>();
    flyer->Start(flyer->Fly());
    // The move is over in the second frame, but the routine notices in the third.
    Frames(2);
    EXPECT_EQ(flyer->notes, "");
    Frames(1);
    EXPECT_EQ(flyer->notes, "there ");
    // A killed tween counts as done for the one who waits for it.
    KillTweens("rest");
    Frames(1);
    EXPECT_EQ(flyer->notes, "there disturbed");
}

TEST_F(TweenTest, EmptySequencesEndInTheNextFrame) {
    Sequence().OnComplete(Note("done "));
    Tween watcher = Sequence().Loop(Endless).OnStep(Note("tick "));
    EXPECT_EQ(Notes(), "");
    Frames(3);
    // An endless sequence without length takes one step a frame.
    EXPECT_EQ(Notes(), "done tick tick tick ");
    EXPECT_TRUE(watcher.playing());
}

TEST_F(TweenTest, PartsBelongToTheirSequence) {
    Ref<SceneObject> box = SceneObject::Create("Box");
    Tween part = MoveXTo(ball, 1, 0.2f).Ease(Ease::Linear).Id("part").OnEnded(Note("part "));
    Tween sequence =
        Sequence().Append(part).Append(MoveXTo(box, 1, 0.2f).OnComplete(Note("never"))).Call(Note("on "));
    Frames(1);
    // A part can't be killed on its own, whether by handle, id or object: the ball still gets to
    // 1.
    part.Kill();
    KillTweens("part");
    KillTweens(ball);
    Frames(1);
    EXPECT_EQ(ball->localPosition().x, 1);
    // The part on the box is left without its object. Its time passes all the same and its
    // callback is dropped, so "on" comes in the fourth frame as planned.
    Destroy(box.get());
    Frames(1);
    EXPECT_EQ(Notes(), "");
    Frames(1);
    // The part is told that it ended when the whole sequence is over.
    EXPECT_EQ(Notes(), "on part ");
    EXPECT_TRUE(sequence.done() && part.done());

    // A slide ends the sequence in whose last step it is told so.
    MoveXTo(ball, 0, 0);
    Sequence()
        .Append(MoveXTo(ball, 5, 0.1f).OnComplete([] { KillTweens("slide"); }))
        .Call(Note("never"))
        .Id("slide");
    Frames(2);
    // The call was due in the same step as the kill, and must not come after it.
    EXPECT_EQ(Notes(), "");
    EXPECT_FALSE(IsTweening("slide"));
}
