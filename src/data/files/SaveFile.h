#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>

namespace platform {
class Files;
}

namespace data {

/// One save file on disk, shared between the main thread and the worker. Snapshots are submitted in order and written
/// later; only the newest one is ever written, so an older one cannot land after it. A file that this run has not used
/// is kept under another name, never written over. Errors of the disk are thrown.
class SaveFile {
public:
    using Ticket = uint64_t;
    /// Makes a snapshot's text, on the thread that writes it. A superseded one is never asked.
    using TextMaker = std::function<std::string()>;

    SaveFile(std::shared_ptr<platform::Files> files, std::string name);

    std::string Path() const;
    /// Makes this the newest snapshot. It never waits for the disk.
    Ticket Submit(TextMaker makeText);
    Ticket Submit(std::string text);
    /// Puts the snapshot on disk, unless it is there already. False when a newer one has superseded it.
    bool Write(Ticket ticket);
    /// The file's text, after any waiting snapshot has been written; nothing when there is no file.
    std::optional<std::string> Read();
    /// The text that was read is in use, so the next write may replace the file.
    void SetUsed();
    /// The next write keeps the present file as "<name>.<suffix>".
    void Keep(std::string suffix);

private:
    struct Snapshot {
        Ticket ticket = 0;
        /// Let go of once it is stored.
        std::shared_ptr<const TextMaker> makeText;
    };

    Snapshot Newest();
    void Forget(const Snapshot& snapshot);
    bool Holds(const std::string& text) const;
    void Store(const Snapshot& snapshot);
    void ReplaceKeptFile(const std::string& text);

    const std::shared_ptr<platform::Files> files;
    const std::string name;

    std::mutex newestLock;
    Snapshot newest;

    /// Held during every access to the disk; it guards the members below.
    std::mutex _fileLock;
    Ticket storedTicket = 0;
    std::optional<std::string> storedText;
    /// The suffix under which the next write keeps the present file; empty if it may be written over.
    std::string keptAs = "unread";
};

} // namespace data
