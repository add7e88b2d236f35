// The kite over the first page: it sways in the wind, and a finger can fly it.
#pragma once

#include <vector>

#include "engine/pointer/handlers.h"

namespace game::Welcome {

using namespace engine;

class Kite final : public Component, public HandlesDown {
 public:
    // The bows of its tail, from the top down.
    std::vector<Ref<SceneObject>> tail;
    // Goes from the hand that holds the kite up to it.
    Ref<SceneObject> line;

    FIELDS(tail, line)

    void OnFirstFrame() override;
    void OnFrame() override;
    void OnPointerDown(PointerEvent& event) override;

 private:
    bool held() const { return finger_ && !finger_->released; }
    void Fly();
    void StretchLine();
    void TrailTail();

    // Where the wind holds it.
    Vec2 rest_{0, 0};
    float restAngle_ = 0;
    // The finger that flew it last, and how far from there the kite's own place was.
    Ref<PointerEvent> finger_;
    Vec2 grip_{0, 0};
    // Where each bow of the tail ends, and the next begins.
    std::vector<Vec2> bowEnds_;
};

}  // namespace game::Welcome
