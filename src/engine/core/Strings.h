#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Plain ASCII text handling that never depends on the process's locale.
namespace engine {

std::string_view Trim(std::string_view text);
/// The trimmed, non-empty pieces between any of the separators.
std::vector<std::string_view> Split(std::string_view text, std::string_view separators);
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool EqualsIgnoreCase(std::string_view a, std::string_view b);
bool Contains(std::string_view text, std::string_view part);
std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to);
/// The whole text, blanks aside, must be the number.
std::optional<int64_t> ParseInteger(std::string_view text);
std::optional<double> ParseNumber(std::string_view text);

} // namespace engine
