#include "game/panels/library/round_corner_raw_image.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

#include "engine/drawing/painter.h"
#include "engine/scene/scene_object.h"
#include "game/foundation/texture_extensions.h"

namespace game {

COMPONENT(RoundCornerRawImage, "RoundCornerRawImage");

Rect RoundCornerRawImage::area() const {
    const Rect all = rect().rect();
    if (!keepsShape || !texture) return all;
    const Rect fitted = PAVEN::Extensions::BestFit(*texture, all.size().x, all.size().y);
    return {all.min + fitted.min, all.min + fitted.max};
}

void RoundCornerRawImage::Paint(Painter& painter, Color shown) {
    const Rect area = this->area();
    const Vec2 size = area.max - area.min, larger = stretch();
    if (size.x <= 0 || size.y <= 0) return;
    const float radius = std::clamp(Radius, 0.0f, std::min(size.x, size.y) / 2);
    const int count = std::clamp(TriangleNum, MinTriangleNum, MaxTriangleNum);

    std::vector<Vertex> vertices;
    const auto add = [&](Vec2 point) {
        vertices.push_back({object().ToWorld(point * larger), (point - area.min) / size, shown});
    };
    add((area.min + area.max) / 2.0f);
    // Counter-clockwise from the top right, each with the way from it to its own middle.
    const Vec2 corners[] = {area.max, {area.min.x, area.max.y}, area.min, {area.max.x, area.min.y}};
    const Vec2 inwards[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
    for (int corner = 0; corner < 4; corner++) {
        const float round = radius * std::clamp(Corners[corner], 0.0f, 1.0f);
        const Vec2 middle = corners[corner] + round * inwards[corner];
        for (int step = 0; step <= count; step++) {
            const float turn = (corner + static_cast<float>(step) / count) * std::numbers::pi_v<float> / 2;
            add(middle + round * Vec2(std::cos(turn), std::sin(turn)));
        }
    }

    std::vector<uint16_t> triangles;
    const auto last = static_cast<uint16_t>(vertices.size() - 1);
    for (uint16_t at = 1; at <= last; at++)
        triangles.insert(triangles.end(), {0, at, static_cast<uint16_t>(at == last ? 1 : at + 1)});
    painter.Triangles(texture.get(), vertices, triangles);
}

}  // namespace game
