#pragma once

#include <string>
#include <string_view>

/// Amounts and store prices as the player sees them.
namespace foundation::NumberUtils {

/// Localized: "1,500", or "1.5k" with the flag, and "1.3M" from a million on.
std::string FormatAmount(double amount, bool useThousandsSuffix = false);
/// The same for a number in a text; any other text only has its digits localized.
std::string FormatAmount(std::string_view amount, bool useThousandsSuffix = false);
/// Always abbreviates thousands, and is not localized.
std::string FormatAmountIncludeHoundred(double amount);
/// Localized, with at most two decimals and no trailing zeros.
std::string FormatNumberTwoDecimal(float input);

/// The number that the text's digits spell. Throws `FormatError` without digits, or with digits other than 0-9.
int ExtractInt(std::string_view number);
/// Takes the group separators out of a price's first number, and makes a decimal comma a point.
std::string NormaliseLocalizedPrice(std::string_view localisedPrice);
/// Reverses the characters of the first number, for right-to-left layouts. A blank text gives the empty one.
std::string ReverseFirstNumberToken(std::string_view input);

} // namespace foundation::NumberUtils
