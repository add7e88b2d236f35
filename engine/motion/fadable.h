// What can be made to fade, however it is drawn.
#pragma once

namespace engine {

// Filled in by components that draw something.
class Fadable {
 public:
    virtual ~Fadable() = default;

    // 0 can't be seen, 1 is solid.
    virtual float alpha() const = 0;
    virtual void alpha(float alpha) = 0;
};

}  // namespace engine
