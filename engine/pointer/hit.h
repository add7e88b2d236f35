// Finds what lies under a finger.
#pragma once

#include "engine/base/math.h"
#include "engine/base/ref.h"

namespace engine {

class SceneObject;

struct Hit {
    // Null where there is nothing.
    Ref<SceneObject> object;
    // Is it an element of the interface, not something with a collider?
    bool onUi = false;
};

// The topmost thing at a point of the screen: first what lies over all cameras, then what each camera shows,
// the last one first. Within a camera, the interface and the colliders on its touch layers count together:
// the top sorting layer, then the nearest, then what was drawn last. It need not be visible.
Hit HitTest(Vec2 screen);

}  // namespace engine
