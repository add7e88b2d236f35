// Finds colliders by where they are. Disabled, inactive, flat and destroyed ones are never found; what was
// moved or switched on a moment ago counts at once. Answers come in the order in which the colliders were
// made, whatever is seen on top.
#pragma once

#include <vector>

#include "engine/geometry/collider.h"

namespace engine {

class Colliders {
 public:
    // Those that contain the point.
    static std::vector<Collider*> At(Vec2 point);
    // Those that touch an upright rectangle, or lie in it.
    static std::vector<Collider*> Overlapping(const Rect& box);
    // All others that touch this one; none when it can't be hit itself.
    static std::vector<Collider*> Overlapping(const Collider& collider);
    // Those that a level line at this height touches.
    static std::vector<Collider*> OnLine(float y, float fromX, float toX);

    struct Hit {
        Collider* collider;
        // Where a thing that falls from the start meets it, and how far below that is. One that contains the
        // start is met there.
        Vec2 point;
        float distance;
    };
    // All that lie straight below a point.
    static std::vector<Hit> Below(Vec2 start);

 private:
    // Shows those that can be hit.
    template <class Visit>
    static void ForEach(const Visit& visit);
    static std::vector<Collider*> Overlapping(const Outline& outline, const Collider* except);
};

}  // namespace engine
