// A letter that floats and glows while it is open, with another page each time.
#pragma once

#include "engine/drawing/sprite_renderer.h"
#include "game/props/common/bob.h"
#include "game/sandbox/light/light_object.h"

namespace game::Sandbox {

class MagicLetterCustomAction final : public Bob {
 public:
    // Its glow.
    Ref<LightObject> light;
    // What shows the page.
    Ref<SpriteRenderer> OpenSR;

    // Called by its looks.
    void ChangeLetterSprite(bool isOpen);

    MORE_FIELDS(Bob, light, OpenSR, ChangeLetterSprite)

 private:
    void ShowNextPage();

    int letterPage_ = 0;
};

}  // namespace game::Sandbox
