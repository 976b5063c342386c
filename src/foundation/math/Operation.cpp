/*
 * Combines two numbers by a chosen operation, and gives the first one back unchanged for an
 * operation it does not list.
 */
#include "foundation/math/Operation.h"

namespace foundation::Operation {

float ApplyOperation(float first, float second, data::OperationType operation, std::optional<float> initialValue) {
    using enum data::OperationType;
    switch (operation) {
    case Addition:
        return first + second;
    case Subtraction:
        return first - second;
    case Division:
        return first / second;
    case Multiplication:
        return first * second;
    case Percent:
        // Adds a share on top: 200 with 10 gives 200 + 200 * 10 / 100 = 220.
        return first + first * second / 100;
    case Replace:
        return second;
    case MultiplyBaseStat:
        // Scales the initial value, not the running one: 150 and 2 with an initial 100 give 200,
        // or 300 without it.
        return initialValue.value_or(first) * second;
    default:
        return first;
    }
}

float ApplySellOperation(float value, float percent) {
    return value * percent;
}

} // namespace foundation::Operation
