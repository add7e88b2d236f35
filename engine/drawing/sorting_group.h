// Lets everything on its object and below be drawn as one thing: nothing else comes in between.
#pragma once

#include "engine/drawing/sorted.h"

namespace engine {

class Camera;

// Its layer, order and z tell where the whole group lies; those of its members count only among themselves.
// While it is off, they belong to the next group above.
class SortingGroup : public Sorted {
 public:
    // Does this camera draw it? Null asks whether it lies over all that cameras draw: the pixels of the
    // screen are its world then.
    virtual bool ShownBy(const Camera* camera) const { return camera != nullptr; }
};

}  // namespace engine
