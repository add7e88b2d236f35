// The base of all that cameras draw.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/math.h"
#include "engine/motion/fadable.h"
#include "engine/scene/component.h"

namespace engine {

class Painter;

class Renderer : public Component, public Fadable {
 public:
    // Multiplies the colours of what it draws.
    Color color;

    // What is drawn later covers the earlier: first by sorting layer, then by order, then from far to near
    // (by z), then as the objects stand in the tree.
    const std::string& sortingLayer() const;
    void sortingLayer(const std::string& name);
    // Between -32768 and 32767; what lies beyond counts as the nearest of them.
    int order() const { return order_; }
    void order(int order);

    FIELDS(color, sortingLayer, order)

    // The upright rectangle that it covers in the world; empty when there is nothing to draw.
    virtual Rect worldBounds() const = 0;

    // Greater than that of everything that was drawn before it; 0 when it never was.
    uint64_t drawnAt() const { return drawnAt_; }

    float alpha() const override { return color.a; }
    void alpha(float alpha) override { color.a = alpha; }

 protected:
    // Hands what it looks like to the painter. How it is drawn (order, masks, material) is settled around the
    // call.
    virtual void Draw(Painter& painter) = 0;

 private:
    friend class Camera;

    int16_t order_ = 0;
    // Counted from "Default".
    int8_t layer_ = 0;
    uint64_t drawnAt_ = 0;
};

}  // namespace engine
