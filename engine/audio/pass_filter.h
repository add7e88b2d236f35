// Takes away what is above or below a frequency, and may move while it sounds.
#pragma once

namespace engine {

enum class Pass { Low, High };

template <Pass pass>
class PassFilter {
 public:
    // In hertz; 0 is off.
    float wanted = 0;

    // Forgets what it has heard. From here on it is as it is set, without a change that could be heard.
    void Reset() { *this = PassFilter(wanted); }

    // Filters that many samples, of which those of both channels take turns. Switched on or off since the
    // last ones, it changes evenly over all of them.
    void Run(float* stereo, int count);

    PassFilter() = default;

 private:
    explicit PassFilter(float hertz) : wanted(hertz), hertz_(hertz) {}

    // What it was set to last.
    float hertz_ = 0;
    // What it remembers of each channel.
    float first_[2] = {}, second_[2] = {};
};

}  // namespace engine
