// A pot or a vase that is glad to get a flower.
#pragma once

#include "engine/scene/scene_object.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game {

using namespace engine;

class CustomActionAfterPlaceFlower final : public Component, public Sandbox::ICustomActionAfterPlace {
 public:
    enum ContainerType { None, Pot, Vase };

    ContainerType type = None;
    // Where its effect plays, and how far in front.
    Ref<SceneObject> parPos;
    int sortingLayer = 50;

    FIELDS(type, parPos, sortingLayer)

    HEARS(StartCustomActionAfterPlace)
};

ENUM_NAMES(CustomActionAfterPlaceFlower::ContainerType, None, Pot, Vase)

}  // namespace game
