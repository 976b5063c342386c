/*
 * Serves configuration values from JSON files in three layers: defaults, fetched and active. Fetch
 * fills only the fetched layer, Activate makes it the active one and saves it, and Value looks in
 * the active layer before the defaults. A fetch therefore shows no effect until it is activated.
 * Each done callback is answered through Answer.
 */
#include "sandbox/online/FileRemoteValues.h"

#include "engine/assets/Content.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "platform/Files.h"

namespace sandbox {
namespace {

constexpr auto kActiveFile = "sandbox/remote-active.json";
constexpr auto kShippedFile = "sandbox/remote-config.json";

} // namespace

void FileRemoteValues::SetDefaults(Values values, Done done) {
    defaults = std::move(values);
    // Read at once and not in a queued step, so values activated in an earlier run are served as
    // soon as this returns. A broken file costs only the active layer, and the defaults stay.
    try {
        active = ParseValues(kActiveFile, files->Read(kActiveFile));
    } catch (const std::exception& error) {
        engine::Log::Warning(std::string("[Sandbox] The activated remote values are dropped: ") + error.what());
        active.clear();
    }
    Answer(std::move(done), [] {});
}

void FileRemoteValues::Fetch(int, Done done) {
    // Cleared until the step runs; while `failing` the step is skipped and this stays cleared.
    lastFetch = {};
    Answer(std::move(done), [this] {
        // Recorded as a failure first, so a throw from any line below leaves the right status
        // behind.
        lastFetch = {platform::FetchStatus::Failure, "Error", engine::Time::DeviceUtcNow().ToUnixSeconds()};
        if (fetchFails) throw std::runtime_error("the service cannot be reached");
        const std::optional<std::string> own = files->Read(kFileName);
        // A file in the data folder wins over the one shipped with the content.
        fetched = ParseValues(kFileName, own ? own : engine::Content::Read(kShippedFile));
        lastFetch.status = platform::FetchStatus::Success;
        lastFetch.failureReason = "None";
    });
}

void FileRemoteValues::Activate(Done done) {
    Answer(std::move(done), [this] {
        // Unchanged values need no write.
        if (active == fetched) return;
        active = fetched;
        files->Replace(kActiveFile, engine::ToJson(active).Dump(true));
    });
}

// An active value wins even if it is empty; a key in neither layer gives an empty text.
std::string FileRemoteValues::Value(const std::string& key) const {
    if (active.contains(key)) return active.at(key);
    return defaults.contains(key) ? defaults.at(key) : "";
}

// Runs the step and calls done once: with an empty argument on success, otherwise with the error
// text. While `failing` the step does not run at all.
void FileRemoteValues::Answer(Done done, std::function<void()> step) {
    Later([=, this] {
        if (failing) return done("the service is failing");
        try {
            step();
        } catch (const std::exception& error) {
            return done(error.what());
        }
        // Outside the try, so an exception thrown by done is not taken for a failed step.
        done({});
    });
}

FileRemoteValues::Values FileRemoteValues::ParseValues(const std::string& name,
                                                       const std::optional<std::string>& text) {
    const engine::Json object = engine::Json::Parse(text.value_or("{}"));
    if (!object.IsObject()) throw std::runtime_error(name + " is not a JSON object");
    Values values;
    for (const std::string& key : object.Keys()) {
        // Strings are kept without quotes and other values as JSON text: {"a": "x", "b": 3} gives
        // x for a and 3 for b.
        values[key] = object[key].IsString() ? object[key].AsString() : object[key].Dump();
    }
    return values;
}

} // namespace sandbox
