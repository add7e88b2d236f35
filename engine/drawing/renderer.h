// The base of all that cameras draw.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/corners.h"
#include "engine/drawing/material.h"
#include "engine/drawing/sorted.h"
#include "engine/drawing/stencil.h"
#include "engine/motion/fadable.h"

namespace engine {

class Painter;

ENUM_NAMES(MaskMode, None, Inside, Outside)

class Renderer : public Sorted, public Fadable {
 public:
    // Multiplies the colours of what it draws.
    Color color;

    MaskMode mask = MaskMode::None;
    // Does it end where a frame does, whatever other masks do to it?
    bool isFramed = false;

    // One for each part that it draws; most have a single part. Others may use the same ones. What has none
    // is drawn plainly.
    std::vector<Ref<Material>> materials;
    // A part's own material: a copy, made when it is first asked for, that nobody else uses.
    Material& material(int part = 0);

    // Values that go before those of its materials, in place of all that were given before. A part that has
    // some of its own takes none of the others.
    void properties(PropertyBlock block) { properties(allParts, std::move(block)); }
    void properties(int part, PropertyBlock block);

    MORE_FIELDS(Sorted, color, mask, materials)

    // The upright rectangle that it covers in the world; empty when there is nothing to draw.
    virtual Rect worldBounds() const = 0;

    // Its place in the order of all that was ever drawn: what lies on top has the highest number. 0 before it
    // was first drawn.
    uint64_t drawnAt() const { return drawnAt_; }
    // Draws it now. Only cameras call it.
    void Show(Painter& painter);

    float alpha() const override { return color.a; }
    void alpha(float alpha) override { color.a = alpha; }

 protected:
    // Hands what it looks like to the painter, which is ready for its first part.
    virtual void Draw(Painter& painter) = 0;
    // Makes the painter ready for a part.
    void BeginPart(Painter& painter, int part) const;

 private:
    static constexpr int allParts = -1;

    uint64_t drawnAt_ = 0;
    // Those for all parts, and then each part's.
    std::vector<PropertyBlock> properties_;
};

}  // namespace engine
