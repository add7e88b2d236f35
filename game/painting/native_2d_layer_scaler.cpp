#include "game/painting/native_2d_layer_scaler.h"

namespace game {

COMPONENT(Native2DLayerScaler, "Native2DLayerScaler");

void Native2DLayerScaler::OnFirstFrame() {
    constexpr float pixelsPerUnit = 100;
    if (referenceCanvas) object().localScale(referenceCanvas->localScale() * pixelsPerUnit);
}

}  // namespace game
