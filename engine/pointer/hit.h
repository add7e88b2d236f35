// Finds what lies under a finger.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"

namespace engine {

class Collider;
class SceneObject;

struct Hit {
    // Null where there is nothing.
    Ref<SceneObject> object;
    // Is it an element of the interface, not something with a collider?
    bool onUi = false;
};

// The topmost thing at a point of the screen: first what lies over all cameras, then what each camera shows,
// the last one first. Within a camera, the interface and the colliders on its touch layers count together:
// the top sorting layer, then the nearest, then what was drawn last. It need not be visible; but of each
// DrawnThing, what is seen counts, also beside its collider, and where it is clear it gives way to who shows
// behind it.
Hit HitTest(Vec2 screen);

// Those whose objects are on these layers (a bit for each), the topmost first: FromTop(Colliders::At(point)).
std::vector<Collider*> FromTop(std::vector<Collider*> colliders, uint32_t layers = ~0u);

}  // namespace engine
