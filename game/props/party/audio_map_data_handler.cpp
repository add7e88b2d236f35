/*
 * Every sampleOffset frames, eases its own copies of the shared levels towards them and hands both
 * to the material of the bars.
 */
#include "game/props/party/audio_map_data_handler.h"

#include "engine/base/clock.h"

namespace game {

COMPONENT(AudioMapDataHandler, "AudioMapDataHandler");

void AudioMapDataHandler::OnFrame() {
    using Music = AudioMapDataGenerator;
    if (!BeginPlay || Clock::Frame() % sampleOffset != 0 || !Music::isReady) return;
    for (int i = 0; i < Music::SAMPLECOUNT; i++) {
        // By default a step goes half of the way up, but only a fiftieth of the way down.
        Music::Follow(preDBs[i], Music::dBs[i], bigLerpValue, smallLerpValue);
        Music::Follow(preWaves[i], Music::waves[i], bigLerpValue, smallLerpValue);
    }
    Material& bars = meshRenderer->material();
    bars.Set("_Spectrum", std::vector(preDBs.begin(), preDBs.end()));
    bars.Set("_Waves", std::vector(preWaves.begin(), preWaves.end()));
}

}  // namespace game
