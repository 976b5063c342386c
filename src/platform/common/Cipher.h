#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace platform {

inline constexpr std::size_t kCipherKeyBytes = 32;

/// Bytes from the system's secure generator.
std::string SecureRandomBytes(std::size_t count);

/// Encrypts and authenticates with AES-256-GCM. The result is the nonce, the cipher text and the tag.
std::string Seal(std::string_view key, std::string_view plain);
/// Nothing if the bytes were changed or the key is another.
std::optional<std::string> Unseal(std::string_view key, std::string_view sealed);

} // namespace platform
