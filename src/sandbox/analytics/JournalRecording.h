/*
 * Declares a session recorder and a performance tuner that only leave journal lines. The recorder
 * keeps a flag so that IsRecording can answer, while the tuner keeps nothing and reports through
 * return codes.
 */
#pragma once

#include "platform/analytics/PerformanceTuner.h"
#include "platform/analytics/SessionRecorder.h"
#include "sandbox/analytics/Journal.h"

namespace sandbox {

/// A session recorder that notes when it would record, and takes no picture.
class JournalRecorder : public platform::SessionRecorder, public Journal {
public:
    using Journal::Journal;

    // The argument is dropped, and only the call itself is written.
    void Setup(const std::string&) override { Write("setup"); }
    void SetUserIdentifier(const std::string& identifier) override { Write("user", identifier); }
    bool IsRecording() const override { return isRecording; }
    void StartRecording() override;
    void StopRecording() override;
    void TrackCustomEvent(const std::string& name, const std::optional<std::string>& propertiesJson) override;
    void SetGlobalEventProperty(const std::string& name, const std::string& value) override;

private:
    // Follows the last start or stop that was written; Setup does not change it.
    bool isRecording = false;
};

/// A performance tuner that tunes nothing.
class JournalTuner : public platform::PerformanceTuner, public Journal {
public:
    using Journal::Journal;

    int Start() override { return Note("start"); }
    int Stop() override { return Note("stop"); }

private:
    // Writes the call and returns kOk, or returns a failure code without writing while `failing`.
    int Note(const std::string& call);
};

} // namespace sandbox
