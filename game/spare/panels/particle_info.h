// An effect, and where it is to play.
#pragma once

#include "engine/scene/fields.h"
#include "engine/scene/template.h"

namespace game {

using namespace engine;

struct ParticleInfo {
    Ref<Template> prefab;
    Vec3 localPosition{0, 0, 0};
    Vec2 localScale{1, 1};
    int sortingLayerID = 0, sortingOrder = 0;

    FIELDS(prefab, localPosition, localScale, sortingLayerID, sortingOrder)
};

}  // namespace game
