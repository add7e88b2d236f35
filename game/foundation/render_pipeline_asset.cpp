/*
 * Swaps the installed pipeline, then has its features make themselves ready in list order; null
 * just leaves none installed.
 */
#include "game/foundation/render_pipeline_asset.h"

#include <utility>

namespace game {

SETTINGS(RenderPipelineAsset);

void RenderPipelineAsset::Install(Ref<RenderPipelineAsset> pipeline) {
    installed_ = std::move(pipeline);
    if (!installed_) return;
    for (const Ref<RenderFeature>& feature : installed_->features)
        if (feature) feature->Create();
}

}  // namespace game
