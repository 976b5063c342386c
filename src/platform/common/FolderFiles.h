#pragma once

#include "platform/Files.h"

#include <filesystem>
#include <mutex>

namespace platform {

/// Files in a folder on disk, readable by this user alone. It holds a lock on the folder for as long as it lives,
/// so that two copies of the game never overwrite each other's saves.
class FolderFiles : public Files {
public:
    enum class Durability { Synced, Cached };

    /// Throws StartupError if the folder cannot be written or is in use.
    FolderFiles(const std::string& folder, Durability durability);
    ~FolderFiles() override;

    std::string DataFolder() const override { return root; }
    std::string PathOf(const std::string& name) const override;
    bool Exists(const std::string& name) const override;
    std::optional<std::string> Read(const std::string& name) const override;
    std::optional<std::int64_t> SizeOf(const std::string& name) const override;
    std::vector<std::string> List(const std::string& folder) const override;
    std::int64_t FreeBytes() const override;
    void Replace(const std::string& name, std::string_view bytes) override;
    void Append(const std::string& name, std::string_view bytes) override;
    void Rename(const std::string& from, const std::string& to) override;
    std::string MoveAside(const std::string& name, const std::string& suffix) override;
    void Delete(const std::string& name) override;

private:
    void Move(const std::filesystem::path& from, const std::filesystem::path& to) const;

    std::filesystem::path root;
    Durability durability;
    int lockFile = -1;
    std::mutex writing;
};

} // namespace platform
