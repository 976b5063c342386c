#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace platform {

using ParameterValue = std::variant<std::string, std::int64_t, double>;

/// The parameters of an analytics event, in the order in which they are sent.
/// Any call of an analytics service may throw.
using EventParameters = std::vector<std::pair<std::string, ParameterValue>>;

} // namespace platform
