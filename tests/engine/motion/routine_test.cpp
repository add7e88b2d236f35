/*
 * Checks when coroutines that run on a component go on, stop and fail. Dreamer supplies routines
 * and frame hooks, and what happens is written to one shared list of notes, whose order the tests
 * compare. Leaving adds a note when a coroutine's variables are destroyed, which tells a routine
 * that was dropped from one that ran to its end. Time passes only through RunFrame, a sixtieth of
 * a second each, so waits can be counted in frames. The fixture clears world, clock and notes
 * around each test.
 */
#include "engine/motion/routine.h"

#include <functional>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "tests/engine/error_lines.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// What happened, in order.
std::vector<std::string> notes;

void Note(std::string text) { notes.push_back(std::move(text)); }

// Notes when a coroutine gives back its variables.
struct Leaving {
    std::string name;
    ~Leaving() { Note(name + " left"); }
};

// A component whose hooks and routines are filled in by each test.
class Dreamer : public Component {
 public:
    RoutineHandle quilt;
    std::function<void()> onFrame, onLateFrame, onDestroy;

    void OnFrame() override { Call(onFrame); }
    void OnLateFrame() override { Call(onLateFrame); }
    void OnDestroy() override { Call(onDestroy); }

    // Run to its end it notes "x" and "x left"; stopped while it waits, just "x left". The name is
    // taken by value, since the coroutine outlives the call that made it.
    Routine Wait(std::string name, double seconds) {
        Leaving leaving{name};
        co_await Seconds(seconds);
        Note(name);
    }

    // Whatever the wait is, `act` comes before and the note after it.
    Routine ActAndWait(std::function<void()> act) {
        // Puts `act` into a later step, when the caller has already stored the handle that `act`
        // may want to stop.
        co_await NextFrame();
        act();
        Note("runs on");
        co_await NextFrame();
        // Reached when nothing ends the routine, as in KeepsTheMemoryOfItsObject.
        Note("never");
    }

 private:
    static void Call(std::function<void()>& once) {
        // The hook is emptied before it is called, so it runs once and may set itself anew from
        // within.
        if (once) std::exchange(once, nullptr)();
    }
};
COMPONENT(Dreamer, "Test.Dreamer");

struct RoutineTest : testing::Test {
    RoutineTest() {
        Reset();
        dreamer = SceneObject::Create("Bed")->Add<Dreamer>();
        host = SceneObject::Create("House")->Add<Dreamer>();
        RunFrame();
    }
    ~RoutineTest() override { Reset(); }

    static void Reset() {
        world::Reset();
        EmptyGraveyard();
        Clock::Reset();
        Clock::Step(1.0 / 60);
        // Comes last, because routines that end with the world still write their "left" notes.
        notes.clear();
    }

    static void RunFrames(int count) {
        for (int i = 0; i < count; i++) RunFrame();
    }

    Ref<Dreamer> dreamer, host;
};

}  // namespace

// A routine stops "the previous one" as its first step, and must not find itself there.
TEST_F(RoutineTest, RunsAtOnceUpToItsFirstWait) {
    auto openQuilt = [](Ref<Dreamer> bed) -> Routine {
        bed->quilt.Stop();
        Note("open");
        co_await Seconds(0.1);
        Note("closed");
    };
    // In the second round the handle still names the first routine while the new one takes its
    // first step. The first is stopped there, so "closed" is noted once.
    for (int i = 0; i < 2; i++) dreamer->Restart(dreamer->quilt, openQuilt(dreamer));
    EXPECT_THAT(notes, ElementsAre("open", "open"));
    EXPECT_TRUE(dreamer->quilt.running());
    RunFrames(10);
    EXPECT_THAT(notes, ElementsAre("open", "open", "closed"));
    EXPECT_FALSE(dreamer->quilt.running());
    // Stopping an ended routine or an empty handle must do nothing.
    dreamer->quilt.Stop();
    RoutineHandle().Stop();
}

