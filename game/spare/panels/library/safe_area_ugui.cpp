/*
 * Sets the anchors of its rectangle to the part of the screen that Conform leaves, and does so
 * again only when the safe part changes. An object without a rectangle is destroyed.
 */
#include "game/spare/panels/library/safe_area_ugui.h"

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "engine/screen/screen.h"

namespace game::PAVEN::MODULE {

COMPONENT(SafeAreaUGUI, "PAVEN.MODULE.SafeAreaUGUI");

void SafeAreaUGUI::OnCreate() {
    Panel = object().Get<UiRect>();
    if (!Panel) {
        LogError("{} has no rectangle that could keep to the safe area", object().path());
        return Destroy(&object());
    }
    Refresh();
}

void SafeAreaUGUI::Refresh() {
    const Vec2 screen = Screen::size();
    const Rect area = SafePartOf({{0, 0}, screen});
    if (!Panel || area == LastSafeArea) return;
    LastSafeArea = area;
    const Rect used = Conform(area);
    // Anchors are fractions: 100 of 2000 pixels become 0.05.
    Panel->anchorMin(used.min / screen);
    Panel->anchorMax(used.max / screen);
}

}  // namespace game::PAVEN::MODULE
