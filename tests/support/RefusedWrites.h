#pragma once

#include "platform/Files.h"
#include "platform/Platform.h"

#include <filesystem>

namespace support {

/// While it lives, the disk refuses to replace that file of the game's data folder.
class RefusedWrites {
public:
    explicit RefusedWrites(const platform::Files& files, const std::string& name)
        : draft(files.PathOf("." + name + ".tmp")) {
        std::filesystem::create_directory(draft);
    }
    RefusedWrites(const RefusedWrites&) = delete;
    RefusedWrites& operator=(const RefusedWrites&) = delete;
    ~RefusedWrites() { std::filesystem::remove(draft); }

private:
    /// A folder in the place of the file's draft.
    std::filesystem::path draft;
};

} // namespace support
