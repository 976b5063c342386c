/*
 * Reads and writes a player's documents in a folder, turning file errors into a logged warning and
 * a plain return value. Read and Write open the folder inside their try blocks, so a folder that
 * cannot be opened is handled the same way.
 */
#include "sandbox/online/CloudFolder.h"

#include "engine/core/Log.h"
#include "platform/Platform.h"
#include "platform/Settings.h"
#include "platform/common/FolderFiles.h"

namespace sandbox {
namespace {

void Warn(const std::exception& error) {
    engine::Log::Warning(std::string("[Sandbox] The cloud folder failed: ") + error.what());
}

} // namespace

CloudFolder::CloudFolder(const platform::Platform& platform) : path(platform.settings->Get(kSetting)) {
    if (path.empty()) path = platform.files->PathOf("sandbox/cloud");
}

std::string CloudFolder::NameOf(const std::string& document) const {
    // The default player's documents lie at the top: "save" stays "save", but for a player "ann"
    // it becomes "ann/save".
    return player == kPlayerId ? document : player + "/" + document;
}

std::optional<std::string> CloudFolder::Read(const std::string& name) {
    try {
        return Files().Read(NameOf(name)).value_or("");
    } catch (const std::exception& error) {
        Warn(error);
        return std::nullopt;
    }
}

bool CloudFolder::Write(const std::string& name, const std::string& bytes) {
    try {
        Files().Replace(NameOf(name), bytes);
        return true;
    } catch (const std::exception& error) {
        Warn(error);
        return false;
    }
}

platform::Files& CloudFolder::Files() {
    // If opening throws, the pointer stays empty and the next call tries again.
    if (!files) files = std::make_shared<platform::FolderFiles>(path, platform::FolderFiles::Durability::Cached);
    return *files;
}

} // namespace sandbox
