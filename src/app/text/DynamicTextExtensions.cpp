/*
 * Fills parameters into texts by one scan from left to right that appends to a new string. The
 * numbered forms share `FillNumberedMarks` and differ only in their sign.
 */
#include "app/text/DynamicTextExtensions.h"

#include <fmt/format.h>

namespace app {
namespace {

/// The highest parameter number that `text` starts with, which is also the longest; 0 when there is none.
size_t LeadingParamNumber(std::string_view text, size_t paramCount) {
    // Counts down so that the longest number wins: with 12 parameters "12 left" gives 12, not 1.
    // With 3 parameters it gives 1, and the "2" stays in the text.
    size_t number = paramCount;
    while (number > 0 && !text.starts_with(std::to_string(number)))
        --number;
    return number;
}

std::string FillNumberedMarks(std::string_view text, char sign, const std::vector<std::string>& params) {
    std::string filled;
    for (size_t i = 0; i < text.size(); ++i) {
        // A sign without a matching number, such as "$0" or one that ends the text, gives 0 and is
        // copied as it stands.
        const size_t number = text[i] == sign ? LeadingParamNumber(text.substr(i + 1), params.size()) : 0;
        if (number == 0) {
            filled += text[i];
            continue;
        }
        filled += params[number - 1];
        // Skips the digits; the loop's own step passes the sign.
        i += std::to_string(number).size();
    }
    return filled;
}

} // namespace

std::string WithParam(std::string_view text, std::string_view param) {
    std::string filled;
    for (const char letter : text) {
        if (letter == '$')
            filled += param;
        else
            filled += letter;
    }
    return filled;
}

std::string WithParam(std::string_view text, int param) {
    return WithParam(text, std::to_string(param));
}

std::string WithParam(std::string_view text, float param) {
    return WithParam(text, fmt::format("{}", param));
}

std::string WithParams(std::string_view text, const std::vector<std::string>& params) {
    return FillNumberedMarks(text, '$', params);
}

std::string WithHashParams(std::string_view text, const std::vector<std::string>& params) {
    return FillNumberedMarks(text, '#', params);
}

} // namespace app
