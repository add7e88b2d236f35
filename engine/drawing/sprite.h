// A part of a texture that can stand in a scene.
#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/texture.h"
#include "engine/storage/resources.h"

namespace engine {

struct DynFile;

class Sprite final : public Asset {
 public:
    // The whole texture, with its middle on the object's place.
    static Ref<Sprite> Create(Ref<Texture> texture);
    // A part of it, in pixels from the bottom left; without a width or height, all from there. What would lie
    // outside is cut off. The pivot is what lies on the object's place: 0 0 is its bottom left, 1 1 its top
    // right. 0 pixels per unit stand for the usual ones.
    static Ref<Sprite> Create(Ref<Texture> texture, Rect rect, Vec2 pivot = {0.5f, 0.5f},
                              int pixelsPerUnit = 0);
    // One of the parts of a packed picture, on the texture that was made of it.
    static Ref<Sprite> Create(Ref<Texture> texture, const DynFile& file, size_t part);

    // What its picture calls it; empty when it was made without one.
    std::string name;
    const Ref<Texture> texture;
    const Rect rect;
    Vec2 pivot{0.5f, 0.5f};
    // How much of each side keeps its size when the picture is stretched: left, bottom, right, top, in
    // pixels.
    Vec4 border{0, 0, 0, 0};
    // How many of its pixels make a world unit.
    float pixelsPerUnit = engine::pixelsPerUnit;
    // Clear edges are cut off before a picture is packed. It is drawn where the uncut one would be: that was
    // so large, and the middle of what is left lies so far from its middle, in pixels.
    Vec2 fullSize, trimOffset{0, 0};

    // Where it lies around the object's place, in world units.
    Rect place() const {
        const Vec2 middle = fullSize * (0.5f - pivot) + trimOffset, half = rect.size() * 0.5f;
        return {(middle - half) / pixelsPerUnit, (middle + half) / pixelsPerUnit};
    }
    // Is something seen of it there, around the object's place?
    bool IsSolid(Vec2 at) const {
        const Vec2 pixel = (at - place().min) * pixelsPerUnit, corner = rect.min;
        return pixel.x >= 0 && pixel.y >= 0 && pixel.x < rect.size().x && pixel.y < rect.size().y &&
               texture->IsSolid(static_cast<int>(corner.x + pixel.x), static_cast<int>(corner.y + pixel.y));
    }
    // Which part of the texture it is, when all of that is 0 0 to 1 1.
    Rect uv() const {
        const Vec2 pixel = 1.0f / texture->size();
        return {rect.min * pixel, rect.max * pixel};
    }

 private:
    friend const std::vector<std::vector<Vec2>>& OutlineOf(const Sprite& sprite);

    Sprite(Ref<Texture> itsTexture, Rect itsRect);

    // Once somebody has asked for it.
    mutable std::optional<std::vector<std::vector<Vec2>>> outline_;
};

}  // namespace engine
