/*
 * When a scene is asked for, these routines first wait for its bundles and then hand its name to
 * the engine's scene loader. LoadSceneAsync does the work: the operation object wraps it for
 * callers without a routine, and the launch component awaits it for the first scene. The wait
 * starts the preload itself and ends on failure as well as on success, so a bundle that can't be
 * had shows only in the scene load after it. That failure leaves LoadSceneAsync as an exception,
 * which the operation turns into a flag.
 */
#include "game/data/scene_manager.h"

#include <stdexcept>

#include "game/data/asset_bundle_download_helper.h"
#include "game/data/asset_bundle_manager.h"
#include "game/foundation/setting_asset.h"

namespace game::PVLibraryTarnAssetBundle {

COMPONENT(GameLaunch, "PVLibraryTarnAssetBundle.GameLaunch");

Routine SceneManager::LoadSceneAsync(std::string sceneName, LoadSceneMode mode, OnProgress onProgress,
                                     std::vector<std::string> extraDeps) {
    if (SettingReader::ScriptableObject()->isLoadFromAssetBundle)
        co_await std::make_shared<WaitUntilSceneIsReady>(sceneName, onProgress, extraDeps);
    co_await NextFrame();
    // Gives a busy updater one more frame, but doesn't wait until it is idle.
    if (AssetBundleManager::Instance()->Updater().Busy()) co_await NextFrame();

    // Without its bundles, the package may still have it.
    const Ref<SceneChange> change =
        mode == LoadSceneMode::Single ? Scenes::Load(sceneName) : Scenes::LoadBeside(sceneName);
    co_await change;
    if (change && change->failed()) throw std::runtime_error("the scene " + sceneName + " can't be loaded");
}

// --- The wait for bundles

WaitUntilSceneIsReady::WaitUntilSceneIsReady(std::string itsSceneName, SceneManager::OnProgress onProgress,
                                             std::vector<std::string> extraDeps)
    : sceneName(std::move(itsSceneName)),
      onUpdate(std::move(onProgress)),
      extraDependencies(std::move(extraDeps)) {
    const auto manager = AssetBundleManager::Instance();
    // The package has those that no bundle holds.
    const bool isBundled = manager->ResourcesManifest()->FindAssetBundleByScene(sceneName) != nullptr;
    // A scene that no bundle holds is never checked for readiness, and needs no preload either.
    // For a bundled one the preload starts even when all is ready.
    isJumpped = !isBundled || manager->CheckIsSceneReady(sceneName, extraDependencies);
    if (!isBundled) return;
    // Takes any arguments, as it serves as two different callbacks of the preload. It shares the
    // flag and doesn't hold this object, so a call after the wait is gone still has somewhere to
    // write.
    const auto end = [tried = tried_](const auto&...) { *tried = true; };
    manager->Start(AssetBundleDownloadHelper::PreloadSceneAssetBundles(sceneName, onUpdate, end,
                                                                       extraDependencies, end));
}

bool WaitUntilSceneIsReady::keepWaiting() const {
    return !isJumpped && !*tried_ &&
           !AssetBundleManager::Instance()->CheckIsSceneReady(sceneName, extraDependencies);
}

// --- The same as an operation

std::shared_ptr<AsyncSceneLoadOperation> AsyncSceneLoadOperation::Create(std::string sceneName,
                                                                         LoadSceneMode mode,
                                                                         SceneManager::OnProgress progress) {
    auto operation = std::make_shared<AsyncSceneLoadOperation>();
    if (sceneName.empty()) {
        // An empty name counts as done and not as failed, so handlers that are added later run at
        // once.
        operation->Finish(true);
    } else {
        AssetBundleManager::Instance()->Start(
            operation->Run(std::move(sceneName), mode, std::move(progress)));
    }
    return operation;
}

Routine AsyncSceneLoadOperation::Run(std::string sceneName, LoadSceneMode mode,
                                     SceneManager::OnProgress progress) {
    bool succeeded = true;
    // The exception has to end here: if it went on, Finish would be skipped and the handlers would
    // never hear of the failure.
    try {
        co_await SceneManager::LoadSceneAsync(sceneName, mode, progress);
    } catch (const std::exception&) {
        succeeded = false;
    }
    Finish(succeeded);
}

void AsyncSceneLoadOperation::Finish(bool succeeded) {
    isDone_ = true;
    failed_ = !succeeded;
    // The flags are set and the list is emptied before the first call. A handler that adds another
    // thus gets it called at once, and the list that is being walked stays as it is.
    for (const Completed& handler : std::exchange(onComplete, {})) handler(*this);
}

void AsyncSceneLoadOperation::completed(Completed handler) {
    if (isDone_) return handler(*this);
    onComplete.push_back(std::move(handler));
}

// --- A launch of its own

Routine GameLaunch::Launch() {
    const auto isReady = [] { return AssetBundleManager::Instance()->WaitForLaunch(); };
    co_await Until(isReady);
    co_await NextFrame();
    // The preload may go on when this scene is gone.
    const auto tell = [self = Ref<GameLaunch>(this)](float progress) {
        // Fits the scene's progress into what the preload left: with a ratio of 0.6, a progress of
        // 0.5 is told as 0.6 + 0.4 * 0.5 = 0.8.
        if (self) self->Tell(self->preloadRatio + (1 - self->preloadRatio) * progress);
    };
    co_await SceneManager::LoadSceneAsync(firstSceneName, LoadSceneMode::Single, tell);
}

Routine GameLaunch::RequestPreloads() {
    const auto infos = AssetBundleManager::Instance()->ResourcesManifest()->GetAllPreloadAssetBundleInfos();
    for (size_t i = 0; i < infos.size(); i++) {
        co_await AssetBundleDownloadHelper::PreloadAssetBundleWithDependenciesCoroutine(infos[i]);
        // With three bundles and a ratio of 0.6, the second tells 0.6 * 2 / 3 = 0.4 and the last
        // 0.6. An empty list never gets here, so nothing is divided by zero.
        Tell(preloadRatio * static_cast<float>(i + 1) / static_cast<float>(infos.size()));
    }
}

}  // namespace game::PVLibraryTarnAssetBundle
