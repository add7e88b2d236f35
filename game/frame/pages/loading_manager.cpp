/*
 * Swaps scenes by way of a temporary empty one, so that the old scene is unloaded before the new
 * one starts to load. LoadScene starts the routine and hands back a WaitForLoading at once; the
 * routine shares it and completes it at the end, whether or not the new scene came.
 */
#include "game/frame/pages/loading_manager.h"

#include <stdexcept>

#include <fmt/format.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/drawing/camera.h"
#include "game/foundation/kept.h"

namespace game {

COMPONENT(LoadingManager, "LoadingManager");

void WaitForLoading::Complete(bool succeeded) {
    isCompleted_ = true;
    failed_ = !succeeded;
    if (onCompleted) onCompleted();
}

Ref<LoadingManager> LoadingManager::instance() { return FindOrKeep<LoadingManager>("[LoadingManager]"); }

std::shared_ptr<WaitForLoading> LoadingManager::LoadScene(std::string sceneName, SceneRoutine waitFunc,
                                                          SceneRoutine loadFunc) {
    auto loading = std::make_shared<WaitForLoading>();
    Start(DoLoadScene(std::move(sceneName), std::move(waitFunc), std::move(loadFunc), loading));
    return loading;
}

static Routine LoadPlainly(std::string sceneName) {
    const Ref<SceneChange> change = Scenes::Load(sceneName);
    co_await change;
    if (change && change->failed()) throw std::runtime_error("the scene " + sceneName + " can't be loaded");
}

Routine LoadingManager::DoLoadScene(std::string sceneName, SceneRoutine waitFunc, SceneRoutine loadFunc,
                                    std::shared_ptr<WaitForLoading> loading) {
    Scene* const old = Scenes::active();
    // Frame 120 gives "[LoadingTemporary120]", a name apart from those of swaps in other frames.
    Scenes::CreateEmpty(fmt::format("[LoadingTemporary{}]", Clock::Frame()));
    SceneObject::Create("Camera")->Add<Camera>();
    co_await Scenes::Unload(old);

    bool succeeded = true;
    try {
        // What throws here ends in the log and as failed(), so the caller has to ask. A waitFunc
        // that throws also keeps the new scene from being loaded.
        if (waitFunc) co_await waitFunc(sceneName);
        co_await (loadFunc ? loadFunc(sceneName) : LoadPlainly(sceneName));
    } catch (const std::exception& error) {
        LogError("{}", error.what());
        succeeded = false;
    }
    loading->Complete(succeeded);
}

}  // namespace game
