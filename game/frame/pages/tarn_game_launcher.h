// The first thing that lives when the game starts. It prepares what everything else counts on, and makes the
// object that launches the game: a GameLaunch.
#pragma once

#include "engine/scene/component.h"
#include "game/foundation/render_pipeline_asset.h"

namespace game {

class TarnGameLauncher final : public Component {
 public:
    Ref<RenderPipelineAsset> androidAsset;
    // Outlives the first scene, if there is any.
    Ref<SceneObject> facebook;

    FIELDS(androidAsset, facebook)

    void OnCreate() override;
    void OnFirstFrame() override;

 private:
    void LimitResolution() const;
    // Hidden commands that switch the log on a player's device.
    static void CreateLogCommands();
};

}  // namespace game
