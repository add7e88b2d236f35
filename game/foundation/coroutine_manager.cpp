#include "game/foundation/coroutine_manager.h"

#include "engine/network/web_request.h"

namespace game {

COMPONENT(CoroutineRunner, "CoroutineRunner");

void CoroutineRunner::AddActionToQueue(std::string_view taskName, Action action) {
    Queue* queue = Find(taskName);
    if (!queue) queue = &mQueuedActions.emplace_back(taskName, Queue()).second;
    queue->push_back(std::move(action));
}

void CoroutineRunner::ClearQueue(std::string_view taskName) {
    Queue* queue = taskName.empty() ? nullptr : Find(taskName);
    if (queue) queue->clear();
}

CoroutineRunner::Queue* CoroutineRunner::Find(std::string_view taskName) {
    for (auto& [name, queue] : mQueuedActions)
        if (name == taskName) return &queue;
    return nullptr;
}

void CoroutineRunner::OnFrame() {
    if (Queue* queue = Find(IMMEDIATE_TASK))
        while (!queue->empty()) Step(*queue);
    // Queues that an action opens wait for the next frame.
    for (size_t i = 0, count = mQueuedActions.size(); i < count; i++)
        if (Queue& queue = mQueuedActions[i].second; !queue.empty()) Step(queue);
}

void CoroutineRunner::Step(Queue& queue) {
    const Action action = std::move(queue.front());
    queue.pop_front();
    if (action) action();
}

Routine CoroutineRunner::ActionOneByOne(ActionList actions) {
    for (size_t i = 0; i < actions->size(); i++) {
        const Action action = actions->at(i);
        action();
        co_await NextFrame();
    }
}

Routine CoroutineRunner::ActionOneByOneWithDelay(ActionList actions, float delayTime) {
    for (size_t i = 0; i < actions->size(); i++) {
        const Action action = actions->at(i);
        action();
        co_await Seconds(delayTime);
    }
}

Routine CoroutineRunner::ActionAfterDelay(Action action, float delayTime) {
    co_await Seconds(delayTime);
    action();
}

Routine CoroutineRunner::DelayBetweenActions(Action a, float delayTime, Action b) {
    a();
    co_await Seconds(delayTime);
    b();
}

Routine CoroutineRunner::InfiniteDoOneAction(std::function<bool()> action, float interval) {
    do co_await Seconds(interval);
    while (action());
}

Routine CoroutineRunner::EveryFrameDoOneAction(std::function<bool()> action) {
    do co_await NextFrame();
    while (action());
}

Routine CoroutineRunner::WWWLoader(std::string path, std::function<void(const WebRequest&)> onSucceed) {
    const WebRequest request({.url = path});
    co_await request;
    onSucceed(request);
}

CoroutineManager::CoroutineManager() {
    SceneObject* home = SceneObject::Create("CoroutineRunner");
    m_Hoster = home->Add<CoroutineRunner>();
    Scenes::Keep(home);
}

}  // namespace game
