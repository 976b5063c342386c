/*
 * Writes recorder and tuner calls to the journal; the recorder throws while `failing`, whereas the
 * tuner returns a code.
 */
#include "sandbox/analytics/JournalRecording.h"

namespace sandbox {

void JournalRecorder::StartRecording() {
    // Written first, so a throw leaves the recording state as it was.
    Write("start");
    isRecording = true;
}

void JournalRecorder::StopRecording() {
    Write("stop");
    isRecording = false;
}

void JournalRecorder::TrackCustomEvent(const std::string& name, const std::optional<std::string>& propertiesJson) {
    platform::EventParameters parameters;
    // The JSON text is kept as one string and is not parsed.
    if (propertiesJson) parameters.emplace_back("properties", *propertiesJson);
    Write("event", name, parameters);
}

void JournalRecorder::SetGlobalEventProperty(const std::string& name, const std::string& value) {
    Write("tag", name, {{"value", value}});
}

int JournalTuner::Note(const std::string& call) {
    constexpr int kFailure = 1;
    // Checked before Write, which would throw here; the caller gets 1 instead.
    if (failing) return kFailure;
    Write(call);
    return kOk;
}

} // namespace sandbox
