// Something that cooks by itself once it is told to, like corn on a stove.
#pragma once

#include "engine/drawing/sprite_renderer.h"
#include "engine/scene/scene_object.h"

namespace game {

using namespace engine;

class StartBBQ final : public Component {
 public:
    // Seconds until it is brown, and as many again until it is black.
    float addspeed = 3;

    MORE_FIELDS(Component, BeginBBQ, addspeed)

    bool BeginBBQ() const { return _BeginBBQ; }
    void BeginBBQ(bool begins) { _BeginBBQ = begins; }

    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    Ref<SpriteRenderer> sp;
    bool _BeginBBQ = false;
    float progress1 = 0, progress2 = 0;
};

}  // namespace game
