// Lets the mirror beside the piano change how it sounds.
#pragma once

#include "engine/scene/component.h"
#include "game/sound/audio_manager.h"

namespace game {

using namespace engine;

class PianoCustomAudio final : public Component, public IPianoSound {
 public:
    void soundEventName(std::string_view name) override;
    void OnFirstFrame() override { AudioManager::instance()->pianoPlaySkeletonAnim = this; }
};

}  // namespace game
