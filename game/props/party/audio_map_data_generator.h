// Listens to the stage's music: how loud each part of it is, from low to high, and its wave. All that moves
// to the music goes by that.
#pragma once

#include <array>
#include <memory>

#include "engine/audio/track.h"
#include "engine/scene/component.h"

namespace game {

using namespace engine;

class AudioMapDataGenerator final : public Component {
 public:
    static constexpr int SAMPLECOUNT = 64;
    using Samples = std::array<float, SAMPLECOUNT>;

    // From 0 to 1.
    static inline Samples dBs{}, waves{};
    // Has anything been heard yet?
    static inline bool isReady = false;
    static inline std::shared_ptr<const Track> audioSource;

    float multiplyer = 40;

    FIELDS(multiplyer)

    float SpectrumToDB(float s) const;

    void OnFrame() override;
    void OnDestroy() override;

    // What is shown rises quickly, and falls slowly.
    static void Follow(float& shown, float heard, float rising, float falling);
};

}  // namespace game