TEST_F(RoutineTest, EachWaitTakesItsFrames) {
    using Begin = Routine (*)();
    struct {
        const char* name;
        // A plain function pointer, so the lambdas in the table can't capture anything.
        Begin begin;
        // When it begins in a frame hook, in another routine, or in a late hook.
        int fromFrame, fromRoutine, fromLate;
    } const waits[] = {
        {"a frame", []() -> Routine { co_await NextFrame(); }, 1, 1, 1},
        {"no time", []() -> Routine { co_await Seconds(0); }, 1, 1, 1},
        {"less than no time", []() -> Routine { co_await Seconds(-3); }, 1, 1, 1},
        {"0.1 s", []() -> Routine { co_await Seconds(0.1); }, 6, 6, 6},
        {"what is so already", []() -> Routine { co_await Until([] { return true; }); }, 0, 1, 1},
        {"an ended routine", []() -> Routine { co_await RoutineHandle(); }, 0, 1, 1},
        {"the end of the frame", []() -> Routine { co_await EndOfFrame(); }, 0, 0, 0},
        {"nothing", []() -> Routine { co_return; }, 0, 0, 0},
    };
    // Notes how many frames lie between the start of the wait and its end. At 1/60 s a frame, 0.1
    // s makes 6. A condition that holds already is met later in the same frame when the wait
    // begins in a frame hook, which gives 0, but in the next frame when it begins in a routine or
    // a late hook.
    auto measure = [](Begin begin) -> Routine {
        const int64_t begun = Clock::Frame();
        co_await begin();
        Note(std::to_string(Clock::Frame() - begun));
    };
    // Waits one frame first, so that the measuring begins inside a routine's own step. `measure`
    // is passed as an argument, which the coroutine keeps; a capture would belong to the lambda
    // object.
    auto measureLater = [](Begin begin, Routine (*measuring)(Begin)) -> Routine {
        co_await NextFrame();
        co_await measuring(begin);
    };
    for (const auto& wait : waits) {
        notes.clear();
        dreamer->onFrame = [&] { dreamer->Start(measure(wait.begin)); };
        // Eight frames are enough for the longest case, which is one frame of measureLater and six
        // of waiting. So the notes of the three ways don't mix.
        RunFrames(8);
        dreamer->Start(measureLater(wait.begin, measure));
        RunFrames(8);
        dreamer->onLateFrame = [&] { dreamer->Start(measure(wait.begin)); };
        RunFrames(8);
        EXPECT_THAT(notes, ElementsAre(std::to_string(wait.fromFrame), std::to_string(wait.fromRoutine),
                                       std::to_string(wait.fromLate)))
            << wait.name;
    }
}

TEST_F(RoutineTest, SecondsFollowGameTime) {
    Clock::Scale(0.5f);
    const RoutineHandle slow = dreamer->Start(dreamer->Wait("slow", 0.1));
    // At half speed 0.1 s of game time take 12 frames.
    RunFrames(11);
    EXPECT_TRUE(slow.running());
    RunFrame();
    EXPECT_FALSE(slow.running());

    // With time standing still, a wait of 0.01 s doesn't end, but one of no time still ends with
    // the next frame.
    Clock::Scale(0);
    const RoutineHandle still = dreamer->Start(dreamer->Wait("still", 0.01));
    const RoutineHandle frame = dreamer->Start(dreamer->Wait("frame", 0));
    RunFrames(3);
    EXPECT_TRUE(still.running());
    EXPECT_FALSE(frame.running());
}

TEST_F(RoutineTest, GoOnInTheOrderInWhichTheyBeganToWait) {
    // Static, so that lambdas without captures can use it; it keeps its value between runs and is
    // therefore set anew below.
    static bool changing;
    changing = true;
    // Its place is that of its latest wait.
    host->Start([]() -> Routine {
        // The third of these waits begins in the second frame, after all the others here, so
        // "frames" comes last although this routine was started first.
        for (int i = 0; i < 3; i++) co_await NextFrame();
        Note("frames");
    }());
    dreamer->Start(dreamer->Wait("time", 0.05));
    // Sees what those before it did in the same step, and is seen by those behind it.
    dreamer->Start([]() -> Routine {
        // Holds after "time" and "time left", which come in the third frame, as 0.05 s are three
        // frames.
        co_await Until([] { return notes.size() == 2; });
        Note(changing ? "changing" : "changed");
        changing = false;
    }());
    host->Start([]() -> Routine {
        co_await Until([] { return !changing; });
        Note("condition");
    }());
    RunFrames(3);
    EXPECT_THAT(notes, ElementsAre("time", "time left", "changing", "condition", "frames"));
}

