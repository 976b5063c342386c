#pragma once

#include <memory>
#include <optional>
#include <string>

namespace platform {
class Files;
struct Platform;
} // namespace platform

namespace sandbox {

/// The folder that plays the cloud: the one named by the setting "sandbox.cloud_folder", which outlasts a wiped data
/// folder, or else one inside the data folder. It is opened on first use.
class CloudFolder {
public:
    static constexpr const char* kSetting = "sandbox.cloud_folder";
    static constexpr const char* kPlayerId = "sandbox-player";

    explicit CloudFolder(const platform::Platform& platform);

    /// Who signs in. Any other player's documents lie in a folder of his own.
    std::string player = kPlayerId;

    /// An empty text for a document that is not there, and nothing when the disk refuses.
    std::optional<std::string> Read(const std::string& name);
    bool Write(const std::string& name, const std::string& bytes);
    /// Throws when the folder cannot be opened.
    platform::Files& Files();

private:
    std::string NameOf(const std::string& document) const;

    std::string path;
    std::shared_ptr<platform::Files> files;
};

} // namespace sandbox
