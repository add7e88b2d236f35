// What a game that runs inside an app hears of it.
#pragma once

#include "engine/base/event.h"
#include "game/foundation/singletons.h"

namespace game::Shell {

// Nothing tells these in a game that stands by itself.
class GameManager final : public MonoSingleton<GameManager> {
 public:
    Event<float, float, float> OnAssetBundleDownloadUpdate, OnAssetBundleDownloadUpdateMain;
    Event<> OnStartGameCallback;
    bool isStartedNative = false;

    void StartNative() {}
};

// Marks the object that starts such a game.
class TarnGameLauncher final : public Component {};

}  // namespace game::Shell
