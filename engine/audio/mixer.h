// Everything that sounds is mixed here, to the exact sample, for the audio device or for a script.
#pragma once

#include <filesystem>

namespace engine {

class Mixer {
 public:
    // Samples a second.
    static constexpr int rate = 48'000;

    // Plays on the machine's audio device from now on, if it has one.
    static void Open();
    // Called at the end of every run, before static objects go.
    static void Close();
    // Nothing sounds in the background, and the clock stands still.
    static void Pause(bool on);

    // Seconds mixed since the start. Everything that sounds is planned by this clock.
    static double Now();
    // Called at the start of each frame. While no device asks for sound, the clock follows the frames.
    static void BeginFrame(double frameSeconds);

    // While one of these lives, the clock stands still: all that is started now falls on the same sample.
    // The device waits for its end, so never load anything meanwhile, nor call SDL's audio functions.
    struct Hold {
        Hold();
        ~Hold();
        Hold(const Hold&) = delete;
        Hold& operator=(const Hold&) = delete;
    };

    // Writes what is heard in the next seconds, or until the end of the run, into a WAV file.
    static void Hear(const std::filesystem::path& file, double seconds);
};

}  // namespace engine
