// Moves a list slowly to its end and back while nobody touches it, so that a child sees that there is more.
#pragma once

#include "engine/scene/component.h"

namespace game::Sandbox {

using namespace engine;

// Sits beside the scroll view.
class AutoScroll final : public Component {
 public:
    enum class ScrollDir { BottomToTop = 1, TopToBottom, LeftToRight, RightToLeft };

    ScrollDir autoScrollDir = ScrollDir::LeftToRight;
    // Units in each frame.
    float step = 0.01f;
    // After so many seconds without a finger.
    float checkCD = 5;
    // Does it begin by itself?
    bool defaultAutoCheck = true;

    FIELDS(autoScrollDir, step, checkCD, defaultAutoCheck)

    // Begins to wait, or stops.
    void SetAutoScrollEnable(bool enable);

    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    void Scroll();

    bool startCheck_ = false, doAutoScroll_ = false;
    float checkTime_ = 0;
};
ENUM_NAMES(AutoScroll::ScrollDir, BottomToTop, TopToBottom, LeftToRight, RightToLeft)

}  // namespace game::Sandbox
