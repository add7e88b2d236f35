// A child in bed, that sleeps until a finger takes it.
#pragma once

#include "engine/base/ref.h"
#include "engine/pointer/handlers.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace game::Bedroom {

using namespace engine;

// Until then, the component that lets it stand on the ground is switched off.
class Sleeper final : public Component, public HandlesDown {
 public:
    // Lie over the open ones.
    Ref<SceneObject> closedEyes;

    FIELDS(closedEyes)

    void OnPointerDown(PointerEvent& event) override;
};

}  // namespace game::Bedroom
