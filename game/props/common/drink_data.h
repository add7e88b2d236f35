// What flows out of a bottle, a tap or a tube.
#pragma once

#include "engine/drawing/sprite_renderer.h"
#include "engine/scene/scene_object.h"

namespace game {

using namespace engine;

class DrinkData final : public Component {
 public:
    Color currentcolor, sufacecolor;
    // What can be seen of it, how full that is, and how broad and how pale its surface.
    Ref<SpriteRenderer> liquid;
    float MaxProgress = 1, UpSize = 0, TopSaturate = 0.4f;

    FIELDS(currentcolor, sufacecolor, liquid, MaxProgress, UpSize, TopSaturate)

    void OnFirstFrame() override;
    void OnFrame() override;

    // Keeps the surface of a liquid level while what holds it is tilted.
    static void KeepLevel(Material& liquid, const SceneObject& holder);
};

}  // namespace game
