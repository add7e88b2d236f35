#include "game/panels/library/safe_area_fitter.h"

#include <algorithm>

#include "engine/app/app.h"
#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "engine/screen/screen.h"

namespace game::PVLibraryTarnUGUI {

// Upright and lying, as parts of the screen.
static Rect SimulatedArea(SimDevice device, bool isUpright) {
    if (device == SimDevice::iPhoneX)
        return isUpright ? Rect{{0, 0.04187192f}, {1, 0.9458128f}}
                         : Rect{{0.05418719f, 0.056f}, {0.9458128f, 1}};
    return isUpright ? Rect{{0, 0.03794643f}, {1, 0.9508929f}}
                     : Rect{{0.04910714f, 0.05072464f}, {0.9508929f, 1}};
}

bool SafeAreaFitter::isSimulated() const { return Sim != SimDevice::None && App::options().developer; }

Rect SafeAreaFitter::SimulatedOr(Rect area) const {
    if (!isSimulated()) return area;
    const Vec2 screen = Screen::size();
    const Rect part = SimulatedArea(Sim, screen.y >= screen.x);
    return {part.min * screen, part.max * screen};
}

Rect SafeAreaFitter::SafePartOf(Rect area) const {
    if (isSimulated()) return SimulatedOr(area);
    constexpr float longScreen = 329.0f / 180, kept = 100;
    const Vec2 screen = Screen::size();
    const bool isUpright = screen.y >= screen.x;
    if (std::max(screen.x, screen.y) / std::min(screen.x, screen.y) <= longScreen) return area;
    const int along = isUpright ? 1 : 0;
    const float length = area.size()[along] - 2 * kept;
    area.min[along] = kept;
    area.max[along] = kept + length;
    return area;
}

Rect SafeAreaFitter::Conform(Rect safeArea) const {
    const Vec2 screen = Screen::size();
    const Rect used{{ConformX ? safeArea.min.x : 0, ConformY ? safeArea.min.y : 0},
                    {ConformX ? safeArea.max.x : screen.x, ConformY ? safeArea.max.y : screen.y}};
    Log("New safe area applied to {}: x={}, y={}, w={}, h={} on full extents w={}, h={}", object().name(),
        used.min.x, used.min.y, used.size().x, used.size().y, screen.x, screen.y);
    return used;
}

}  // namespace game::PVLibraryTarnUGUI
