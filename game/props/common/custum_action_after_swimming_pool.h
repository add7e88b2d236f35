// A pool that rocks whoever swims in it. Its water shows the weather, and sounds like the fountain in it.
#pragma once

#include "game/props/common/bobbing.h"
#include "game/props/common/sculpture_state.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

// Its slot "PartilcesSwitcher" has an effect for each weather, after an empty one; some pools have none.
class CustumActionAfterSwimmingPool final : public Component, public ICustomActionAfterSwimming {
 public:
    Ref<SculptureState> sculpture1State;

    int state() const { return sculpture1State->state; }
    // Starts or ends the sound of the running water.
    void PlaySoundByState();

    FIELDS(sculpture1State, PlaySoundByState)

    void OnCreate() override;
    void OnFrame() override { bobbing_.Step(Need<SandboxObject>(), false); }
    HEARS(StartCustomActionAfterSwimming)
    HEARS(EndCustomActionAfterSwimming)

 private:
    void OnWeatherChanged(int weather) const;

    Bobbing bobbing_;
};

}  // namespace game::Sandbox
