#pragma once

#include "engine/core/DateTime.h"
#include "foundation/text/NumberFormat.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Text;
}

/// Localized numbers, size tags, time spans and small text helpers. The selected locale decides a number's
/// separators; the language in the player's profile decides its digits.
namespace foundation::StringHelper {

/// Such as "de"; empty while no locale is selected.
std::string_view SelectedLocaleCode();
bool IsFarsi();
bool IsLanguageRightToLeft();
bool IsArabicNumberDigits();

/// Any whole or real number, in a format of `DecimalNumber::Format`. Without one, only the digits are localized.
std::string FormatLocalizeNumber(const DecimalNumber& value, std::string_view format = {});
/// Localizes the digits of any text; with a format, a text that is a number is formatted anew.
std::string FormatLocalizeNumber(std::string_view value, std::string_view format = {});

/// A compact count: "9,999", "12.3K", "1,234K".
std::string FormatNumber(int num);
/// The value in the invariant culture.
std::string CustomToString(const DecimalNumber& value, std::string_view fmt);
std::string AddCommaToNumbers(const DecimalNumber& number);
/// The two largest units with their localized words, such as "2 d 05 h". The digits stay ASCII.
std::string GetRemainingTimeString(engine::TimeSpan span);

std::string GenerateRandomAlphanumericString(int length);
std::string AddSpaceBeforeCapitals(std::string_view text);
std::string CustomToLower(std::string_view str);
/// Splits at "\r\n", "\r" or "\n", and keeps empty lines.
std::vector<std::string> SplitLines(std::string_view txt);

/// A row of numbers runs from left to right in every language, unless this has it follow the language.
std::string InReadingOrder(std::string_view numbers);
std::string PercentageSize(std::string_view text, int percentageSize);
std::string FontSize(std::string_view text, int fontSize);
std::string RemoveTagsFromText(const engine::Text& label);

} // namespace foundation::StringHelper
