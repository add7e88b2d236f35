// The ways that a value can take from its start to its end. Each is a function of the start value and the
// part of the way that is done. Only tweens use them.
#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/random.h"

namespace engine {

// Between two values, and exactly on the second one at the end.
template <class T>
T Mix(const T& from, const T& to, float part) {
    return part == 1 ? to : from + (to - from) * part;
}

inline int Mix(int from, int to, float part) {
    return from + static_cast<int>(std::lround((static_cast<double>(to) - from) * part));
}

template <class T>
auto To(T to) {
    return [to](const T& start, float part) { return Mix(start, to, part); };
}

inline auto Hops(Vec3 to, float height, int hops) {
    return [=](Vec3 start, float part) {
        const float inHop = part * hops - std::floor(part * hops);
        return Mix(start, to, part) + Vec3(0, height * 4 * inHop * (1 - inHop), 0);
    };
}

// A Catmull-Rom spline, which bends at its ends as it does beside them.
inline auto Through(std::vector<Vec2> points) {
    return [points = std::move(points)](Vec3 start, float part) {
        const int last = static_cast<int>(points.size());
        auto point = [&](int i) { return i == 0 ? Vec2(start) : points[static_cast<size_t>(i - 1)]; };
        auto beyond = [&](int end, int inwards) {
            const Vec2 a = point(end), b = point(end + inwards);
            return last == 1 ? 2.0f * a - b : 3.0f * (a - b) + point(end + 2 * inwards);
        };
        if (last == 0) return start;
        if (part == 1) return Vec3(point(last), start.z);

        const int i = std::clamp(static_cast<int>(part * last), 0, last - 1);
        const float t = part * last - i;
        const Vec2 a = i > 0 ? point(i - 1) : beyond(0, 1);
        const Vec2 b = point(i), c = point(i + 1);
        const Vec2 d = i + 1 < last ? point(i + 2) : beyond(last, -1);
        const Vec2 bend = 2.0f * a - 5.0f * b + 4.0f * c - d, twist = 3.0f * (b - c) + d - a;
        return Vec3(b + 0.5f * t * (c - a + t * (bend + t * twist)), start.z);
    };
}

// Swings out to one side and back to the middle, then to the other side.
struct Swings {
    int count;

    Swings(float seconds, float vibrations)
        : count(std::max(1, static_cast<int>(vibrations * seconds) - 1)) {}

    // Which swing it is then.
    int Index(float part) const { return std::min(static_cast<int>(part * count), count - 1); }
    // How far it is out, from -1 to 1.
    float Out(float part) const {
        const int index = Index(part);
        const float out = std::sin((part * count - index) * std::numbers::pi_v<float>);
        return index % 2 == 0 ? out : -out;
    }
};

template <class T>
auto Punch(T by, float seconds, float vibrations, float elasticity) {
    return [=, swings = Swings(seconds, vibrations)](const T& start, float part) {
        if (part == 1) return start;
        const float out = swings.Out(part);
        const float left = 1 - static_cast<float>(swings.Index(part)) / swings.count;
        return start + by * (out * left * (out < 0 ? elasticity : 1));
    };
}

template <class T>
auto Shake(T by, float seconds, float vibrations, float randomness) {
    return [=, swings = Swings(seconds, vibrations), last = -1, strayed = by](const T& start,
                                                                              float part) mutable {
        if (part == 1) return start;
        if (const int index = swings.Index(part); index != last) {
            last = index;
            for (int i = 0; i < T::length(); i++)
                strayed[i] = by[i] * std::cos(Random::Float(0, randomness) * std::numbers::pi_v<float> / 180);
        }
        return start + strayed * (swings.Out(part) * (1 - part));
    };
}

}  // namespace engine
