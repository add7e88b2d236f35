// What a finger can touch though it has no collider: the elements of the interface.
#pragma once

#include <vector>

#include "engine/base/math.h"

namespace engine {

class Camera;
class Component;

// Filled in by a component, which hands itself over: `class Graphic : public Renderer, public Touchable`,
// with `Graphic() : Touchable(*this) {}`. Asked only while that component runs. What lies on top is found out
// like for anything else that is drawn.
class Touchable {
 public:
    explicit Touchable(Component& itself);
    virtual ~Touchable();
    Touchable(const Touchable&) = delete;
    Touchable& operator=(const Touchable&) = delete;

    // The camera that draws it; null for what lies over all cameras.
    virtual const Camera* camera() const = 0;
    // Is it touched there? The point lies in the world of its camera; without one it counts in screen pixels.
    virtual bool TouchedAt(Vec2 point) const = 0;

    const Component& component() const { return component_; }

    // In the order in which they were made.
    static const std::vector<const Touchable*>& all();

 private:
    const Component& component_;
};

}  // namespace engine
