/*
 * Builds the part of a Platform that needs nothing but files and libcurl. Settings are read first,
 * because the key of the protected storage may come from them, and both preference stores share
 * the one Files object.
 */
#include "platform/common/CommonServices.h"

#include "platform/Files.h"
#include "platform/Settings.h"
#include "platform/StartupError.h"
#include "platform/common/Cipher.h"
#include "platform/common/CurlHttp.h"
#include "platform/common/FilePreferences.h"

namespace platform {
namespace {

/// The setting "preferences.key" where a build has one, and otherwise a key made for this install.
std::string LoadOrCreateKey(const Settings& settings, Files& files) {
    if (const std::string custom = settings.Get("preferences.key"); !custom.empty()) {
        // A wrong length stops the start here instead of failing later at the first encryption.
        if (custom.size() != kCipherKeyBytes) throw StartupError("the setting preferences.key must be 32 bytes long");
        return custom;
    }
    constexpr auto kKeyFile = ".protected.key";
    // A missing file, or one of another length, counts as no key, and a new one takes its place.
    if (const auto key = files.Read(kKeyFile); key && key->size() == kCipherKeyBytes) return *key;
    std::string key = SecureRandomBytes(kCipherKeyBytes);
    files.Replace(kKeyFile, key);
    return key;
}

} // namespace

Platform MakeCommonServices(std::shared_ptr<Files> files, const std::string& defaultSettingsPath, bool useEnvironment) {
    Platform platform;
    platform.files = files;
    platform.http = std::make_shared<CurlHttp>();
    // The same object is registered for polling, since CurlHttp makes progress and delivers
    // answers only in Poll.
    platform.pollables.push_back(platform.http);
    // File errors become StartupError, the one type callers are told to expect; a StartupError
    // thrown inside passes through unchanged.
    try {
        platform.settings = std::make_shared<Settings>(defaultSettingsPath, *files, useEnvironment);
        platform.preferences = std::make_shared<FilePreferences>(files, "preferences.json");
        platform.protectedStorage =
            std::make_shared<FilePreferences>(files, "protected.bin", LoadOrCreateKey(*platform.settings, *files));
    } catch (const FileError& error) {
        throw StartupError(error.what());
    }
    return platform;
}

} // namespace platform
