#pragma once

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

struct FileError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// The game's private data folder. Names are relative to it, may hold sub-folders and cannot lead out of it.
/// Every call may come from any thread, and throws FileError when the disk refuses.
class Files {
public:
    virtual ~Files() = default;

    virtual std::string DataFolder() const = 0;
    /// The full path, for handing a file to something outside the game.
    virtual std::string PathOf(const std::string& name) const = 0;

    virtual bool Exists(const std::string& name) const = 0;
    /// Nothing if there is no such file.
    virtual std::optional<std::string> Read(const std::string& name) const = 0;
    /// Nothing if there is no such file.
    virtual std::optional<std::int64_t> SizeOf(const std::string& name) const = 0;
    /// The names of the files directly in a sub-folder ("" for the top), sorted.
    virtual std::vector<std::string> List(const std::string& folder) const = 0;
    virtual std::int64_t FreeBytes() const = 0;

    /// Writes the whole file durably: after a crash it holds either the old bytes or the new ones.
    virtual void Replace(const std::string& name, std::string_view bytes) = 0;
    virtual void Append(const std::string& name, std::string_view bytes) = 0;
    /// Replaces `to` if it exists.
    virtual void Rename(const std::string& from, const std::string& to) = 0;
    /// Renames the file to "<name>.<suffix>", or "<name>.<suffix>2" and so on if that is taken; gives the new name.
    virtual std::string MoveAside(const std::string& name, const std::string& suffix) = 0;
    /// A missing file is no error.
    virtual void Delete(const std::string& name) = 0;
};

} // namespace platform
