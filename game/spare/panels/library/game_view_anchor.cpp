/*
 * Places its object at one of nine points of the safe area, seen through a camera. Each frame
 * compares area, anchor, screen and scale with those of the last placing and stops early when all
 * are the same.
 */
#include "game/spare/panels/library/game_view_anchor.h"

#include <array>

#include <glm/geometric.hpp>

#include "engine/scene/scene_object.h"
#include "engine/screen/screen.h"

namespace game::PVLibraryTarnUGUI {

COMPONENT(GameViewAnchor, "PVLibraryTarnUGUI.GameViewAnchor");

// Which part of the area is left of it, and which below it. Throws std::out_of_range for what is no place.
static Vec2 PartAt(GameViewAnchorPos anchor) {
    // In the order of GameViewAnchorPos, with y going up: Top_Right is 1, so it takes {1, 1},
    // which is min plus the whole size.
    static constexpr std::array<Vec2, 9> parts = {
        {{0, 1}, {1, 1}, {0.5f, 1}, {0, 0.5f}, {1, 0.5f}, {0.5f, 0}, {0, 0}, {1, 0}, {0.5f, 0.5f}}};
    return parts.at(static_cast<size_t>(anchor));
}

void GameViewAnchor::OnFrame() {
    constexpr float sameScale = 1e-5f;
    const Camera* camera = followCamera ? followCamera.get() : Camera::Main();
    const Rect area = SafePartOf(Screen::safeArea());
    const Vec2 screen = Screen::size(), scale = object().worldScale();
    // Without a camera nothing is remembered, so it is placed as soon as there is one.
    if (!camera || (area == safeArea_ && anchorPostion == anchor_ && screen == screen_ &&
                    glm::distance(scale, scale_) < sameScale))
        return;
    safeArea_ = area;
    anchor_ = anchorPostion;
    screen_ = screen;
    scale_ = scale;

    const Rect used = Conform(area);
    object().worldPosition(camera->ToWorld(used.min + used.size() * PartAt(anchorPostion)));
    // Comes after the world position, which may leave a local z other than 0.
    object().localPosition(Vec3(Vec2(object().localPosition()), 0));
}

}  // namespace game::PVLibraryTarnUGUI
