/*
 * Loads the sound settings on first use and shares them; while none are found, each call tries
 * again.
 */
#include "game/sound/bank/sound_global_setting.h"

namespace game::PVLibraryTarnSound {

SETTINGS(SoundGlobalSetting);

Ref<SoundGlobalSetting> SoundGlobalSetting::Instance() {
    static Ref<SoundGlobalSetting> instance;
    if (!instance) instance = Resources::Load<SoundGlobalSetting>("SoundGlobalSetting");
    return instance;
}

}  // namespace game::PVLibraryTarnSound
