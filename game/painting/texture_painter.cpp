#include "game/painting/texture_painter.h"

#include <cmath>
#include <utility>

#include <glm/trigonometric.hpp>

namespace game {

void TexturePainter::Take(const Pen& pen) {
    const bool recolored = pen.penColors != pen_.penColors;
    pen_ = pen;
    if (pen_.penColors.empty()) pen_.penColors = {Color()};
    pen_.brushScale = std::clamp(pen.brushScale, 0.1f, 5.0f);
    pen_.drawLerpDamp = std::clamp(pen.drawLerpDamp, 0.01f, 2.0f);
    if (!recolored) return;
    color_ = pen_.penColors.front();
    OnNewColors();
}

std::vector<Print> TexturePainter::ClickDraw(Vec2 point) {
    drawOutside_ = false;
    const bool inside = point.x >= 0 && point.x < canvasSize.x && point.y >= 0 && point.y < canvasSize.y;
    if (inside) Tap(point);
    return std::exchange(prints_, {});
}

std::vector<Print> TexturePainter::Drawing(Vec2 point, bool drawOutside) {
    drawOutside_ = drawOutside;
    if (previous_) Segment(*previous_, point);
    previous_ = point;
    return std::exchange(prints_, {});
}

void TexturePainter::Segment(Vec2 from, Vec2 to) {
    if (const Texture* brush = texture(0)) EachStep(*brush, from, to, [&](Vec2 at) { Stamp(at); });
}

void TexturePainter::Stamp(Vec2 point) {
    Texture* brush = texture(0);
    if (!brush) return;
    const Vec2 size = SizeOf(*brush);
    if (IsSeen(point, size)) Put(*brush, point, size, NextColor());
}

Texture* TexturePainter::texture(size_t index) const {
    return index < pen_.penTexs.size() ? pen_.penTexs[index].get() : nullptr;
}

bool TexturePainter::IsSeen(Vec2 middle, Vec2 size) const {
    const Vec2 min = middle - size / 2.0f, max = middle + size / 2.0f;
    return drawOutside_ || (max.x > 0 && max.y > 0 && min.x < canvasSize.x && min.y < canvasSize.y);
}

Print& TexturePainter::Put(Texture& picture, Vec2 middle, Vec2 size, Color color, float angle) {
    const float turn = glm::radians(angle), cosine = std::cos(turn), sine = std::sin(turn);
    const Affine place{{cosine, sine}, {-sine, cosine}, middle};
    return prints_.emplace_back(picture, CornersOf({size * -0.5f, size * 0.5f}, place), color,
                                staysInRegion_);
}

}  // namespace game
