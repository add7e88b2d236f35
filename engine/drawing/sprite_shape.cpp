#include "engine/drawing/sprite_shape.h"

#include <algorithm>
#include <vector>

#include <glm/common.hpp>

#include "engine/drawing/painter.h"
#include "engine/drawing/sprite.h"

namespace engine {

namespace {

// From a beginning to an end.
struct Range {
    float from, to;

    float length() const { return to - from; }
};

// Along one axis: which pixels of the uncut picture go where in the area.
struct Piece {
    Range pixels, place;
};

// What is left of a piece when one of its ranges is cut down; the other follows.
void Cut(std::vector<Piece>& pieces, Range Piece::*range, Range kept) {
    for (Piece& piece : pieces) {
        const Range old = piece.*range;
        const float from = std::clamp((kept.from - old.from) / old.length(), 0.0f, 1.0f);
        const float to = std::clamp((kept.to - old.from) / old.length(), 0.0f, 1.0f);
        for (Range* each : {&piece.pixels, &piece.place})
            *each = {glm::mix(each->from, each->to, from), glm::mix(each->from, each->to, to)};
    }
    std::erase_if(pieces, [](const Piece& piece) { return !(piece.place.length() > 0); });
}

// `border` is how many pixels keep their size at the beginning and at the end.
std::vector<Piece> Divide(SpriteMode mode, float pixels, float length, float pixelSize, Vec2 border) {
    std::vector<Piece> pieces;
    if (!(length > 0 && pixels > 0)) return pieces;
    if (mode == SpriteMode::Tiled) {
        const float tile = pixels * pixelSize;
        for (float at = 0; at < length; at += tile) pieces.push_back({{0, pixels}, {at, at + tile}});
        Cut(pieces, &Piece::place, {0, length});
    } else if (mode == SpriteMode::Sliced) {
        // Where there is no room for the borders, they shrink.
        const float size = std::min(pixelSize, length / std::max(border.x + border.y, 1.0f));
        const Range middle{border.x * size, length - border.y * size};
        pieces = {{{0, border.x}, {0, middle.from}},
                  {{border.x, pixels - border.y}, middle},
                  {{pixels - border.y, pixels}, {middle.to, length}}};
        std::erase_if(pieces, [](const Piece& piece) { return !(piece.pixels.length() > 0); });
    } else {
        pieces = {{{0, pixels}, {0, length}}};
    }
    return pieces;
}

}  // namespace

void SpriteShape::Draw(Painter& painter, const Sprite& sprite, const Affine& placement, Color color) const {
    if (!sprite.texture) return;
    const Vec2 size = area.size(), full = sprite.fullSize;
    const Vec4 border = sprite.border;
    std::vector<Piece> columns = Divide(mode, full.x, size.x, pixelSize, {border.x, border.z});
    std::vector<Piece> rows = Divide(mode, full.y, size.y, pixelSize, {border.y, border.w});
    if (mode == SpriteMode::Filled) {
        const Vec2 shown = size * std::clamp(fillAmount, 0.0f, 1.0f);
        if (fillFrom == FillFrom::Left) Cut(columns, &Piece::place, {0, shown.x});
        if (fillFrom == FillFrom::Right) Cut(columns, &Piece::place, {size.x - shown.x, size.x});
        if (fillFrom == FillFrom::Bottom) Cut(rows, &Piece::place, {0, shown.y});
        if (fillFrom == FillFrom::Top) Cut(rows, &Piece::place, {size.y - shown.y, size.y});
    }

    // The texture has only what was left of the picture when its clear edges were cut off.
    const Vec2 begin = (full - sprite.rect.size()) * 0.5f + sprite.trimOffset,
               end = begin + sprite.rect.size();
    Cut(columns, &Piece::pixels, {begin.x, end.x});
    Cut(rows, &Piece::pixels, {begin.y, end.y});
    const Vec2 toTexture = sprite.rect.min - begin, textureSize = sprite.texture->size();
    for (const Piece& row : rows) {
        for (const Piece& column : columns) {
            const Rect place{area.min + Vec2(column.place.from, row.place.from),
                             area.min + Vec2(column.place.to, row.place.to)};
            const Rect pixels{Vec2(column.pixels.from, row.pixels.from) + toTexture,
                              Vec2(column.pixels.to, row.pixels.to) + toTexture};
            painter.Quad(*sprite.texture, CornersOf(place, placement),
                         {pixels.min / textureSize, pixels.max / textureSize}, color);
        }
    }
}

}  // namespace engine
