#include "data/files/SaveFile.h"

#include "platform/Files.h"

namespace data {

SaveFile::SaveFile(std::shared_ptr<platform::Files> files, std::string name)
    : files(std::move(files)), name(std::move(name)) {}

std::string SaveFile::Path() const {
    return files->PathOf(name);
}

SaveFile::Ticket SaveFile::Submit(std::string text) {
    const std::scoped_lock lock(newestLock);
    newest = {newest.ticket + 1, std::make_shared<const std::string>(std::move(text))};
    return newest.ticket;
}

bool SaveFile::Write(Ticket ticket) {
    const std::scoped_lock lock(_fileLock);
    const Snapshot snapshot = Newest();
    if (snapshot.ticket == ticket) Store(snapshot);
    return stored.ticket == ticket;
}

std::optional<std::string> SaveFile::Read() {
    const std::scoped_lock lock(_fileLock);
    Store(Newest());
    mustBeKept = true;
    std::optional<std::string> text = files->Read(name);
    mustBeKept = false;
    stored.text = text ? std::make_shared<const std::string>(*text) : nullptr;
    return text;
}

std::string SaveFile::SetAside() {
    const std::scoped_lock lock(_fileLock);
    return MoveAside();
}

SaveFile::Snapshot SaveFile::Newest() {
    const std::scoped_lock lock(newestLock);
    return newest;
}

void SaveFile::Store(const Snapshot& snapshot) {
    if (snapshot.ticket == stored.ticket) return;
    if (mustBeKept && files->Exists(name)) MoveAside();
    mustBeKept = false;

    // Every debit saves the account on the main thread without changing it; that must not cost a write.
    const bool isOnDisk = stored.text && *stored.text == *snapshot.text && files->Exists(name);
    if (!isOnDisk) files->Replace(name, *snapshot.text);
    stored = snapshot;
}

std::string SaveFile::MoveAside() {
    mustBeKept = true;
    std::string newName = files->MoveAside(name, "damaged");
    mustBeKept = false;
    stored.text = nullptr;
    return newName;
}

} // namespace data
