// Remembers whether a fountain's water runs.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

class SculptureState final : public Component {
 public:
    enum WaterState { Off, Open };

    WaterState state = Off;

    void ChangeState(bool isOpen) { state = isOpen ? Open : Off; }

    FIELDS(state, ChangeState)
};

ENUM_NAMES(SculptureState::WaterState, Off, Open)

}  // namespace game
