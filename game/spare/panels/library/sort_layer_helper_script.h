// Gives all that is drawn on an object and below it one place in the drawing order.
#pragma once

#include <string>
#include <vector>

#include "engine/drawing/renderer.h"

namespace game::PAVEN::MODULE {

using namespace engine;

class SortLayerHelperScript final : public Component {
 public:
    // Does it do so by itself at the start?
    bool autoSet = false;

    // Setting it also looks for what is drawn there by now.
    const std::string& LayerName() const { return layerName; }
    void LayerName(std::string name);
    int LayerValue() const { return layerValue; }
    void LayerValue(int value);

    FIELDS(autoSet, layerName, layerValue)

    void OnCreate() override;
    void OnFirstFrame() override { OnCreate(); }

 private:
    void Collect();
    void Apply() const;

    std::vector<Ref<Renderer>> renderers;
    std::string layerName = "Default";
    int layerValue = 0;
};

}  // namespace game::PAVEN::MODULE
