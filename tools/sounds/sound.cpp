#include "tools/sounds/sound.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace {

// What the ear makes of a sound at this rate.
constexpr SoundFilter head{1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241,
                           0.73248077421585};
constexpr SoundFilter ear{1, -2, 1, -1.99004745483398, 0.99007225036621};

}  // namespace

SoundFilter SoundFilter::HighPass(double hertz) {
    constexpr double root = std::numbers::sqrt2;
    const double k = std::tan(std::numbers::pi * hertz / Sound::rate), scale = 1 / (1 + root * k + k * k);
    return {scale, -2 * scale, scale, 2 * (k * k - 1) * scale, (1 - root * k + k * k) * scale};
}

double Decibels(double power) { return 10 * std::log10(std::max(power, 1e-12)); }

std::vector<double> Power(const Sound& sound, const std::vector<SoundFilter>& filters) {
    std::vector<double> power(sound.length());
    for (size_t channel = 0; channel < sound.channels; channel++) {
        std::vector<std::array<double, 2>> states(filters.size());
        for (size_t i = 0; i < power.size(); i++) {
            double value = sound.samples[i * sound.channels + channel];
            for (size_t f = 0; f < filters.size(); f++) {
                const SoundFilter& filter = filters[f];
                auto& [one, two] = states[f];
                const double out = filter.b0 * value + one;
                one = filter.b1 * value - filter.a1 * out + two;
                two = filter.b2 * value - filter.a2 * out;
                value = out;
            }
            power[i] += value * value / static_cast<double>(sound.channels);
        }
    }
    return power;
}

double Loudness(const Sound& sound, std::vector<SoundFilter> filters) {
    filters.insert(filters.end(), {head, ear});
    const std::vector<double> power = Power(sound, filters);
    const size_t window = sound.isLoop ? 3 * Sound::rate : Sound::rate / 5;
    double sum = 0, most = 0;
    for (size_t i = 0; i < power.size(); i++) {
        sum += power[i] - (i < window ? 0 : power[i - window]);
        most = std::max(most, sum);
    }
    constexpr double bothEars = 3.01, scale = -0.691;
    return Decibels(most / static_cast<double>(window)) + bothEars + scale;
}

float Peak(const Sound& sound) {
    float peak = 0;
    for (float sample : sound.samples) peak = std::max(peak, std::abs(sample));
    return peak;
}

size_t FindStart(const Sound& sound, float strength) {
    const auto first = std::find_if(sound.samples.begin(), sound.samples.end(),
                                    [&](float sample) { return std::abs(sample) > strength; });
    return static_cast<size_t>(first - sound.samples.begin()) / sound.channels;
}
