// One thing that sounds: a clip, and when which part of it plays.
#pragma once

#include <array>
#include <memory>

#include "engine/audio/sound_clip.h"

namespace engine {

// Times are those of the mixer's clock, places are seconds of the clip. Without a clip it is silent, whatever
// is asked of it.
class Track {
 public:
    static constexpr double quickly = 0.005;

    Track();
    ~Track();
    Track(const Track&) = delete;
    Track& operator=(const Track&) = delete;

    // Takes another clip, or none. What sounded before fades out quickly.
    void clip(const SoundClip* clip);

    // Plays from that time on, and drops all that was planned. What has already passed is skipped.
    void Start(double when, double from = 0);
    // What plays, or waits to begin, ends at that time.
    void End(double when);
    // Goes on from another place at that time, without a gap if it still plays then.
    void Then(double when, double from);
    // Drops what Then has planned, if it has not begun.
    void CancelThen();
    // Ends it now; it fades out for so many seconds, without which one would hear a click.
    void Stop(double fade = quickly);
    // Where in the clip it is.
    double position() const;

    // 0 to 1; changes are smoothed over a block.
    void volume(float volume);
    // How fast the clip plays. At 0 and below it stands still, silently.
    void pitch(float pitch);
    // What is above or below that many hertz is taken away; 0 takes away nothing.
    void lowPass(float hertz);
    void highPass(float hertz);

    // How strong 64 bands are now, each 375 Hz wide, and the last 64 samples.
    std::array<float, 64> Spectrum() const;
    std::array<float, 64> Wave() const;

    struct State;

 private:
    std::unique_ptr<State> state_;
};

}  // namespace engine
