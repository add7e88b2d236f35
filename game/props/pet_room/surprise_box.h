// A box with something in it that startles everybody who is near.
#pragma once

#include "engine/geometry/collider.h"

namespace game::Sandbox {

using namespace engine;

class SurpriseBox final : public Component {
 public:
    // Who is in there is near.
    Ref<Collider> effectCollider;

    FIELDS(effectCollider)

    void OnFirstFrame() override;

 private:
    Routine Surprise() const;

    RoutineHandle surprising_;
};

}  // namespace game::Sandbox
