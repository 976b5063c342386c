#pragma once

#include "platform/RemoteValues.h"
#include "sandbox/StandIn.h"

#include <optional>

namespace platform {
class Files;
}

namespace sandbox {

/// Remote values from remote-config.json in the data folder: an object of keys, each with a text or any JSON value.
/// With no such file, those of content/sandbox/remote-config.json. What was activated is kept for the runs in which the
/// fetch fails.
class FileRemoteValues : public StandIn, public platform::RemoteValues {
public:
    static constexpr const char* kFileName = "remote-config.json";

    explicit FileRemoteValues(std::shared_ptr<platform::Files> files) : files(std::move(files)) {}

    /// Only the fetch is answered with an error, where `failing` fails the first step already.
    bool fetchFails = false;

    void SetDefaults(std::map<std::string, std::string> values, Done done) override;
    void Fetch(int cacheSeconds, Done done) override;
    platform::FetchInfo LastFetch() const override { return lastFetch; }
    void Activate(Done done) override;
    std::string Value(const std::string& key) const override;

private:
    using Values = std::map<std::string, std::string>;

    /// Runs a step later; what it throws becomes the answer's error.
    void Answer(Done done, std::function<void()> step);
    static Values ParseValues(const std::string& name, const std::optional<std::string>& text);

    std::shared_ptr<platform::Files> files;
    Values defaults;
    Values fetched;
    Values active;
    platform::FetchInfo lastFetch;
};

} // namespace sandbox
