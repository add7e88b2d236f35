/*
 * Derives a canvas's scale from the screen, and refits the canvas when a setting changes.
 */
#include "engine/ui/canvas_scaler.h"

#include <cmath>

#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"

namespace engine {

COMPONENT(CanvasScaler, "Engine.CanvasScaler");

void CanvasScaler::referenceSize(Vec2 size) {
    referenceSize_ = size;
    Refit();
}

void CanvasScaler::match(float match) {
    match_ = match;
    Refit();
}

float CanvasScaler::ScaleOn(Vec2 screen) const {
    const Vec2 scale = screen / referenceSize_;
    // A screen of 3840 by 1080 against 1920 by 1080 gives 2 and 1; match 0.5 makes that about
    // 1.41.
    return std::pow(scale.x, 1 - match_) * std::pow(scale.y, match_);
}

void CanvasScaler::Refit() {
    if (auto* canvas = object().Get<Canvas>()) canvas->Fit();
}

}  // namespace engine
