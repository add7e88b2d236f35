#include "engine/ui/layout.h"

#include <algorithm>
#include <numeric>
#include <ranges>
#include <vector>

#include "engine/scene/scene_object.h"
#include "engine/ui/ui_rect.h"

namespace engine {

COMPONENT(Layout, "Engine.Layout");

void Layout::PlaceAll() {
    // Inner ones were made later, and outer ones need to know how large they have become.
    for (Layout* layout : std::views::reverse(Listed<Layout>::all()))
        if (layout->running()) layout->Place();
}

void Layout::Place() {
    std::vector<UiRect*> elements;
    for (SceneObject* child : object().children())
        if (auto* rect = child->Get<UiRect>(); rect && child->active() && !rect->ignoresLayout)
            elements.push_back(rect);

    // Each column is as wide as its widest element, and each row as high as its highest.
    const size_t inRow = std::max<size_t>(columns > 0 ? columns : elements.size(), 1);
    std::vector<float> widths(std::min(inRow, elements.size())),
        heights((elements.size() + inRow - 1) / inRow);
    for (size_t i = 0; i < elements.size(); i++) {
        float &width = widths[i % inRow], &height = heights[i / inRow];
        width = std::max(width, elements[i]->width());
        height = std::max(height, elements[i]->height());
    }
    const auto lengthOf = [](const std::vector<float>& parts, float gap) {
        return parts.empty() ? 0 : std::accumulate(parts.begin(), parts.end(), gap * (parts.size() - 1));
    };
    const Vec2 size{lengthOf(widths, spacing.x), lengthOf(heights, spacing.y)};
    const Vec2 bottomLeft{padding.x, padding.y}, topRight{padding.z, padding.w};

    UiRect& own = UiRect::Of(object());
    const Vec2 needed = size + bottomLeft + topRight;
    own.size({fitsWidth ? needed.x : own.width(), fitsHeight ? needed.y : own.height()});

    const Vec2 start = own.rect().min + bottomLeft + (own.size() - needed) * alignment;
    Vec2 cell{start.x, start.y + size.y};
    for (size_t i = 0; i < elements.size(); i++) {
        const size_t column = i % inRow, row = i / inRow;
        if (column == 0) cell = {start.x, cell.y - heights[row]};
        UiRect& element = *elements[i];
        const Vec2 room = Vec2(widths[column], heights[row]) - element.size();
        const Vec2 place = cell + room * alignment + element.size() * element.pivot();
        if (Vec2(element.object().localPosition()) != place) element.object().localPosition(place);
        cell.x += widths[column] + spacing.x;
        if (column == inRow - 1) cell.y -= spacing.y;
    }
}

}  // namespace engine
