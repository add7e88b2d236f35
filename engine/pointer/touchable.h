// What a finger can touch though it has no collider: the elements of the interface.
#pragma once

#include "engine/base/listed.h"
#include "engine/base/math.h"

namespace engine {

class Camera;
class Component;

// Filled in by a component, which hands itself over: `class Graphic : public Renderer, public Touchable`,
// with `Graphic() : Touchable(this) {}`. Asked only while that component runs. What lies on top is found out
// like for anything else that is drawn.
class Touchable {
 public:
    explicit Touchable(const Component* itself) : component_(itself) {}
    virtual ~Touchable() = default;

    // The camera that draws it; null for what lies over all cameras.
    virtual const Camera* camera() const = 0;
    // Is it touched there? The point lies in the world of its camera; without one it counts in screen pixels.
    virtual bool TouchedAt(Vec2 point) const = 0;

    const Component& component() const { return *component_; }

 private:
    Listed<Touchable> listed_{this};
    const Component* const component_;
};

}  // namespace engine
