// A bed: whoever is put on it goes to sleep under its quilt.
#pragma once

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustomActionBed final : public Component,
                              public IBed,
                              public ICustomActionAfterPlace,
                              public ICustomActionSleep {
 public:
    // Holds the pictures "Quilt" and "QuiltFold", which lies over a sleeper.
    Ref<SceneObject> QuiltRoot;
    // Are sleepers only seen inside, or outside, of the bed's masks?
    MaskMode maskInteraction = MaskMode::None;

    FIELDS(QuiltRoot, maskInteraction)

    // How many sleep here.
    int SleepCount() const;
    void CoverSleepers() override;

    // What sleeps somewhere else on it, like a cat at its foot, hears that, too.
    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)
    HEARS(StartCustomActionSleep)
};

}  // namespace game::Sandbox
