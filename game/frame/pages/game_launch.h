// Launches the game: shows on the launch screen how far it is, and leads to the first page.
#pragma once

#include <functional>
#include <vector>

#include "engine/scene/component.h"
#include "game/panels/launch_scene_script.h"

namespace game {

class GameLaunch final : public Component {
 public:
    // For how many seconds the bar has risen by itself.
    float preloadRatio = 0.6f;
    Ref<LaunchSceneScript> mLaunchSceneScript;
    // Called when the bar is full.
    std::function<void()> onProgressCompleted;
    // Both have to be true before the first page comes.
    bool isProgressCompleted = false, isPrivacyPolicyCompleted = false;

    void OnFirstFrame() override { Start(Launch()); }

    // What comes when all assets are in place.
    Routine InitSingleCoroutine();
    // Nobody has to register.
    Routine RealNameAuthentication() { co_await NextFrame(); }
    void CompletedCallback();

    // Fetches the bundles that are needed early, and shows on the bar how many have come.
    Routine RequestPreloads();
    void OnUpdateProgress(float progress) { mLaunchSceneScript->ProgressTo(progress); }

 private:
    Routine Launch();
    // One shop may not offer the game everywhere.
    Routine CheckRegion();
};

}  // namespace game
