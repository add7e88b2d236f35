// The kite over the first page: it sways in the wind, and a finger can fly it.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/ref.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace welcome {

using namespace engine;

class Kite final : public Component {
 public:
    // The bows of its tail, from the top down.
    std::vector<Ref<SceneObject>> tail;
    // Goes from the hand that holds the kite up to it.
    Ref<SceneObject> line;

    FIELDS(tail, line)

    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    void FeelFingers();
    void Fly();
    void StretchLine();
    void TrailTail();

    // Where the wind holds it.
    Vec2 rest_{0, 0};
    float restAngle_ = 0;
    // The finger that flies it, where it took hold, and where it pulls the kite to.
    std::optional<int> finger_;
    Vec2 grip_{0, 0}, pull_{0, 0};
    // Where each bow of the tail ends, and the next begins.
    std::vector<Vec2> bowEnds_;
};

}  // namespace welcome
