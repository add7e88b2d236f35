// The spoon takes up the colour of the pot's water in which it stands, and colours one person with it. White
// water gives back one's own colour.
#pragma once

#include "engine/drawing/sprite_renderer.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

using namespace engine;

class CustumActionSpoon final : public Component, public ICustomActionContact {
 public:
    // What is in it, which is seen only then.
    Ref<SpriteRenderer> liquidSR;
    Ref<SceneObject> soundsTF;

    FIELDS(liquidSR, soundsTF)

    void TakeUp(Color water) const;

    HEARS(EnterCustomActionContact)
};

}  // namespace game::Sandbox
