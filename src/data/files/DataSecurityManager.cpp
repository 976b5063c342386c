/*
 * Signs save text with an HMAC-SHA1 digest in hex on a line of its own, and checks that line
 * before handing the JSON back. Signing and checking both go through `HMACSHA1_Hash`, so they
 * agree on how text is reduced to ASCII first.
 */
#include "data/files/DataSecurityManager.h"

#include "engine/Application.h"
#include "foundation/encoding/Digest.h"
#include "platform/Platform.h"
#include "platform/Settings.h"

namespace data {
namespace {

constexpr unsigned char kFirstNonAscii = 0x80;
constexpr unsigned char kFirstLeadByte = 0xC0;

/// Each UTF-8 character outside ASCII becomes one "?".
std::string ToSevenBit(std::string_view text) {
    std::string ascii;
    ascii.reserve(text.size());
    bool insideCharacter = false;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        if (byte < kFirstNonAscii) {
            ascii += c;
        } else if (byte >= kFirstLeadByte || !insideCharacter) {
            // A lead byte starts a new character, while a continuation byte counts only when no
            // character is open: "aé" is 61 C3 A9 and becomes "a?".
            ascii += '?';
        }
        insideCharacter = byte >= kFirstNonAscii;
    }
    return ascii;
}

} // namespace

std::string DataSecurityManager::Key() {
    return engine::Device().settings->Get(kKeySetting);
}

std::string DataSecurityManager::ApplyChecksum(std::string_view json, const std::string& key) {
    return HMACSHA1_Hash(json, key).append("\n").append(json);
}

std::optional<std::string> DataSecurityManager::EnsureChecksum(std::string_view fileText) {
    // Hex digits contain no line feed, so the first one ends the digest and later ones belong to
    // the JSON.
    const size_t lineFeed = fileText.find('\n');
    if (lineFeed == std::string_view::npos) return std::nullopt;
    const std::string_view json = fileText.substr(lineFeed + 1);
    // The key is left to its default here, so this call reads the settings on the calling thread.
    if (fileText.substr(0, lineFeed) != HMACSHA1_Hash(json)) return std::nullopt;
    return std::string(json);
}

std::string DataSecurityManager::HMACSHA1_Hash(std::string_view text, const std::string& key) {
    return foundation::Digest::ToHex(foundation::Digest::HmacSha1(ToSevenBit(key), ToSevenBit(text)));
}

} // namespace data
