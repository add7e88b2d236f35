#include "game/props/garden/custom_action_music_box.h"

#include "game/frame/pages/function.h"

namespace game::Sandbox {

COMPONENT(CustomActionMusicBox, "P004.CustomActionMusicBox");

void CustomActionMusicBox::Play(std::string_view effect) {
    StopParticle();
    _lastParticleObject =
        Function::PlayParticleOnSandObject(effect, object().NeedBelow("ParticlePoint"), 100, 0, false);
}

void CustomActionMusicBox::StopParticle() { Destroy(_lastParticleObject); }

}  // namespace game::Sandbox
