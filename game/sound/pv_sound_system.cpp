#include "game/sound/pv_sound_system.h"

#include "engine/audio/mixer.h"
#include "game/foundation/kept.h"

namespace game::PVLibraryTarnSound {

COMPONENT(PVSoundSystemScript, "PVSoundSystemScript");

PVSoundSystem& PVSoundSystem::Instance() {
    static PVSoundSystem instance;
    return instance;
}

void PVSoundSystem::MakeSureScript() { FindOrKeep<PVSoundSystemScript>("PV_Audio_2D"); }

void PVSoundSystem::OnUpdate() {
    // All that starts now starts on the same sample.
    const Mixer::Hold hold;
    plays_.OnUpdate();
}

}  // namespace game::PVLibraryTarnSound
