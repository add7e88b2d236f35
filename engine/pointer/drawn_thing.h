// Tells where a thing is drawn: fingers take what they see, and not the nearest collider.
#pragma once

#include "engine/base/listed.h"
#include "engine/base/math.h"

namespace engine {

class Collider;

// Filled in by a component on the object with the colliders, or above it.
class DrawnThing {
 public:
    virtual ~DrawnThing() = default;

    enum class Kind {
        // Like furniture: before that, also the empty corners of others are taken.
        Background,
        // Like people: whoever means them hits them.
        Large,
        // Like a lipstick: a finger easily comes down beside it, and still takes it.
        Small,
    };
    virtual Kind kind() const = 0;
    // How far from a point of the world it is drawn: 0 when it is seen there, and infinity when it is so far
    // away that a finger there doesn't mean it.
    virtual float DistanceTo(Vec2 point) const = 0;
    // What feels the fingers that take it, also where it is drawn beside that. Null when nothing does.
    virtual const Collider* body() const = 0;

 private:
    Listed<DrawnThing> listed_{this};
};

}  // namespace engine
