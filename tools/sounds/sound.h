// A sound that is being made, and how the ear takes it.
#pragma once

#include <cstddef>
#include <vector>

struct Sound {
    static constexpr int rate = 48'000;

    // Those of the channels take turns.
    std::vector<float> samples;
    size_t channels = 1;
    bool isLoop = false;

    size_t length() const { return samples.size() / channels; }
    double seconds() const { return static_cast<double>(length()) / rate; }
};

struct SoundFilter {
    double b0, b1, b2, a1, a2;

    static SoundFilter HighPass(double hertz);
};

double Decibels(double power);

// The power of each sample behind the filters, on the average of the channels.
std::vector<double> Power(const Sound& sound, const std::vector<SoundFilter>& filters);

// In LUFS, after ITU-R BS.1770: of the loudest fifth of a second, or of a loop's loudest three seconds,
// behind more filters if any.
double Loudness(const Sound& sound, std::vector<SoundFilter> filters = {});

// Of its strongest sample: 1 is full scale.
float Peak(const Sound& sound);

// The first moment that is stronger, in samples.
size_t FindStart(const Sound& sound, float strength);
