/*
 * Decides whether a voice may sound now. A countdown falls with every frame, and a voice that is
 * not from the list has to wait until it has run out, then sets it back to maxVOCount. Voices from
 * the list pass by the countdown and leave it as it is. The sound of the piano is chosen here too.
 */
#include "game/sound/audio_manager.h"

#include "engine/base/clock.h"
#include "game/foundation/kept.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(AudioManager, "AudioManager");

Ref<AudioManager> AudioManager::instance() { return FindOrKeep<AudioManager>("PVAudio"); }

void AudioManager::OnFrame() { coolDownCountVO_ -= static_cast<float>(Clock::Delta()); }

void AudioManager::CheckPianoSound() {
    // The piano is there only while one has been set. Index 0 gives the second knock, any other
    // the first.
    if (pianoPlaySkeletonAnim)
        pianoPlaySkeletonAnim->soundEventName(P006BGMIndex != 0 ? "P006PetRoom_Knock_Piano_01"
                                                                : "P006PetRoom_Knock_Piano_02");
}

void AudioManager::PlayVO(IVoice& generator, const SceneObject* soundTF, bool playVOFromList) {
    const std::string voice = generator.RoleAudio();
    if (voice.empty()) return;
    const Ref<AudioManager> manager = instance();
    if (playVOFromList) {
        // Asking uses up the flag, so it comes after the check for silence: who has nothing to say
        // keeps it.
        if (generator.TakeIsFromList()) SoundManager::PlaySound(voice, soundTF);
    } else if (manager && manager->coolDownCountVO_ <= 0) {
        SoundManager::PlaySound(voice, soundTF);
        manager->coolDownCountVO_ = manager->maxVOCount;
    }
}

}  // namespace game
