/*
 * Works out where elements stand in rows or columns, and moves each to its place. Arrange only
 * counts, rightwards and down from the top left corner; Put turns such a corner into a position in
 * a parent whose y grows upwards. Indexing vectors by along and across lets the same steps serve
 * both directions.
 */
#include "engine/ui/arranger.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "engine/ui/ui_rect.h"

namespace engine {

Arranger::Arrangement Arranger::Arrange(const std::vector<Vec2>& sizes, int inLine, Lines lines,
                                        Vec2 room) const {
    const int along = lines == Lines::Rows ? 0 : 1, across = 1 - along,
              count = static_cast<int>(sizes.size());
    // Corners count downwards, so the vertical alignment is turned round: 1, the top, becomes 0
    // and shifts nothing.
    const Vec2 before{padding.x, padding.w}, after{padding.z, padding.y}, lean{alignment.x, 1 - alignment.y};
    Arrangement result{std::vector<Vec2>(sizes.size()), before};
    float longest = 0;
    // inLine must be above 0, or first would never move on.
    for (int first = 0; first < count; first += inLine) {
        const int end = std::min(first + inLine, count);
        float length = spacing[along] * static_cast<float>(end - first - 1), thickness = 0;
        for (int i = first; i < end; i++) {
            length += sizes[i][along];
            thickness = std::max(thickness, sizes[i][across]);
        }
        longest = std::max(longest, length);

        if (first > 0) result.size[across] += spacing[across];
        // With room for 100, padding of 10 on both sides, a line of 50 and lean 0.5, it starts at
        // 10 + 30 * 0.5 = 25.
        float at = before[along] + (room[along] - before[along] - after[along] - length) * lean[along];
        for (int i = first; i < end; i++) {
            result.corners[i][along] = at;
            result.corners[i][across] = result.size[across] + (thickness - sizes[i][across]) * lean[across];
            at += sizes[i][along] + spacing[along];
        }
        result.size[across] += thickness;
    }
    result.size[along] += longest;
    result.size += after;
    return result;
}

void Arranger::Put(UiRect& element, const UiRect& parent, Vec2 corner) {
    const Rect area = parent.rect(), own = element.rect();
    const Vec2 place{area.min.x + corner.x - own.min.x, area.max.y - corner.y - own.max.y};
    if (Vec2(element.object().localPosition()) != place) element.object().localPosition(place);
}

}  // namespace engine
