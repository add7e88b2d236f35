#include "engine/animation/timeline.h"

#include <array>
#include <cstring>

#include "engine/base/fail.h"
#include "engine/scene/field_types.h"

namespace engine {

float KeyTime(const Value& key, size_t members, float before) {
    if (key.asList().size() < members || !key.asList()[0].isNumber())
        Fail("a key is a list of a time and what it is then");
    const auto time = static_cast<float>(key.asList()[0].asNumber());
    if (time < 0 || time <= before) Fail("the key at {} comes after the one at {}", time, before);
    return time;
}

Color KeyColor(const Value& value) {
    const std::string& text = value.asText();
    const bool fits = (text.size() == 7 || text.size() == 9) && text[0] == '#' &&
                      text.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string::npos;
    if (!fits) Fail("a colour is written like \"#ff8800\"");
    Color color;
    FieldReader reader("a key");
    FieldTypeOf<Color>().Read(&color, value, reader);
    return color;
}

namespace {

enum class Way { Smooth, Linear, Step };

// One number of a key.
struct Point {
    float time, value;
    Way way;
};

Way ReadWay(const std::string& name) {
    if (name == "linear") return Way::Linear;
    if (name == "step") return Way::Step;
    Fail("\"{}\" is neither \"linear\" nor \"step\"", name);
}

// How steeply it rises from a point to the next.
float Rise(const Point& from, const Point& to) {
    return from.way == Way::Step ? 0 : (to.value - from.value) / (to.time - from.time);
}

// How steeply it goes through a point between two others. Where it turns it is flat, and nowhere so steep
// that it would swing beyond the points.
float Through(float timeBefore, float before, float timeAfter, float after) {
    if (before * after <= 0) return 0;
    const float weightBefore = timeBefore + 2 * timeAfter, weightAfter = 2 * timeBefore + timeAfter;
    return (weightBefore + weightAfter) / (weightBefore / before + weightAfter / after);
}

std::vector<float> Slopes(const std::vector<Point>& points, float loop) {
    std::vector<float> slopes(points.size(), 0);
    const size_t last = points.size() - 1;
    for (size_t i = 1; i < last; i++) {
        const Point &before = points[i - 1], &at = points[i], &after = points[i + 1];
        slopes[i] = Through(at.time - before.time, Rise(before, at), after.time - at.time, Rise(at, after));
    }
    const bool seamless =
        last > 0 && points[0].time == 0 && points[last].time == loop && points[0].value == points[last].value;
    if (seamless) {
        const Point &before = points[last - 1], &after = points[1];
        slopes[0] = slopes[last] =
            Through(loop - before.time, Rise(before, points[last]), after.time, Rise(points[0], after));
    }
    return slopes;
}

// The curve from each point to the next: slope, bend and twist.
std::vector<std::array<float, 3>> Curves(const std::vector<Point>& points, float loop) {
    std::vector<std::array<float, 3>> curves(points.size(), {0, 0, 0});
    const std::vector<float> slopes = Slopes(points, loop);
    for (size_t i = 0; i + 1 < points.size(); i++) {
        const float time = points[i + 1].time - points[i].time, rise = Rise(points[i], points[i + 1]);
        const float out = slopes[i], in = slopes[i + 1];
        if (points[i].way == Way::Smooth) {
            curves[i] = {out, (3 * rise - 2 * out - in) / time, (out + in - 2 * rise) / (time * time)};
        } else {
            curves[i] = {rise, 0, 0};
        }
    }
    return curves;
}

}  // namespace

template <class V>
Timeline<V>::Timeline(const Value& list, float loop) {
    constexpr size_t count = sizeof(Number) / sizeof(float);
    constexpr size_t members = 1 + (std::is_same_v<V, Color> ? 1 : count);
    std::array<std::vector<Point>, count> points;
    steps_ = !list.asList().empty();
    for (const Value& key : list.asList()) {
        keys_.push_back({KeyTime(key, members, empty() ? -1 : end()), {}, {}, {}, {}});
        const Value::List& all = key.asList();
        Way way = Way::Smooth;
        if (all.size() > members) way = ReadWay(all[members].asText());
        steps_ &= way == Way::Step;

        std::array<float, count> numbers;
        if constexpr (std::is_same_v<V, Color>) {
            const Color color = KeyColor(all[1]);
            numbers = {color.r, color.g, color.b, color.a};
        } else {
            for (size_t i = 0; i < count; i++) {
                if (!all[i + 1].isNumber()) Fail("a number is needed in a key");
                numbers[i] = static_cast<float>(all[i + 1].asNumber());
            }
        }
        for (size_t i = 0; i < count; i++) points[i].push_back({end(), numbers[i], way});
    }
    if (empty()) return;

    const auto put = [](Number& number, size_t part, float value) {
        std::memcpy(reinterpret_cast<char*>(&number) + part * sizeof(float), &value, sizeof(float));
    };
    for (size_t part = 0; part < count; part++) {
        const auto curves = Curves(points[part], loop);
        for (size_t i = 0; i < keys_.size(); i++) {
            put(keys_[i].value, part, points[part][i].value);
            put(keys_[i].slope, part, curves[i][0]);
            put(keys_[i].bend, part, curves[i][1]);
            put(keys_[i].twist, part, curves[i][2]);
        }
    }
}

template class Timeline<float>;
template class Timeline<Vec2>;
template class Timeline<Vec3>;
template class Timeline<Color>;

}  // namespace engine
