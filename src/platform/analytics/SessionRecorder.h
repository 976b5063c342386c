#pragma once

#include <optional>
#include <string>

namespace platform {

/// The service that records the screen of chosen play sessions. Any call may throw.
class SessionRecorder {
public:
    virtual ~SessionRecorder() = default;

    virtual void Setup(const std::string& projectKey) = 0;
    virtual void SetUserIdentifier(const std::string& identifier) = 0;
    virtual bool IsRecording() const = 0;
    virtual void StartRecording() = 0;
    virtual void StopRecording() = 0;
    virtual void TrackCustomEvent(const std::string& name, const std::optional<std::string>& propertiesJson) = 0;
    virtual void SetGlobalEventProperty(const std::string& name, const std::string& value) = 0;
};

} // namespace platform
