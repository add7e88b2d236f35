#include "game/sound/audio_manager.h"

#include "game/foundation/kept.h"

namespace game {

COMPONENT(AudioManager, "AudioManager");

Ref<AudioManager> AudioManager::instance() { return FindOrKeep<AudioManager>("PVAudio"); }

}  // namespace game
