// The light that lies over a whole page.
#pragma once

#include "engine/base/math.h"

namespace game {

class Light2DRenderFeature {
 public:
    // Null while there is no such light.
    static Light2DRenderFeature* Instance() { return nullptr; }

    engine::Color globalLightColor() const { return color_; }
    void globalLightColor(engine::Color color) { color_ = color; }

 private:
    engine::Color color_{0.7f, 0.7f, 0.7f, 1};
};

}  // namespace game
