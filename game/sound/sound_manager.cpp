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

engine::Routine SoundManager::PlayWhenLoaded(std::string eventName, engine::Ref<engine::SceneObject> parent) {
    co_await engine::Until([] { return AudioManager::instance()->sceneLoadedNCanPlaySound; });
    PlaySound(eventName, parent.get());
}

}  // namespace game
