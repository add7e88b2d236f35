#include <cstdlib>

#include <gtest/gtest.h>

// Tests draw and play without a screen or a loudspeaker, and find the project by these names.
int main(int argc, char** argv) {
    const bool keepCallers = false;
    setenv("SDL_VIDEODRIVER", "offscreen", keepCallers);
    setenv("SDL_AUDIODRIVER", "dummy", keepCallers);
    setenv("KITE_SOURCE_DIR", SOURCE_DIR, keepCallers);
    setenv("KITE_PACKAGE_DIR", BUILD_DIR "/package", keepCallers);
    setenv("KITE_PROGRAM", BUILD_DIR "/kite-tale", keepCallers);

    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
