// Pins a thing in the world to a corner, an edge or the middle of the safe area.
#pragma once

#include "engine/drawing/camera.h"
#include "game/panels/library/safe_area_fitter.h"

namespace game::PVLibraryTarnUGUI {

enum class GameViewAnchorPos {
    Top_Left,
    Top_Right,
    Top,
    Left,
    Right,
    Bottom,
    Bottom_Left,
    Bottom_Right,
    Center
};
ENUM_NAMES(GameViewAnchorPos, Top_Left, Top_Right, Top, Left, Right, Bottom, Bottom_Left, Bottom_Right,
           Center)

class GameViewAnchor final : public SafeAreaFitter {
 public:
    // In whose view it stands; the main camera's when there is none.
    Ref<Camera> followCamera;
    GameViewAnchorPos anchorPostion = GameViewAnchorPos::Top_Left;

    MORE_FIELDS(SafeAreaFitter, followCamera, anchorPostion)

    // It moves only when something of this has changed.
    void OnFrame() override;

 private:
    Rect safeArea_;
    GameViewAnchorPos anchor_ = GameViewAnchorPos::Top_Left;
    Vec2 screen_{0, 0}, scale_{0, 0};
};

}  // namespace game::PVLibraryTarnUGUI