TEST_F(RoutineTest, StoppingTakesTheInlineOnesAlong) {
    static RoutineHandle own;
    auto outer = [](Ref<Dreamer> bed) -> Routine {
        Leaving leaving{"outer"};
        // Started on the component, this one has a life of its own; the one awaited directly below
        // is part of the outer routine and ends with it.
        own = bed->Start(bed->Wait("own", 0.05));
        co_await bed->Wait("inner", 0.05);
        Note("never");
    };
    RoutineHandle handle = dreamer->Start(outer(dreamer));
    const RoutineHandle waiting = host->Start([](RoutineHandle other) -> Routine {
        co_await other;
        Note("over");
    }(handle));
    RunFrame();
    // The variables are given back at once, the inner ones first. The routine that waits for the
    // handle goes on in the next frame.
    handle.Stop();
    EXPECT_THAT(notes, ElementsAre("inner left", "outer left"));
    EXPECT_FALSE(handle.running());
    EXPECT_TRUE(own.running());
    notes.clear();
    RunFrames(5);
    EXPECT_THAT(notes, ElementsAre("over", "own", "own left"));
    EXPECT_FALSE(waiting.running());
}

TEST_F(RoutineTest, OneThatEndsItselfRunsOnToItsNextWait) {
    // Static, because the first of the ways is a plain function that has to reach it.
    static RoutineHandle handle;
    struct {
        const char* name;
        void (*end)(Dreamer&);
    } const ways[] = {
        {"stopped", [](Dreamer&) { handle.Stop(); }},
        {"all stopped", [](Dreamer& bed) { bed.StopRoutines(); }},
        {"deactivated", [](Dreamer& bed) { bed.object().active(false); }},
        {"deactivated above", [](Dreamer& bed) { bed.object().parent()->active(false); }},
        {"component destroyed", [](Dreamer& bed) { Destroy(&bed); }},
        {"destroyed", [](Dreamer& bed) { Destroy(&bed.object()); }},
    };
    for (const auto& way : ways) {
        notes.clear();
        // The cot stands in a room, so that something above it can be deactivated.
        Ref<Dreamer> bed = SceneObject::Create("Cot", SceneObject::Create("Room"))->Add<Dreamer>();
        handle = bed->Start(bed->ActAndWait([=] { way.end(*bed); }));
        RunFrames(4);
        // The step that ended its own routine is carried through, but the wait after it is not
        // come back from.
        EXPECT_THAT(notes, ElementsAre("runs on")) << way.name;
        EXPECT_FALSE(handle.running()) << way.name;

        // The same from within a condition.
        notes.clear();
        bed = SceneObject::Create("Cot", SceneObject::Create("Room"))->Add<Dreamer>();
        handle = bed->Start([](Ref<Dreamer> ended, void (*end)(Dreamer&)) -> Routine {
            Leaving leaving{"condition"};
            // The condition ends the routine and then says false, so the wait itself is never
            // fulfilled. Ended and cleaned up once, the routine leaves a single note.
            co_await Until([&] { return end(*ended), false; });
        }(bed, way.end));
        RunFrames(2);
        EXPECT_THAT(notes, ElementsAre("condition left")) << way.name;
    }
}

TEST_F(RoutineTest, OneMayStopAnotherThatIsDue) {
    RoutineHandle second;
    // Both are due in the same frame and this one began to wait first. The other is dropped on the
    // spot, before "runs on", and doesn't get to its own note. `second` is captured by reference
    // because it is set in the next statement.
    dreamer->Start(dreamer->ActAndWait([&] { second.Stop(); }));
    second = dreamer->Start(dreamer->Wait("second", 0));
    RunFrame();
    EXPECT_THAT(notes, ElementsAre("second left", "runs on"));
}

TEST_F(RoutineTest, EndsWithItsObject) {
    dreamer->Start(dreamer->Wait("disabled", 0.03));
    // Disabling the component doesn't end its routines, unlike deactivating its object further
    // down.
    dreamer->enabled(false);
    RunFrames(3);
    EXPECT_THAT(notes, ElementsAre("disabled", "disabled left"));

    notes.clear();
    dreamer->Start(dreamer->Wait("hidden", 0));
    dreamer->object().active(false);
    LogSwitch(false);
    // Refused before its first step: there is no "late left" in the notes, though Wait would make
    // its Leaving before it waits.
    EXPECT_FALSE(dreamer->Start(dreamer->Wait("late", 0)).running());
    LogSwitch(true);
    EXPECT_TRUE(WasLogged("Bed (Test.Dreamer): a routine can't start on an inactive object"));
    // Being active again doesn't bring the routine back.
    dreamer->object().active(true);
    RunFrames(2);
    EXPECT_THAT(notes, ElementsAre("hidden left"));

    notes.clear();
    // A routine started while its component is being destroyed still runs up to its first wait and
    // is dropped there.
    dreamer->onDestroy = [&] { dreamer->Start(dreamer->Wait("last", 0)); };
    Destroy(dreamer.get());
    RunFrames(2);
    EXPECT_THAT(notes, ElementsAre("last left"));
}

