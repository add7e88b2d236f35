// Replaces one scene by another so that both are never there together:
//
//     co_await Loading::LoadScene("P001Main");
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/component.h"

namespace game {

using namespace engine;

// Ends the wait of a routine when the scene has come, or can't come.
class WaitForLoading {
 public:
    std::function<void()> onCompleted;

    bool isCompleted() const { return isCompleted_; }
    bool keepWaiting() const { return !isCompleted_; }
    bool done() const { return isCompleted_; }
    // Is there no new scene? The old one is gone all the same.
    bool failed() const { return failed_; }

    void Complete(bool succeeded = true);

 private:
    bool isCompleted_ = false, failed_ = false;
};

class LoadingManager final : public Component {
 public:
    // Makes a routine for the name of a scene.
    using SceneRoutine = std::function<Routine(std::string sceneName)>;

    static Ref<LoadingManager> instance();

    // The first one runs when the old scene is gone. The second one loads the new one, instead of the engine.
    std::shared_ptr<WaitForLoading> LoadScene(std::string sceneName, SceneRoutine waitFunc = {},
                                              SceneRoutine loadFunc = {});

 private:
    static Routine DoLoadScene(std::string sceneName, SceneRoutine waitFunc, SceneRoutine loadFunc,
                               std::shared_ptr<WaitForLoading> loading);
};

struct Loading {
    static std::shared_ptr<WaitForLoading> LoadScene(std::string sceneName,
                                                     LoadingManager::SceneRoutine waitFunc = {},
                                                     LoadingManager::SceneRoutine loadFunc = {}) {
        return LoadingManager::instance()->LoadScene(std::move(sceneName), std::move(waitFunc),
                                                     std::move(loadFunc));
    }
};

}  // namespace game
