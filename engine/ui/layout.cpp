/*
 * Places the active children of an object in rows, and can make the object as large as they need.
 * Each layout gathers its children, arranges them, may resize its own rectangle, and only then
 * moves them.
 */
#include "engine/ui/layout.h"

#include <algorithm>
#include <ranges>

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
    std::vector<Vec2> sizes;
    for (SceneObject* child : object().children()) {
        auto* element = child->Get<UiRect>();
        if (!element || element->ignoresLayout || !child->active()) continue;
        elements.push_back(element);
        sizes.push_back(element->size());
    }

    UiRect& own = UiRect::Of(object());
    const auto arrange = [&] {
        // Arrange needs at least 1 in a line, even when there are no children.
        return Arrange(sizes, columns > 0 ? columns : std::max<int>(sizes.size(), 1), Lines::Rows,
                       own.size());
    };
    Arrangement places = arrange();
    if (fitsWidth || fitsHeight) {
        own.size({fitsWidth ? places.size.x : own.width(), fitsHeight ? places.size.y : own.height()});
        // The first pass aligned the rows within the old size, so the corners no longer hold.
        places = arrange();
    }
    // Arrange aligns only along each row, so the block as a whole is moved down here: 60 high in
    // 100 with alignment 0.5, it drops by 20.
    const Vec2 above{0, (own.height() - places.size.y) * (1 - alignment.y)};
    for (size_t i = 0; i < elements.size(); i++) Put(*elements[i], own, places.corners[i] + above);
}

}  // namespace engine
