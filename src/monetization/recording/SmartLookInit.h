#pragma once

#include "analytics/AnalyticData.h"
#include "data/remote/ILocalData.h"
#include "foundation/scene/LastingManager.h"

namespace data {
struct ScreenRecordConfig;
}

namespace monetization {

/// Decides whether this session is recorded: it must be the configured one, inside the recording window, and either
/// in the random sample or marked by a risk. The static calls do nothing when there is no such component.
class SmartLookInit : public LastingManager<SmartLookInit>, public ILocalData<RemoteValue<bool>> {
public:
    static void TrackEvent(const std::string& eventName, const analytics::AnalyticData& properties = {});
    static void AttachSessionTag(const std::string& name, const std::string& value);
    /// Starts a recording even outside the sample.
    static void ReportRisk(const std::string& reason);
    static void StopRecording();

    static bool IsConfiguredLoseChapter(int chapter);
    static bool IsConfiguredSessionUser();
    static bool IsSampledUser(const std::string& identifier, int samplePercent);
    static ScreenRecordConfig Config();

    /// The remote switch, whose first arrival is this component's start-up.
    void SetData(const RemoteValue<bool>& value) override;
    bool CanUseSmartlook() const;
    bool IsWithinRecordingWindow() const;

    void OnFrame() override;

private:
    void Init();
    void RefreshEligibility();
    /// Whether events, tags and risks count at this moment.
    bool AcceptsReports();
    void StartRecording();

    bool mayRecord = false;
    bool initialized = false;
    bool eligible = false;
    bool sampled = false;
    bool sampleRecordingStarted = false;
    bool riskDetected = false;
    bool noInputRiskReported = false;
    bool windowExpired = false;
    double windowStart = 0;
    double lastInput = 0;
};

} // namespace monetization
