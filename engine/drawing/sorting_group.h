// Lets everything on its object and below be drawn as one thing: nothing else comes in between.
#pragma once

#include "engine/drawing/sorted.h"

namespace engine {

// Its layer, order and z tell where the whole group lies; those of its members count only among themselves.
// While it is off, they belong to the next group above.
class SortingGroup : public Sorted {
 public:
    // Are its members drawn as they stand in the tree, whatever their layers, orders and z?
    virtual bool inTreeOrder() const { return false; }
};

}  // namespace engine
