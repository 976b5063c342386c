#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace app {

/// Replaces every "$" of the text. Numbers are written with Latin digits.
std::string WithParam(std::string_view text, std::string_view param);
std::string WithParam(std::string_view text, int param);
std::string WithParam(std::string_view text, float param);

/// Fills "$1", "$2" ... in one pass: the longest mark wins, and a parameter is never searched for marks.
std::string WithParams(std::string_view text, const std::vector<std::string>& params);

template <typename... Rest>
std::string WithParams(std::string_view text, std::string_view first, std::string_view second, const Rest&... rest) {
    return WithParams(text, std::vector<std::string>{std::string(first), std::string(second), std::string(rest)...});
}

/// Fills "#1", "#2" ... in the same way.
std::string WithHashParams(std::string_view text, const std::vector<std::string>& params);

} // namespace app
