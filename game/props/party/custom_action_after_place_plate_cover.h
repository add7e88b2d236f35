// A plate with a cover: what lies under it can't be touched.
#pragma once

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game {

using namespace engine;

class CustomActionAfterPlacePlateCover final : public Component, public Sandbox::ICustomActionAfterPlace {
 public:
    // Where the cover goes, and where the food lies.
    Ref<Sandbox::SandboxSlot> ContainerCover, Container;

    FIELDS(ContainerCover, Container)

    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)
};

}  // namespace game
