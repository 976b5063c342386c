#include "data/files/SaveFile.h"

#include "foundation/Prelude.h"
#include "platform/Files.h"

namespace data {

namespace {

/// Where a text lies that is about to take the place of a file that is kept.
std::string DraftOf(const std::string& name) {
    return name + ".new";
}

} // namespace

SaveFile::SaveFile(std::shared_ptr<platform::Files> files, std::string name)
    : files(std::move(files)), name(std::move(name)) {}

std::string SaveFile::Path() const {
    return files->PathOf(name);
}

SaveFile::Ticket SaveFile::Submit(TextMaker makeText) {
    const std::scoped_lock lock(newestLock);
    newest = {newest.ticket + 1, std::make_shared<const TextMaker>(std::move(makeText))};
    return newest.ticket;
}

SaveFile::Ticket SaveFile::Submit(std::string text) {
    return Submit([text = std::move(text)] { return text; });
}

bool SaveFile::Write(Ticket ticket) {
    const std::scoped_lock lock(_fileLock);
    const Snapshot snapshot = Newest();
    if (snapshot.ticket == ticket) Store(snapshot);
    return storedTicket == ticket;
}

std::optional<std::string> SaveFile::Read() {
    const std::scoped_lock lock(_fileLock);
    Store(Newest());
    // The game ended between the two steps of `ReplaceKeptFile`.
    if (!files->Exists(name) && files->Exists(DraftOf(name))) files->Rename(DraftOf(name), name);
    std::optional<std::string> text = files->Read(name);
    storedText = text;
    return text;
}

void SaveFile::SetUsed() {
    const std::scoped_lock lock(_fileLock);
    keptAs.clear();
}

void SaveFile::Keep(std::string suffix) {
    const std::scoped_lock lock(_fileLock);
    keptAs = std::move(suffix);
    storedText.reset();
}

SaveFile::Snapshot SaveFile::Newest() {
    const std::scoped_lock lock(newestLock);
    return newest;
}

void SaveFile::Forget(const Snapshot& snapshot) {
    const std::scoped_lock lock(newestLock);
    if (newest.ticket == snapshot.ticket) newest.makeText.reset();
}

bool SaveFile::Holds(const std::string& text) const {
    return storedText == text && files->Exists(name);
}

void SaveFile::Store(const Snapshot& snapshot) {
    if (snapshot.ticket == storedTicket) return;
    std::string text = (*snapshot.makeText)();
    // Every debit saves the account on the main thread without changing it; that must not cost a write.
    if (!Holds(text)) {
        if (!keptAs.empty() && files->Exists(name))
            ReplaceKeptFile(text);
        else
            files->Replace(name, text);
        keptAs.clear();
    }
    storedTicket = snapshot.ticket;
    storedText = std::move(text);
    Forget(snapshot);
}

/// The new text is safe before the old file is moved, or a full disk would leave none.
void SaveFile::ReplaceKeptFile(const std::string& text) {
    const std::string draft = DraftOf(name);
    files->Replace(draft, text);
    Log::Warning(fmt::format("{} is kept as {}.", Path(), files->MoveAside(name, keptAs)));
    files->Rename(draft, name);
}

} // namespace data
