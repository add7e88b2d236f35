// Looks now and then how much memory the game takes, and says when it is too much for the device.
#pragma once

#include <functional>

#include "engine/scene/component.h"

namespace game {

using namespace engine;

class MemoryWatchDog final : public Component {
 public:
    static constexpr float Mb = 1048576;
    // It looks in every so many frames.
    static inline int sampleOffset = 10;
    // The part of the device's memory that the game may take.
    static inline float overLimit = 0.8f;
    // In megabytes: at the last look, when it was last too much, and all that the device has.
    static inline float curUsedMemory = 0, preOveredMemory = 0, systemMemory = 0;
    // Whoever can do something about it. Called again only when the memory has changed since.
    static inline std::function<void()> onLowMemory;

    static void CreateIfNotExist();
    // What a look does with what it sees.
    static void Check(float usedMegabytes, float deviceMegabytes);

    void OnFrame() override;
};

}  // namespace game
