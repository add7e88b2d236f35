// Shows the music as bars and a wave, while it is switched on.
#pragma once

#include "engine/drawing/renderer.h"
#include "game/props/party/audio_map_data_generator.h"

namespace game {

class AudioMapDataHandler final : public Component {
 public:
    Ref<Renderer> meshRenderer;
    float bigLerpValue = 0.5f, smallLerpValue = 0.02f;
    // It changes every so many frames.
    int sampleOffset = 10;
    bool BeginPlay = false;

    FIELDS(meshRenderer, bigLerpValue, smallLerpValue, sampleOffset, BeginPlay)

    void OnFrame() override;

 private:
    AudioMapDataGenerator::Samples preDBs{}, preWaves{};
};

}  // namespace game
