#include "game/foundation/coroutine_manager.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/world.h"

using namespace game;

namespace {

struct CoroutineManagerTest : testing::Test {
    CoroutineManagerTest() {
        world::Reset();
        CoroutineManager::Release();
        Clock::Step(0.25);
    }
    ~CoroutineManagerTest() override {
        world::Reset();
        CoroutineManager::Release();
        Clock::Step(0);
    }

    Action Write(std::string word) {
        return [this, word] { said += word; };
    }
    // What is said in that many frames.
    std::string Hear(int frames) {
        said.clear();
        for (int i = 0; i < frames; i++) RunFrame();
        return said;
    }

    std::string said;
};

}  // namespace

TEST_F(CoroutineManagerTest, QueuesAdvanceSideBySide) {
    CoroutineManager& manager = CoroutineManager::Instance();
    for (const char* word : {"a", "b", "c"}) manager.QueueAction("first", Write(word));
    for (const char* word : {"x", "y"}) manager.QueueAction("second", Write(word));
    for (const char* word : {"-", "="}) manager.QueueAction("", Write(word));
    manager.ImmediateAction(Write("1"));
    manager.ImmediateAction(nullptr);
    manager.ImmediateAction([&] { manager.ImmediateAction(Write("2")); });
    EXPECT_EQ(Hear(1), "12ax-");
    manager.ClearQueue("second");
    manager.ClearQueue("unknown");
    manager.ClearQueue("");
    manager.QueueAction("first", [] { throw std::runtime_error("on purpose"); });
    manager.QueueAction("first", Write("d"));
    EXPECT_EQ(Hear(2), "b=c");
    EXPECT_EQ(Hear(2), "d");
    manager.QueueAction("first", [&] { manager.QueueAction("opened by an action", Write("z")); });
    EXPECT_EQ(Hear(1), "");
    EXPECT_EQ(Hear(1), "z");
}

TEST_F(CoroutineManagerTest, ListsAreWorkedOffWithTheirDelays) {
    CoroutineManager& manager = CoroutineManager::Instance();
    const auto list = std::make_shared<std::vector<Action>>();
    *list = {Write("a"), [&, list = list.get()] { list->push_back(Write("c")); }};
    manager.DoAction(list);
    EXPECT_EQ(said, "a");
    EXPECT_EQ(Hear(2), "c");

    manager.DoActionWithDelay(std::make_shared<std::vector<Action>>(2, Write("s")), 1);
    EXPECT_EQ(Hear(3), "");
    EXPECT_EQ(Hear(2), "s");

    int rounds = 0;
    manager.DoAction(CoroutineRunner::InfiniteDoOneAction([&] { return ++rounds < 2; }, 0.5f));
    Hear(3);
    EXPECT_EQ(rounds, 1);
    Hear(9);
    EXPECT_EQ(rounds, 2);

    manager.DoAction(CoroutineRunner::DelayBetweenActions(Write("a"), 1, Write("b")));
    manager.Dispose();
    EXPECT_EQ(Hear(9), "") << "its routines end with it";
}
