/*
 * Plays a sound at each click on its slot, from a place that is looked up anew each time.
 */
#include "game/props/common/sounds/play_sound_on_click.h"

#include "game/sandbox/objects/sandbox_slot.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(PlaySoundOnClick, "PlaySoundOnClick");

void PlaySoundOnClick::OnFirstFrame() {
    Need<Sandbox::SandboxSlot>().onClick().Add(this, [this] { Play(); });
}

void PlaySoundOnClick::Play() const {
    const SceneObject* place = soundsTF.get();
    const SceneObject* const above = object().parent();
    // soundsTF comes first, then "Sounds" below the parent, then the parent itself.
    if (!place && above) place = above->FindChild("Sounds");
    SoundManager::PlaySound(soundEventNamePlayOnClick, place ? place : above);
}

}  // namespace game
