#pragma once

#include "engine/core/Math.h"

namespace foundation::MyMath {

/// Spare: the share of the maximum, from 0 to 1; 0 when there is no positive maximum.
inline float GetNormalizedValue(float currentNumber, float maxNumber) {
    return maxNumber > 0 ? engine::Clamp01(currentNumber / maxNumber) : 0;
}

} // namespace foundation::MyMath
