#include "platform/common/FolderFiles.h"

#include "platform/StartupError.h"

#include <algorithm>
#include <array>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace platform {
namespace fs = std::filesystem;
namespace {

constexpr mode_t kOwnerOnly = 0600;

std::error_code LastError() {
    return {errno, std::generic_category()};
}

[[noreturn]] void Fail(const std::string& action, const fs::path& path, std::error_code error = LastError()) {
    throw FileError("Cannot " + action + " " + path.string() + ": " + error.message());
}

/// An open file that closes itself.
class OpenFile {
public:
    OpenFile(fs::path file, int flags)
        : path(std::move(file)), handle(open(path.c_str(), flags | O_CLOEXEC, kOwnerOnly)) {
        if (handle < 0) Fail("open", path);
    }
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() { close(handle); }

    std::string ReadAll() const {
        std::string bytes;
        std::array<char, 16384> buffer;
        while (true) {
            const ssize_t count = read(handle, buffer.data(), buffer.size());
            if (count == 0) return bytes;
            if (count > 0) bytes.append(buffer.data(), count);
            if (count < 0 && errno != EINTR) Fail("read", path);
        }
    }

    void Write(std::string_view bytes) const {
        while (!bytes.empty()) {
            const ssize_t count = write(handle, bytes.data(), bytes.size());
            if (count > 0) bytes.remove_prefix(count);
            if (count < 0 && errno != EINTR) Fail("write", path);
        }
    }

    void Sync() const {
        // Some file systems cannot sync a folder, and say EINVAL.
        if (fsync(handle) != 0 && errno != EINVAL) Fail("sync", path);
    }

private:
    fs::path path;
    int handle;
};

void CreateFolderOf(const fs::path& file) {
    std::error_code error;
    fs::create_directories(file.parent_path(), error);
    if (error) Fail("create", file.parent_path(), error);
}

} // namespace

FolderFiles::FolderFiles(const std::string& folder, Durability durability) : durability(durability) {
    std::error_code error;
    root = fs::absolute(folder, error);
    if (!error) fs::create_directories(root, error);
    if (!error && access(root.c_str(), W_OK) != 0) error = LastError();
    if (!error) lockFile = open((root / ".lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, kOwnerOnly);
    if (!error && lockFile < 0) error = LastError();
    if (error) throw StartupError("The data folder " + folder + " cannot be written: " + error.message() + ".");

    if (flock(lockFile, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        close(lockFile);
        throw StartupError("The game is already running with the data folder " + root.string() + ".");
    }
}

FolderFiles::~FolderFiles() {
    close(lockFile);
}

std::string FolderFiles::PathOf(const std::string& name) const {
    const fs::path relative = fs::path(name).lexically_normal();
    const bool escapes = relative.is_absolute() || (!relative.empty() && *relative.begin() == "..");
    if (escapes || name.find('\0') != std::string::npos) throw FileError(name + " lies outside the data folder");
    return root / relative;
}

bool FolderFiles::Exists(const std::string& name) const {
    const std::string path = PathOf(name);
    std::error_code error;
    const bool exists = fs::exists(path, error);
    if (error) Fail("look for", path, error);
    return exists;
}

std::optional<std::string> FolderFiles::Read(const std::string& name) const {
    if (!Exists(name)) return std::nullopt;
    return OpenFile(PathOf(name), O_RDONLY).ReadAll();
}

std::optional<std::int64_t> FolderFiles::SizeOf(const std::string& name) const {
    if (!Exists(name)) return std::nullopt;
    std::error_code error;
    const auto size = fs::file_size(PathOf(name), error);
    if (error) Fail("measure", PathOf(name), error);
    return size;
}

std::vector<std::string> FolderFiles::List(const std::string& folder) const {
    std::vector<std::string> names;
    if (!Exists(folder)) return names;
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(PathOf(folder), error)) {
        const std::string name = entry.path().filename();
        if (entry.is_regular_file() && !name.starts_with('.')) names.push_back(name);
    }
    if (error) Fail("list", PathOf(folder), error);
    std::ranges::sort(names);
    return names;
}

std::int64_t FolderFiles::FreeBytes() const {
    std::error_code error;
    const auto space = fs::space(root, error);
    if (error) Fail("measure", root, error);
    return static_cast<std::int64_t>(space.available);
}

void FolderFiles::Replace(const std::string& name, std::string_view bytes) {
    const fs::path path = PathOf(name);
    const fs::path draft = path.parent_path() / ("." + path.filename().string() + ".tmp");
    const std::lock_guard lock(writing);
    CreateFolderOf(path);
    try {
        const OpenFile file(draft, O_WRONLY | O_CREAT | O_TRUNC);
        file.Write(bytes);
        if (durability == Durability::Synced) file.Sync();
        Move(draft, path);
    } catch (const FileError&) {
        unlink(draft.c_str());
        throw;
    }
}

void FolderFiles::Append(const std::string& name, std::string_view bytes) {
    const fs::path path = PathOf(name);
    // An append needs no lock, and taking it would make a frame wait while the worker syncs a save.
    if (access(path.c_str(), F_OK) != 0) CreateFolderOf(path);
    OpenFile(path, O_WRONLY | O_CREAT | O_APPEND).Write(bytes);
}

void FolderFiles::Rename(const std::string& from, const std::string& to) {
    const std::lock_guard lock(writing);
    CreateFolderOf(PathOf(to));
    Move(PathOf(from), PathOf(to));
}

std::string FolderFiles::MoveAside(const std::string& name, const std::string& suffix) {
    const std::lock_guard lock(writing);
    const std::string base = name + "." + suffix;
    std::string aside = base;
    for (int number = 2; Exists(aside); ++number)
        aside = base + std::to_string(number);
    Move(PathOf(name), PathOf(aside));
    return aside;
}

void FolderFiles::Delete(const std::string& name) {
    const std::string path = PathOf(name);
    const std::lock_guard lock(writing);
    if (unlink(path.c_str()) != 0 && errno != ENOENT) Fail("delete", path);
}

void FolderFiles::Move(const fs::path& from, const fs::path& to) const {
    if (rename(from.c_str(), to.c_str()) != 0) Fail("write", to);
    if (durability == Durability::Synced) OpenFile(to.parent_path(), O_RDONLY | O_DIRECTORY).Sync();
}

} // namespace platform
