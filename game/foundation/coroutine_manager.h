// Runs what has to go on while scenes come and go: CoroutineManager::Instance().DoAction(LoadTables());
#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/component.h"
#include "game/foundation/singletons.h"

namespace engine {
class WebRequest;
}

namespace game {

using Action = std::function<void()>;
// Shared, because more may be added while it is worked off.
using ActionList = std::shared_ptr<std::vector<Action>>;

// Waits that are often needed: co_await G::OneSecond;
struct G {
    static constexpr Seconds QuarterSeconds{0.25}, HalfSeconds{0.5}, OneSecond{1}, TwoSeconds{2},
        ThreeSeconds{3}, FiveSeconds{5}, TenSeconds{10};
};

class CoroutineRunner final : public Component {
 public:
    // The queue that is worked off as a whole in each frame. All others take one step.
    static constexpr std::string_view IMMEDIATE_TASK = "immediate";

    void AddActionToQueue(std::string_view taskName, Action action);
    void AddActionToImmediate(Action action) { AddActionToQueue(IMMEDIATE_TASK, std::move(action)); }
    // The queue without a name can't be cleared.
    void ClearQueue(std::string_view taskName);

    void OnFrame() override;

    // --- Routines, for any component to start

    // One in each frame.
    static Routine ActionOneByOne(ActionList actions);
    static Routine ActionOneByOneWithDelay(ActionList actions, float delayTime);
    static Routine ActionAfterDelay(Action action, float delayTime);
    template <class T>
    static Routine ActionAfterDelay(std::function<void(T)> action, float delayTime, T para) {
        return ActionAfterDelay([=] { action(para); }, delayTime);
    }
    static Routine DelayBetweenActions(Action a, float delayTime, Action b);
    // These two go on until the action answers false.
    static Routine InfiniteDoOneAction(std::function<bool()> action, float interval);
    static Routine EveryFrameDoOneAction(std::function<bool()> action);
    // Called also when it failed; the request tells.
    static Routine WWWLoader(std::string path, std::function<void(const WebRequest&)> onSucceed);

 private:
    using Queue = std::deque<Action>;

    Queue* Find(std::string_view taskName);
    // Calls the first action.
    static void Step(Queue& queue);

    // In the order in which they were first used. A deque leaves them where they are when an action adds one.
    std::deque<std::pair<std::string, Queue>> mQueuedActions;
};

class CoroutineManager final : public Singleton<CoroutineManager> {
 public:
    // How many routines should run at once. Nobody counts them.
    static constexpr int MaxRunningCoroutinesCount = 5;

    CoroutineManager();

    void DoAction(Routine routine) { m_Hoster->Start(std::move(routine)); }
    void DoAction(ActionList actionList) { DoAction(CoroutineRunner::ActionOneByOne(std::move(actionList))); }
    void DoActionWithDelay(ActionList actionList, float delay) {
        DoAction(CoroutineRunner::ActionOneByOneWithDelay(std::move(actionList), delay));
    }
    void QueueAction(std::string_view taskName, Action action) {
        m_Hoster->AddActionToQueue(taskName, std::move(action));
    }
    void ImmediateAction(Action action) { m_Hoster->AddActionToImmediate(std::move(action)); }
    void ClearQueue(std::string_view taskName) { m_Hoster->ClearQueue(taskName); }

    // Ends all that it runs.
    void Dispose() override { Destroy(m_Hoster); }

 private:
    Ref<CoroutineRunner> m_Hoster;
};

}  // namespace game
