// Whoever is put down on its collider sleeps there, if nobody does already.
#pragma once

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace game::Characters {

using namespace engine;

class Bed final : public Component {
 public:
    // A Playmate, who may sleep here from the beginning; null when the bed is free.
    Ref<SceneObject> sleeper;
    // Where the face lies, seen from here.
    Vec2 pillow{0, 0};

    FIELDS(sleeper, pillow)

    void OnFirstFrame() override;
};

}  // namespace game::Characters
