#pragma once

#include "engine/core/Enum.h"

#include <optional>

namespace data {

// Stat records store these numbers.
ENUM(OperationType, None = 0, Addition = 1, Subtraction = 2, Division = 3, Multiplication = 4, Percent = 5, Replace = 6,
     MultiplyBaseStat = 7)

} // namespace data

/// The arithmetic by which stats and their upgrades combine.
namespace data::Operation {

/// `Percent` adds `second` percent to `first`; `MultiplyBaseStat` multiplies `initialValue`, if given, in its place.
float ApplyOperation(float first, float second, OperationType operation, std::optional<float> initialValue = {});
float ApplySellOperation(float value, float percent);

} // namespace data::Operation
