#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace foundation::BuildNumber {

/// The build number inside a version text: the digits after the last '.', else after the last '+', else in closing
/// parentheses, else the last digits anywhere.
std::optional<std::int64_t> TryParseFromVersion(std::string_view version);

} // namespace foundation::BuildNumber
