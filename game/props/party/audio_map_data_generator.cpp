/*
 * Each frame, while a track is set, turns its spectrum and wave into levels in static arrays,
 * which the bars and the stage read once isReady is set. The track may give at most SAMPLECOUNT
 * values for each.
 */
#include "game/props/party/audio_map_data_generator.h"

#include <algorithm>
#include <cmath>

namespace game {

COMPONENT(AudioMapDataGenerator, "AudioMapDataGenerator");

float AudioMapDataGenerator::SpectrumToDB(float s) const {
    constexpr float range = 144;
    if (s <= 0) return 0;
    // With the default multiplyer, 1 gives 1, and 0.001 gives (144 - 120) / 144, about 0.17.
    return std::clamp((range - std::abs(std::log10(s) * multiplyer)) / range, 0.f, 1.f);
}

void AudioMapDataGenerator::OnFrame() {
    if (!audioSource) return;
    std::ranges::transform(audioSource->Spectrum(), dBs.begin(),
                           [this](float band) { return SpectrumToDB(band); });
    std::ranges::transform(audioSource->Wave(), waves.begin(),
                           [](float sample) { return sample * 0.5f + 0.5f; });
    // The last band is not measured but taken from its neighbour: 0.5 there gives 0.4 here.
    dBs[SAMPLECOUNT - 1] = dBs[SAMPLECOUNT - 2] * 0.8f;
    isReady = true;
}

void AudioMapDataGenerator::OnDestroy() {
    isReady = false;
    audioSource = nullptr;
}

void AudioMapDataGenerator::Follow(float& shown, float heard, float rising, float falling) {
    shown += (heard - shown) * std::clamp(heard > shown ? rising : falling, 0.f, 1.f);
}

}  // namespace game
