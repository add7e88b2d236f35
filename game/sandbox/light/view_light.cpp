#include "game/sandbox/light/view_light.h"

#include <algorithm>
#include <utility>

#include "engine/drawing/painter.h"
#include "engine/screen/screen.h"
#include "game/sandbox/light/light_2d_render_feature.h"

namespace game {

COMPONENT(ViewLight, "PAVEN.ViewLight");

void ViewLight::OnCreate() {
    sortingLayer("Light");
    material().Set("_BlendSrc", 0);
    material().Set("_BlendDst", 3);
}

void ViewLight::OnLateFrame() {
    Light2DRenderFeature* feature = Light2DRenderFeature::Instance();
    if (!feature || !Screen::isOpen()) return;
    global_ = feature->globalLightColor();
    // By day lamps change nothing. But the first light takes long to draw, and the first frame is not seen
    // yet.
    const bool isDay = std::min({global_.r, global_.g, global_.b}) >= 1;
    light_ = isDay && std::exchange(isPrepared_, true) ? nullptr : feature->AddRenderPasses(camera());
}

void ViewLight::Draw(Painter& painter) {
    if (light_) {
        painter.Quad(*light_, CornersOf(camera().view(), {}), {{0, 0}, {1, 1}}, Color());
    } else if (Color32(global_) != Color32(Color{1, 1, 1, global_.a})) {
        painter.Quad(CornersOf(painter.view(), {}), global_);
    }
}

}  // namespace game
