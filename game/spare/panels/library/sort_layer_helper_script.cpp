/*
 * Gathers the renderers of an object and what is below it, then writes one layer and order to
 * them. With autoSet this happens at creation and again in the first frame, which catches what was
 * added between.
 */
#include "game/spare/panels/library/sort_layer_helper_script.h"

#include "engine/scene/scene_object.h"

namespace game::PAVEN::MODULE {

COMPONENT(SortLayerHelperScript, "PAVEN.MODULE.SortLayerHelperScript");

void SortLayerHelperScript::OnCreate() {
    if (!autoSet) return;
    Collect();
    Apply();
}

void SortLayerHelperScript::LayerName(std::string name) {
    layerName = std::move(name);
    Collect();
    Apply();
}

void SortLayerHelperScript::LayerValue(int value) {
    layerValue = value;
    // Reaches only what was collected last; LayerName collects anew.
    Apply();
}

void SortLayerHelperScript::Collect() {
    const auto found = object().GetAllBelow<Renderer>(Search::InactiveToo);
    renderers.assign(found.begin(), found.end());
}

void SortLayerHelperScript::Apply() const {
    for (const Ref<Renderer>& each : renderers) {
        if (!each) continue;
        each->sortingLayer(layerName);
        each->order(layerValue);
    }
}

}  // namespace game::PAVEN::MODULE
