// A toilet for pets: who is put on it uses it.
#pragma once

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustomActionAfterPlacePetToilet final : public Component, public ICustomActionAfterPlace {
 public:
    // What is left behind lies between these, and no lower than that.
    Ref<SceneObject> shitTsLeft, shitTsRight, shitTsDown;

    FIELDS(shitTsLeft, shitTsRight, shitTsDown)

    // A place for it below a pet, in the world.
    Vec2 GetRandomShitPos(Vec2 objPos) const;

    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)
};

}  // namespace game::Sandbox
