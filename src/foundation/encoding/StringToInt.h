#pragma once

#include <string_view>

namespace foundation::StringToInt {

/// A number from 0 to 999,999 that depends on the text alone. Saves hold such numbers: the formula must not change.
int GetDeterministicInt(std::string_view input);

} // namespace foundation::StringToInt