TEST_F(RoutineTest, AnExceptionPassesToTheOneThatWaits) {
    static auto fail = []() -> Routine {
        co_await NextFrame();
        throw std::runtime_error("the milk is spilt");
    };
    const Ref<Dreamer> bed = dreamer;
    ErrorLines errors;
    // The first frame brings the exception of the inner routine, the second that of the condition,
    // and both are caught. The third brings one that nobody catches: it ends this routine and is
    // logged with the object's name, while others on the same component go on.
    bed->Start([]() -> Routine {
        try {
            co_await fail();
        } catch (const std::exception& error) {
            Note(error.what());
        }
        try {
            co_await Until([]() -> bool { throw std::runtime_error("no cup"); });
        } catch (const std::exception& error) {
            Note(error.what());
        }
        co_await fail();
        Note("never");
    }());
    RunFrames(2);
    EXPECT_THAT(notes, ElementsAre("the milk is spilt", "no cup"));
    EXPECT_THAT(errors.lines, ElementsAre());
    bed->Start(bed->Wait("others", 0));
    RunFrames(2);
    EXPECT_THAT(notes, ElementsAre("the milk is spilt", "no cup", "others", "others left"));
    EXPECT_THAT(errors.lines, ElementsAre(AllOf(HasSubstr("Bed"), HasSubstr("the milk is spilt"))));
}

// Props run routines on the world, and are gone before those end.
TEST_F(RoutineTest, KeepsTheMemoryOfItsObject) {
    struct Helper : std::enable_shared_from_this<Helper> {
        std::string name = "helper";
        Routine Work() {
            co_await NextFrame();
            co_await Rest();
        }
        Routine Rest() {
            co_await NextFrame();
            Note(name);
        }
    };
    // The coroutine is a member of the dreamer but runs on the host, so it ends with the host and
    // not with the dreamer.
    host->Start(
        dreamer->ActAndWait([bed = dreamer.get()] { Note(bed->object().name() + " " + bed->typeName()); }));
    Destroy(&dreamer->object());
    auto helper = std::make_shared<Helper>();
    host->Start(helper->Work());
    // Leaves the running routine as the only one that keeps the helper.
    std::weak_ptr<Helper> memory = std::exchange(helper, nullptr);
    world::RunDestruction();
    EmptyGraveyard();
    // The Ref reads as null already, while the memory behind it lasts until the routine is over;
    // that is why the lambda can still ask for the name.
    EXPECT_EQ(dreamer, nullptr);
    EXPECT_FALSE(memory.expired());
    RunFrames(2);
    EXPECT_THAT(notes, ElementsAre("Bed Test.Dreamer", "runs on", "never", "helper"));
    EXPECT_TRUE(memory.expired());
}

TEST_F(RoutineTest, WaitsForAnythingThatCanBeDone) {
    struct Load : Object {
        bool done() const { return false; }
        std::string Describe() const override { return "load"; }
    };
    Ref<Load> load = new Load;
    host->Start([](Ref<Load> started) -> Routine {
        co_await started;
        Note("over");
    }(load));
    RunFrames(2);
    EXPECT_THAT(notes, ElementsAre());
    // The load never says that it is done; being buried ends the wait as well.
    Bury(*load);
    RunFrame();
    EXPECT_THAT(notes, ElementsAre("over"));
}

// What it takes must last as long as it runs.
static_assert(lastsInRoutine<std::string> && lastsInRoutine<Ref<SceneObject>> && lastsInRoutine<void (*)()>);
// References, raw pointers and views point at things that may be gone by the time the routine goes
// on.
static_assert(!lastsInRoutine<const std::string&> && !lastsInRoutine<SceneObject*> &&
              !lastsInRoutine<const char*> && !lastsInRoutine<std::string_view> &&
              !lastsInRoutine<std::span<int>>);
