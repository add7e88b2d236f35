/*
 * Holds waiting work in one queue and lets the LazyLoading component take from it in each of its
 * frames. The request that RegisterRequest returns is the ticket for withdrawing it.
 */
#include "game/panels/library/lazy_loading.h"

#include "engine/base/log.h"
#include "game/foundation/kept.h"

namespace game {

COMPONENT(LazyLoading, "LazyLoading");

LazyLoadingManager& LazyLoadingManager::Instance() {
    static LazyLoadingManager manager;
    return manager;
}

void LazyLoadingManager::Init() { FindOrKeep<LazyLoading>("LazyLoading"); }

std::shared_ptr<LoadingRequest> LazyLoadingManager::RegisterRequest(std::function<void()> callBack) {
    return queue_.emplace_back(std::make_shared<LoadingRequest>(std::move(callBack)));
}

void LazyLoadingManager::UnRegisterRequest(const std::shared_ptr<LoadingRequest>& request) {
    // Just marked; it leaves the queue when DoNext gets there.
    if (request) request->isResponse = false;
}

void LazyLoadingManager::DoNext() {
    while (!queue_.empty()) {
        const std::shared_ptr<LoadingRequest> next = std::move(queue_.front());
        queue_.pop_front();
        // Withdrawn requests are skipped within the same frame, and the first valid one ends the
        // loop. It is out of the queue before its call, so the call may register more.
        if (std::exchange(next->isResponse, false)) return next->callBack();
    }
}

void LazyLoading::OnCreate() {
    Log("初始化lazyloading");
    Scenes::OnUnloaded().Add(this, [](Scene&) { LazyLoadingManager::Instance().ClearAll(); });
}

}  // namespace game
