// A grill: food on it smokes, browns, and burns when nobody takes it off. It sizzles until all is burnt.
#pragma once

#include <vector>

#include "engine/drawing/particle_system.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game {

using namespace engine;

class CustomActionAfterPlaceBBQPlate final : public Component, public Sandbox::ICustomActionAfterPlace {
 public:
    // Smoke, and what shows that something has burnt.
    std::vector<Ref<ParticleSystem>> CookPars, OverCookPars;

    FIELDS(CookPars, OverCookPars)

    void PlayCookPar(bool stop, bool over) const;

    void OnFrame() override;

    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)

 private:
    bool sizzles_ = false;
};

}  // namespace game
