#include "engine/audio/pass_filter.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/audio/mixer.h"

namespace engine {

// A state variable filter.
template <Pass pass>
void PassFilter<pass>::Run(float* stereo, int count) {
    if (wanted <= 0 && hertz_ <= 0) return;
    float part = hertz_ > 0 ? 1 : 0;
    const float step = ((wanted > 0 ? 1 : 0) - part) / static_cast<float>(count);
    const float cut = std::clamp(wanted > 0 ? wanted : hertz_, 10.f, Mixer::rate * 0.45f);
    const float g = std::tan(std::numbers::pi_v<float> * cut / Mixer::rate);
    const float k = std::numbers::sqrt2_v<float>;
    const float a1 = 1 / (1 + g * (g + k)), a2 = g * a1, a3 = g * a2;
    for (int i = 0; i < count; i++) {
        part += step;
        for (int channel = 0; channel < 2; channel++) {
            float &sample = stereo[i * 2 + channel], &s1 = first_[channel], &s2 = second_[channel];
            const float v3 = sample - s2;
            const float v1 = a1 * s1 + a2 * v3;
            const float v2 = s2 + a2 * s1 + a3 * v3;
            s1 = 2 * v1 - s1;
            s2 = 2 * v2 - s2;
            sample += part * ((pass == Pass::Low ? v2 : sample - k * v1 - v2) - sample);
        }
    }
    hertz_ = wanted;
}

template class PassFilter<Pass::Low>;
template class PassFilter<Pass::High>;

}  // namespace engine
