#include "engine/drawing/sprite_outline.h"

#include <utility>

#include "engine/drawing/sprite.h"
#include "engine/geometry/simplify.h"

namespace engine {

namespace {

// Walks along the edges of a sprite's solid pixels, which stay on its left.
class Tracer {
 public:
    explicit Tracer(const Sprite& sprite)
        : texture_(*sprite.texture),
          corner_(sprite.rect.min),
          size_(glm::ivec2(sprite.rect.max) - corner_),
          passed_((size_.x + 1) * (size_.y + 1)) {}

    std::vector<std::vector<Vec2>> Trace() {
        std::vector<std::vector<Vec2>> paths;
        // Every path goes to the right somewhere, with a solid pixel above it and none below.
        for (int y = 0; y < size_.y; y++)
            for (int x = 0; x < size_.x; x++)
                if (Solid({x, y}) && !Solid({x, y - 1}) && !Passed({x, y})) paths.push_back(Walk({x, y}));
        return paths;
    }

 private:
    bool Solid(glm::ivec2 pixel) const {
        return pixel.x >= 0 && pixel.y >= 0 && pixel.x < size_.x && pixel.y < size_.y &&
               texture_.IsSolid(corner_.x + pixel.x, corner_.y + pixel.y);
    }

    // Has a path gone to the right from this corner?
    std::vector<bool>::reference Passed(glm::ivec2 corner) {
        return passed_[corner.y * (size_.x + 1) + corner.x];
    }

    // From a pixel's bottom left corner around all that hangs together with it, and back. It turns to the
    // left where it can, so pixels that only meet at their corners belong to different paths.
    std::vector<Vec2> Walk(const glm::ivec2 start) {
        const glm::ivec2 right(1, 0);
        glm::ivec2 at = start, way = right;
        std::vector<Vec2> path{start};
        do {
            if (way == right) Passed(at) = true;
            path.emplace_back(at += way);
            const glm::ivec2 left(-way.y, way.x);
            if (!Solid(at + (way + left - 1) / 2)) {
                way = left;
            } else if (Solid(at + (way - left - 1) / 2)) {
                way = -left;
            }
        } while (at != start || way != right);
        return path;
    }

    const Texture& texture_;
    const glm::ivec2 corner_, size_;
    std::vector<bool> passed_;
};

std::vector<std::vector<Vec2>> Trace(const Sprite& sprite) {
    // In pixels: the steps of a slanted edge lie within it.
    constexpr float tolerance = 1.5f;
    std::vector<std::vector<Vec2>> paths;
    for (const std::vector<Vec2>& edges : Tracer(sprite).Trace()) {
        std::vector<Vec2> path = Simplify(edges, tolerance);
        path.pop_back();
        if (path.size() < 3) continue;  // a speck
        for (Vec2& point : path) point = sprite.place().min + point / sprite.pixelsPerUnit;
        paths.push_back(std::move(path));
    }
    return paths;
}

}  // namespace

const std::vector<std::vector<Vec2>>& OutlineOf(const Sprite& sprite) {
    if (!sprite.outline_) sprite.outline_ = Trace(sprite);
    return *sprite.outline_;
}

}  // namespace engine
