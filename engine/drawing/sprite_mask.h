// A shape in which other things show, or don't: each renderer says how it takes masks.
#pragma once

#include "engine/base/listed.h"
#include "engine/drawing/sprite.h"
#include "engine/scene/component.h"

namespace engine {

class Painter;

class SpriteMask final : public Component {
 public:
    // It masks where the picture is at least this solid.
    Ref<Sprite> sprite;
    float cutoff = 0.5f;
    // Only what is on this object or below it feels the mask. Without one it reaches all that the camera
    // sees.
    Ref<SceneObject> reach;
    // A frame is felt by what is framed, and by nothing else.
    bool isFrame = false;

    FIELDS(sprite, cutoff, reach, isFrame)

    // Adds 1 to the masks where it lies, or takes it back. Only cameras call it.
    void Draw(Painter& painter, int change) const;

 private:
    Listed<SpriteMask> listed_{this};
};

}  // namespace engine
