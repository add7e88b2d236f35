/*
 * Plays one of two note effects at particleTF and clears them away again. Starting one tune
 * doesn't remove the notes of the other; only StopParticleOfBgm does.
 */
#include "game/props/magic_room/p007_music_box.h"

#include "game/frame/pages/function.h"

namespace game::Sandbox {

COMPONENT(P007MusicBox, "P007MusicBox");

static void PlayNotes(std::string_view path, SceneObject& place) {
    constexpr int inFront = 999;
    Function::PlayParticleOnSandObject(path, place, inFront, 0, false);
}

void P007MusicBox::PlayParticleOfBgm01() {
    PlayNotes("Particles/Prefabs/P007Magic/P007_MusicBox001.prefab", *particleTF);
}

void P007MusicBox::PlayParticleOfBgm02() {
    PlayNotes("Particles/Prefabs/P007Magic/P007_MusicBox002.prefab", *particleTF);
}

void P007MusicBox::StopParticleOfBgm() {
    // Takes everything below particleTF, so nothing that has to last may be put there.
    for (SceneObject* notes : particleTF->children()) Destroy(notes);
}

}  // namespace game::Sandbox
