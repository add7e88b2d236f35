// Work that can wait for a frame of its own: of all that is registered, one thing is done in each frame, the
// eldest first. So a list that is scrolled fast fills its rows one by one, and never stops the picture.
#pragma once

#include <deque>
#include <functional>
#include <memory>

#include "engine/scene/component.h"

namespace game {

using namespace engine;

struct LoadingRequest {
    std::function<void()> callBack;
    // False once it was withdrawn.
    bool isResponse = true;
};

class LazyLoadingManager {
 public:
    static LazyLoadingManager& Instance();

    // Begins to work; every list calls it.
    void Init();
    std::shared_ptr<LoadingRequest> RegisterRequest(std::function<void()> callBack);
    // One that is done or withdrawn does no harm.
    void UnRegisterRequest(const std::shared_ptr<LoadingRequest>& request);
    void ClearAll() { queue_.clear(); }

 private:
    friend class LazyLoading;

    void DoNext();

    std::deque<std::shared_ptr<LoadingRequest>> queue_;
};

// Outlives every scene, but not what was to be done in one.
class LazyLoading final : public Component {
 public:
    void OnCreate() override;
    void OnFrame() override { LazyLoadingManager::Instance().DoNext(); }
};

}  // namespace game
