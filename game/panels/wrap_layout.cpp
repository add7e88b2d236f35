/*
 * Breaks the active children into lines, fits the rectangle to them across the lines, and then
 * places each child. The first pass only measures and fills axes; the second needs the finished
 * thickness of each line to align the children in it. Rows and columns share the code, because
 * along and across are indices into Vec2.
 */
#include "game/panels/wrap_layout.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "engine/ui/ui_rect.h"

namespace game {

COMPONENT(WrapLayout, "WrapLayout");

namespace {

struct Axis {
    // Along the line and across it.
    float length = 0, thickness = 0;
    std::vector<UiRect*> children;
};

}  // namespace

// Places are counted rightwards and down from the top left corner. A line runs along one axis, and the lines
// follow each other across it.
void WrapLayout::RebuildLayout() {
    const bool inRows = constraint == Constraint::FixedWidth;
    const int along = inRows ? 0 : 1, across = 1 - along;
    const int anchor = static_cast<int>(childAlignment);
    // The names of TextAnchor stand in rows of three, so MiddleRight, which is 5, gives 5 % 3 = 2
    // and 5 / 3 = 1, and so (1, 0.5). Their order must stay.
    const Vec2 align = Vec2(anchor % 3, anchor / 3) * 0.5f;
    const Vec2 before(padding.left, padding.top), after(padding.right, padding.bottom);
    UiRect& own = UiRect::Of(object());
    const Vec2 room = own.size();
    Vec2 content = room - before - after;

    std::vector<Axis> axes(1);
    for (SceneObject* object : this->object().children()) {
        UiRect* child = object->Get<UiRect>();
        if (!child || !object->active() || std::ranges::find(ignoreList, child) != ignoreList.end()) continue;
        const Vec2 size = child->size();
        // With room for 100 and spacing 10, two children of 40 make 90, and a third would need
        // 140, so it begins a new line. The first child of a line is taken even if it is too long,
        // so no line is left empty before it.
        if (!axes.back().children.empty() &&
            axes.back().length + spacing[along] + size[along] > content[along])
            axes.emplace_back();
        Axis& axis = axes.back();
        axis.length += (axis.children.empty() ? 0 : spacing[along]) + size[along];
        axis.thickness = std::max(axis.thickness, size[across]);
        axis.children.push_back(child);
    }
    // Starting one gap below zero cancels the gap too many in the loop: lines of 20 and 30 with
    // spacing 10 give -10 + 30 + 40 = 60. Without children the one empty line gives 0.
    content[across] = -spacing[across];
    for (const Axis& axis : axes) content[across] += axis.thickness + spacing[across];

    Vec2 begin = before;
    if (align[along] == 0.5f) {
        begin[along] = (room[along] - content[along]) / 2 + before[along] - after[along];
    } else if (align[along] == 1) {
        begin[along] = room[along] - content[along] - after[along];
    }
    own.size(content + before + after);

    for (const Axis& axis : axes) {
        Vec2 corner = begin;
        // Shifts the line by its free space: 100 of room, a length of 60 and 0.5 make 20.
        corner[along] += (content[along] - axis.length) * align[along];
        for (UiRect* child : axis.children) {
            // The size is read before the anchors move and set again afterwards, so that the child
            // keeps it.
            const Vec2 size = child->size(), pivot = child->pivot();
            corner[across] = begin[across] + (axis.thickness - size[across]) * align[across];
            child->anchorMin({0, 1});
            child->anchorMax({0, 1});
            child->size(size);
            // Corners count downwards but positions upwards, hence the minus. A child of 40 by 20
            // with its pivot in the middle and its corner at (10, 5) gets (30, -15).
            child->position({corner.x + size.x * pivot.x, -(corner.y + size.y * (1 - pivot.y))});
            corner[along] += size[along] + spacing[along];
        }
        begin[across] += axis.thickness + spacing[across];
    }
}

}  // namespace game
