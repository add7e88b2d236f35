#include "game/painting/next_button.h"

#include "engine/drawing/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/frame/pages/function.h"

namespace game {

COMPONENT(NextButton, "NextButton");

void NextButton::Show() {
    KillTweens(object());
    ScaleTo(object(), {1, 1}, 0.2f).Ease(Ease::OutBack).OnComplete([this] {
        ScaleTo(object(), {1.1f, 1.1f}, 1).Ease(Ease::Linear).Loop(Endless, BackAndForth);
        particle = Function::PlayParticleOnSandObject("Particles/p008_Doodling/nexthint.prefab", object());
    });
}

void NextButton::Hide() {
    KillTweens(object());
    Destroy(particle);
    ScaleTo(object(), {0, 0}, 0.2f).Ease(Ease::InBack);
}

}  // namespace game
