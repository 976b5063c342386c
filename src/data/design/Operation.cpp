/*
 * Combines two numbers by a chosen operation.
 */
#include "data/design/Operation.h"

namespace data::Operation {

float ApplyOperation(float first, float second, OperationType operation, std::optional<float> initialValue) {
    using enum OperationType;
    switch (operation) {
    case Addition:
        return first + second;
    case Subtraction:
        return first - second;
    case Division:
        return first / second;
    case Multiplication:
        return first * second;
    // The second number is in whole percent: 40 with 25 gives 40 + 40 * 25 / 100 = 50.
    case Percent:
        return first + first * second / 100;
    case Replace:
        return second;
    // Works from the unmodified value, so earlier changes to `first` do not compound.
    case MultiplyBaseStat:
        return initialValue.value_or(first) * second;
    default:
        return first;
    }
}

// Here the percent is a fraction: 200 at 0.5 gives 100.
float ApplySellOperation(float value, float percent) {
    return value * percent;
}

} // namespace data::Operation
