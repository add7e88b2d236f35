/*
 * Turns JSON keys into a curve and blends neighbours with a cubic. Loading sorts by time, which
 * the search needs. Keys set in code must come sorted.
 */
#include "engine/motion/curve.h"

#include <algorithm>

#include "engine/base/value.h"

namespace engine {

namespace {

Ref<Asset> ReadCurve(std::string_view bytes, const std::string& path) {
    Ref<Curve> curve = new Curve;
    FieldReader reader(path);
    FieldTypeOf<std::vector<CurveKey>>().Read(&curve->keys, ReadJson(bytes), reader);
    std::ranges::stable_sort(curve->keys, {}, &CurveKey::time);
    return curve;
}

ASSET(Curve, ReadCurve, ".curve");

}  // namespace

float Curve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    // Strictly later than the time asked for, so the span below is above 0 even where keys share a
    // time.
    const auto next = std::ranges::upper_bound(keys, time, {}, &CurveKey::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;

    const CurveKey &a = *(next - 1), &b = *next;
    const float span = b.time - a.time;
    const float t = (time - a.time) / span, left = 1 - t;
    // Slopes are per unit of time, so span scales them.
    return left * left * ((1 + 2 * t) * a.value + t * span * a.out) +
           t * t * ((1 + 2 * left) * b.value - left * span * b.in);
}

Ref<Curve> GentleCurve() {
    Ref<Curve> curve = new Curve;
    // Slopes left at 0 flatten both ends: at 0.25 it gives 0.15625.
    curve->keys = {{.time = 0, .value = 0}, {.time = 1, .value = 1}};
    return curve;
}

float Eased(const Curve& curve, float time) {
    if (curve.keys.empty()) return 0;
    const float first = curve.keys.front().time, last = curve.keys.back().time;
    // With keys from 2 to 6, 0.5 asks at 4.
    return curve.Evaluate(first + (last - first) * time);
}

}  // namespace engine
