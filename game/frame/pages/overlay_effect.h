// Covers the whole screen with a colour, or uncovers it:
//
//     co_await OverlayEffect::instance()->Fade(1, 1, 1, 1, 0.35f);
#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
}

namespace game {

using namespace engine;

// Lies above everything, and fingers don't feel it.
class OverlayEffect final : public Component {
 public:
    static Ref<OverlayEffect> instance();

    // From the colour that it has now, in real seconds. A new fade ends the one under way.
    RoutineHandle Fade(float r, float g, float b, float a, float duration);
    RoutineHandle Fade(Color from, Color to, float duration);

    Image& panelImage() const { return *panelImage_; }

    void OnCreate() override;

 private:
    Routine FadePanel(Color from, Color to, float duration);

    Ref<Image> panelImage_;
    RoutineHandle fadeCoroutine;
};

}  // namespace game
