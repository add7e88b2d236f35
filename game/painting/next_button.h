// The button that finishes a dress. It pops up with the first stroke, and sparkles so that it is found.
#pragma once

#include "game/frame/buttons/button_base.h"

namespace game {

// Its `target`, which wobbles under a finger, is a child: it grows and shrinks as a whole.
class NextButton final : public ButtonBase {
 public:
    void Show();
    void Hide();

 private:
    // The sparks, while there are some.
    Ref<SceneObject> particle;
};

}  // namespace game
