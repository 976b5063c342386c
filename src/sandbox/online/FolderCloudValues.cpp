/*
 * Keeps keyed values in memory and moves them to and from one JSON file in the cloud folder. The
 * setters change memory only; Save writes it out and Load replaces it. Both fail until Initialize
 * has signed in.
 */
#include "sandbox/online/FolderCloudValues.h"

namespace sandbox {
namespace {

constexpr auto kFileName = "values.json";

} // namespace

void FolderCloudValues::Initialize(Listener newListener) {
    listener = std::move(newListener);
    Later([this] {
        signedIn = !failing;
        // A copy, so the running handler survives even if it calls Initialize and replaces the
        // listener.
        const auto notify = signedIn ? listener.onInitialized : listener.onSignInFailed;
        if (notify) notify();
    });
}

void FolderCloudValues::Load() {
    Later([this] {
        const bool loaded = signedIn && !failing && !loadsFail && ReadValues();
        if (const auto notify = listener.onLoadComplete) notify(loaded);
    });
}

void FolderCloudValues::Save(std::function<void(bool)> onSaved) {
    // The text is made at the call, so values set afterwards wait for the next Save.
    Later(
        [this, onSaved, text = values.Dump(true)] { onSaved(signedIn && !failing && folder->Write(kFileName, text)); });
}

std::string FolderCloudValues::GetString(const std::string& key, const std::string& fallback) const {
    return values[key].IsString() ? values[key].AsString() : fallback;
}

int FolderCloudValues::GetInt(const std::string& key, int fallback) const {
    return values[key].IsNumber() ? static_cast<int>(values[key].AsInteger()) : fallback;
}

bool FolderCloudValues::ReadValues() {
    const auto text = folder->Read(kFileName);
    // An empty file counts as loaded and leaves the values in memory alone; no text at all is a
    // failure.
    if (!text || text->empty()) return text.has_value();
    try {
        // Parsed into a local first, so damaged text, or JSON that is no object, does not cost the
        // current values.
        engine::Json stored = engine::Json::Parse(*text);
        if (!stored.IsObject()) return false;
        values = std::move(stored);
        return true;
    } catch (const engine::JsonError&) {
        return false;
    }
}

} // namespace sandbox
