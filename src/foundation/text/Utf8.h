#pragma once

#include <string>
#include <string_view>

namespace foundation::Utf8 {

/// Bytes that are not UTF-8 become the replacement character.
std::u32string Decode(std::string_view text);
std::string Encode(std::u32string_view codePoints);
std::u16string ToUtf16(std::string_view text);
/// In every script, and the same for every language.
std::string ToUpperCase(std::string_view text);

} // namespace foundation::Utf8
