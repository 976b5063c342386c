#pragma once

#include <string>
#include <string_view>

/// Standard digests. Each yields raw bytes; pass them to `ToHex` or `Base64::Encode` for text.
namespace foundation::Digest {

std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string HmacSha1(std::string_view key, std::string_view bytes);

/// Two lower-case hexadecimal digits for each byte.
std::string ToHex(std::string_view bytes);

} // namespace foundation::Digest
