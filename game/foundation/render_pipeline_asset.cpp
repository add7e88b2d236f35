#include "game/foundation/render_pipeline_asset.h"

namespace game {

SETTINGS(RenderPipelineAsset);

}  // namespace game
