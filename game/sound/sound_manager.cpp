#include "game/sound/sound_manager.h"

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "game/sound/audio_manager.h"

namespace game {

void PVLibraryTarnSound::SoundManager::ExecuteEvent(std::string_view eventName, const SceneObject* parent) {
    if (parent) {
        Log("Sound: {} at {}", eventName, parent->path());
    } else {
        Log("Sound: {}", eventName);
    }
}

void SoundManager::PlaySound(std::string_view eventName, const SceneObject* parent, bool isLoadingSound) {
    if (eventName.empty()) return;
    if (isLoadingSound || AudioManager::instance()->sceneLoadedNCanPlaySound)
        PVLibraryTarnSound::SoundManager::ExecuteEvent(eventName, parent);
}

}  // namespace game
