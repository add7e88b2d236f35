// A small white world whose light is drawn with the game's own shaders.
#pragma once

#include <cstdlib>

#include "engine/scene/template.h"
#include "game/sandbox/light/light_2d_render_feature.h"
#include "game/sandbox/light/view_light.h"
#include "tests/engine/drawing/small_screen.h"

class LitScreen : public SmallScreen {
 protected:
    LitScreen() {
        engine::Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        game::RenderPipelineAsset::Install(
            engine::Resources::Load<game::RenderPipelineAsset>("RenderPipelineAsset"));
        camera->background = {1, 1, 1, 1};
        camera->object().Add<game::ViewLight>();
    }
    ~LitScreen() override { light().Dispose(); }

    static game::Light2DRenderFeature& light() { return *game::Light2DRenderFeature::Instance(); }
};
