#include "game/sound/sound_manager.h"

#include "game/sound/audio_manager.h"
#include "game/sound/play/play_container_system.h"
#include "game/sound/sound_library.h"

namespace game {

void SoundManager::PlaySound(std::string_view eventName, const engine::SceneObject* parent,
                             bool isLoadingSound) {
    if (eventName.empty()) return;
    if (isLoadingSound || AudioManager::instance()->sceneLoadedNCanPlaySound)
        PVLibraryTarnSound::SoundManager::ExecuteEvent(eventName, parent);
}

}  // namespace game
