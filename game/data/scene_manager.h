// The way from one scene to the next, when scenes may lie in bundles: what a scene needs comes first.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/motion/routine.h"
#include "engine/scene/component.h"
#include "engine/scene/scenes.h"

namespace game::PVLibraryTarnAssetBundle {

using namespace engine;

// In place of the open scenes, or beside them.
enum class LoadSceneMode { Single, Additive };

class SceneManager {
 public:
    using OnProgress = std::function<void(float progress)>;

    // Ends when the scene stands. Throws std::runtime_error when it can't be had; the old ones stay then.
    static Routine LoadSceneAsync(std::string sceneName, LoadSceneMode mode = LoadSceneMode::Single,
                                  OnProgress onProgress = {}, std::vector<std::string> extraDeps = {});
};

// Lets a routine wait until a scene's bundles are loaded, or can't be had:
//
//     co_await std::make_shared<WaitUntilSceneIsReady>(name);
//
class WaitUntilSceneIsReady {
 public:
    explicit WaitUntilSceneIsReady(std::string itsSceneName, SceneManager::OnProgress onProgress = {},
                                   std::vector<std::string> extraDeps = {});

    const std::string sceneName;
    const SceneManager::OnProgress onUpdate;
    // Was there nothing to wait for from the start?
    bool isJumpped = false;
    const std::vector<std::string> extraDependencies;

    bool keepWaiting() const;
    bool done() const { return !keepWaiting(); }

 private:
    // Was everything tried? What is not there by then never comes. The preload may outlive the wait.
    std::shared_ptr<bool> tried_ = std::make_shared<bool>(false);
};

// Loads a scene in the same way, for those who have no routine.
class AsyncSceneLoadOperation : public std::enable_shared_from_this<AsyncSceneLoadOperation> {
 public:
    using Completed = std::function<void(AsyncSceneLoadOperation&)>;

    static std::shared_ptr<AsyncSceneLoadOperation> Create(std::string sceneName, LoadSceneMode mode,
                                                           SceneManager::OnProgress progress = {});

    // Also when there was nothing to load, or it failed.
    bool isDone() const { return isDone_; }
    bool done() const { return isDone_; }
    bool failed() const { return failed_; }
    // Scenes load within a frame.
    float progress() const { return isDone_ ? 1 : 0; }
    int priority() const { return 0; }
    // Calls the handler when it is done, or at once if it is.
    void completed(Completed handler);

 private:
    Routine Run(std::string sceneName, LoadSceneMode mode, SceneManager::OnProgress progress);
    void Finish(bool succeeded);

    bool isDone_ = false, failed_ = false;
    std::vector<Completed> onComplete;
};

// Opens the first scene when all bundles are in place.
class GameLaunch final : public Component {
 public:
    std::string firstSceneName;
    // How much of the progress stands for what comes before the first scene's own bundles.
    float preloadRatio = 0.6f;
    FIELDS(firstSceneName, preloadRatio)

    SceneManager::OnProgress OnUpdateProgress;

    void OnFirstFrame() override { Start(Launch()); }
    // For a launch that wants all that is needed first before it goes on.
    Routine RequestPreloads();

 private:
    Routine Launch();
    void Tell(float progress) const {
        if (OnUpdateProgress) OnUpdateProgress(progress);
    }
};

}  // namespace game::PVLibraryTarnAssetBundle
