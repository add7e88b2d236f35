// Opens the list of characters and pets. It is hidden while that is open, and its child "Open" also while the
// faces are.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

class NpcListButton final : public Component {
 public:
    void OnCreate() override;

 private:
    void Press();

    // What a finger touches.
    Ref<SceneObject> open_;
};

}  // namespace game
