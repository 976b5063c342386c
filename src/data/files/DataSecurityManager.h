#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace data {

/// Signs and verifies the text of a save file: one line with a keyed digest, then the JSON text.
class DataSecurityManager {
public:
    /// The setting that holds the key, the same for both files.
    static constexpr const char* kKeySetting = "save.digest_key";

    /// The key in force. The settings are the main thread's, so a worker is handed it.
    static std::string Key();
    static std::string ApplyChecksum(std::string_view json, const std::string& key = Key());
    /// The JSON text, or nothing when the digest line is missing or wrong.
    static std::optional<std::string> EnsureChecksum(std::string_view fileText);
    static std::string HMACSHA1_Hash(std::string_view text, const std::string& key = Key());
};

} // namespace data
