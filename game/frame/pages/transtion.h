// How views come and go: popup->Present(Transtion::UIPopupScaleIn);
#pragma once

#include "engine/base/ref.h"
#include "engine/motion/routine.h"

namespace engine {
class SceneObject;
}

namespace game {

using namespace engine;

// Each ends when the view is there, or gone.
class Transtion {
 public:
    using View = Ref<SceneObject>;

    static Routine Active(View view);
    static Routine Inactive(View view);

    // These move only what is named "View" right below it. A new one ends the one under way.
    static Routine UIPopupScaleIn(View view);
    static Routine UIPopupScaleOut(View view);
    static Routine UISidebarMoveIn(View view);
    static Routine UISidebarMoveOut(View view);

    static Routine UIFadeIn(View view);
    static Routine UIFadeOut(View view);
};

}  // namespace game
