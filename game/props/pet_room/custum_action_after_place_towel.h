// A hook: towels and sponges hang down from it.
#pragma once

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// Things hang in its slot "HangContainer".
class CustumActionAfterPlaceTowel final : public Component, public ICustomActionAfterPlace {
 public:
    void OnFirstFrame() override;
    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)
};

}  // namespace game::Sandbox
