#pragma once

#include "engine/core/Fields.h"

#include <vector>

namespace engine {

struct CurveKey {
    float time = 0;
    float value = 0;
    /// The slopes with which the curve arrives and leaves.
    float inTangent = 0;
    float outTangent = 0;
};

/// An authored mapping: a smooth line through keys, level before the first and after the last.
///
/// As a field it is "time value; time value; ...", with each slope taken from the neighbouring keys, so two keys give
/// a straight line. A key may name its own: "time value slope" or "time value in out". One number is a constant.
struct Curve {
    /// In order of time.
    std::vector<CurveKey> keys;

    static Curve Linear(float fromTime, float fromValue, float toTime, float toValue);
    /// Level at both ends.
    static Curve EaseInOut(float fromTime, float fromValue, float toTime, float toValue);
    /// Takes each key's slopes from its neighbours.
    static Curve Smooth(std::vector<CurveKey> keys);

    /// 0 for a curve without keys.
    float Evaluate(float time) const;
};

ENGINE_DECLARE_CODEC(Curve);

} // namespace engine
