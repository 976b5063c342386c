#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <optional>
#include <string>

namespace platform {
class Files;
}

namespace data {

/// One save file on disk, shared between the main thread and the worker. Snapshots are submitted in order and written
/// later; only the newest one is ever written, so an older one cannot land after it. Errors of the disk are thrown.
class SaveFile {
public:
    using Ticket = uint64_t;

    SaveFile(std::shared_ptr<platform::Files> files, std::string name);

    std::string Path() const;
    /// Makes this text the newest snapshot. It never waits for the disk.
    Ticket Submit(std::string text);
    /// Puts the snapshot on disk, unless it is there already. False when a newer one has superseded it.
    bool Write(Ticket ticket);
    /// The file's text, after any waiting snapshot has been written; nothing when there is no file.
    std::optional<std::string> Read();
    /// Moves a file that cannot be used out of the way of the next write, and gives its new name.
    std::string SetAside();

private:
    struct Snapshot {
        Ticket ticket = 0;
        std::shared_ptr<const std::string> text;
    };

    Snapshot Newest();
    void Store(const Snapshot& snapshot);
    std::string MoveAside();

    const std::shared_ptr<platform::Files> files;
    const std::string name;

    std::mutex newestLock;
    Snapshot newest;

    /// Held during every access to the disk; it guards the members below.
    std::mutex _fileLock;
    Snapshot stored;
    /// The file holds something that could not be loaded, which no write may destroy.
    bool mustBeKept = false;
};

} // namespace data
