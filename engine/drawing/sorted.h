// Something with a place in the order in which cameras draw.
#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/component.h"

namespace engine {

// What is drawn later covers the earlier: first by sorting layer, then by order, then from far to near (by
// z), then as the objects stand in the tree.
class Sorted : public Component {
 public:
    const std::string& sortingLayer() const;
    void sortingLayer(const std::string& name);
    // Between -32768 and 32767; what lies beyond counts as the nearest of them.
    int order() const { return order_; }
    void order(int order);

    FIELDS(sortingLayer, order)

    // Layer, order and z in one number: the smaller one is drawn first.
    uint64_t sortingKey() const;

 private:
    int16_t order_ = 0;
    // Counted from "Default".
    int8_t layer_ = 0;
};

}  // namespace engine
