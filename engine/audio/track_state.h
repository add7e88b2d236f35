// What the mixer works on. Only touched while the mixer is held.
#pragma once

#include <array>
#include <cstdint>
#include <limits>
#include <memory>
#include <vector>

#include "engine/audio/pass_filter.h"
#include "engine/audio/recording.h"
#include "engine/audio/track.h"

namespace engine {

struct Track::State {
    static constexpr int64_t never = std::numeric_limits<int64_t>::max();

    // A stretch of a clip, in samples of the clock and of the clip.
    struct Turn {
        int64_t start = never;
        int64_t from = 0;
        int64_t end = never;
    };

    // Those of all tracks, and copies of what was cut off and still fades out.
    static std::vector<State*>& all();
    static std::vector<State>& tails();

    std::shared_ptr<Recording> recording;
    Turn now, next;
    // Has the present turn begun, and where in the clip is it?
    bool isPlaying = false;
    double place = 0;
    float volume = 1, pitch = 1;
    PassFilter<Pass::Low> low;
    PassFilter<Pass::High> high;
    // The samples that the left ear heard last.
    std::array<float, 128> heard{};

    // Adds what sounds in this block, which begins at that time of the clock.
    void Mix(int64_t time, float* out, int count);
    // Lets what sounds fade out among the tails.
    void CutOff(double fade = quickly);
    // Adds the next part of such a quick end.
    void Fade(float* out, int count);
    bool hasFaded() const { return left_ == 0 || !isPlaying; }

 private:
    float wantedGain() const { return pitch > 0 ? volume : 0; }
    void TakeTurns(int64_t moment);
    void Read(float* to, int count, float gainStep);
    void Finish(float* block, float* out, int count);

    // The volume that the last sample had.
    float gain_ = 0;
    // Samples that are left of a tail.
    int left_ = 0;
};

}  // namespace engine
