// Keeps a rectangle of the interface within the safe area.
#pragma once

#include "engine/ui/ui_rect.h"
#include "game/panels/library/safe_area_fitter.h"

namespace game::PAVEN::MODULE {

using namespace engine;

// Only how long the screen is counts, not what the device says.
class SafeAreaUGUI final : public PVLibraryTarnUGUI::SafeAreaFitter {
 public:
    void OnCreate() override;
    void OnFrame() override { Refresh(); }

 private:
    void Refresh();

    Ref<UiRect> Panel;
    Rect LastSafeArea;
};

}  // namespace game::PAVEN::MODULE
