#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>

namespace platform {

enum class FetchStatus { Success, Failure, Pending };

struct FetchInfo {
    FetchStatus status = FetchStatus::Pending;
    std::string failureReason = "None";
    /// Seconds since 1970 in UTC.
    std::int64_t fetchTime = 0;
};

/// Tuning values set from afar. Fetched values take effect when they are activated, and stay active between runs.
class RemoteValues {
public:
    /// Called on a later frame, with an empty text on success and the reason otherwise.
    using Done = std::function<void(std::string error)>;

    virtual ~RemoteValues() = default;

    virtual void SetDefaults(std::map<std::string, std::string> defaults, Done done) = 0;
    /// Values fetched less than `cacheSeconds` ago may be served again.
    virtual void Fetch(int cacheSeconds, Done done) = 0;
    virtual FetchInfo LastFetch() const = 0;
    virtual void Activate(Done done) = 0;

    /// The active value, else the default, else an empty text.
    virtual std::string Value(const std::string& key) const = 0;
};

} // namespace platform
