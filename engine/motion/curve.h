// A line through some points, drawn by hand: how a bounce swells, how a cloth folds.
#pragma once

#include <vector>

#include "engine/scene/fields.h"
#include "engine/storage/resources.h"

namespace engine {

struct CurveKey {
    float time = 0, value = 0;
    // How steeply the curve comes in and goes out: the change of its value in a unit of time.
    float in = 0, out = 0;

    FIELDS(time, value, in, out)
};

// Read from a .curve file, a list of keys. A new one rises from 0 to 1 in a straight line.
class Curve final : public Asset {
 public:
    // By their times.
    std::vector<CurveKey> keys{{.time = 0, .value = 0, .out = 1}, {.time = 1, .value = 1, .in = 1}};

    // Its value at a time. Before the first key and after the last one it stays as it is there.
    float Evaluate(float time) const;
};

// Rises from 0 to 1, slowly at both ends.
Ref<Curve> GentleCurve();

// The curve as an ease: its whole time is stretched to 0 to 1.
float Eased(const Curve& curve, float time);

}  // namespace engine
