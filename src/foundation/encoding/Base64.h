#pragma once

#include <string>
#include <string_view>

/// Base64 in the standard alphabet, with padding and without line breaks.
namespace foundation::Base64 {

std::string Encode(std::string_view bytes);
/// Ignores white space; throws `FormatError` for anything else that is not Base64.
std::string Decode(std::string_view text);

} // namespace foundation::Base64
