#include "monetization/recording/SmartLookInit.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/remote/DeviceConfig.h"
#include "engine/core/Strings.h"
#include "engine/input/Input.h"
#include "foundation/config/BuildFacts.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/text/Utf8.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"
#include "platform/analytics/SessionRecorder.h"

namespace monetization {

REGISTER_COMPONENT(SmartLookInit)

namespace {

platform::SessionRecorder& Recorder() {
    if (!Device().sessionRecorder) throw std::runtime_error("this device has no session recorder");
    return *Device().sessionRecorder;
}

bool HasInput() {
    return Input::TouchCount() > 0 || Input::BackPressed() || !Input::Typing().empty();
}

std::optional<std::string> ToJsonText(const analytics::AnalyticData& properties) {
    if (properties.Entries().empty()) return std::nullopt;
    Json json;
    for (const auto& [key, value] : properties.Entries())
        json.Set(key, value);
    return json.Dump();
}

} // namespace

ScreenRecordConfig SmartLookInit::Config() {
    const Ref<AppData> appData = AppData::Instance();
    return appData ? appData->ScreenRecordConfigData() : ScreenRecordConfig::Default();
}

bool SmartLookInit::IsConfiguredLoseChapter(int chapter) {
    return chapter >= 1 && chapter == Config().ScreenRecordLoseChapter;
}

bool SmartLookInit::IsConfiguredSessionUser() {
    const DataHub* hub = FindHub();
    return hub && hub->userProfile && hub->userProfile->TotalPlaySessions == Config().SessionToRecord;
}

bool SmartLookInit::IsSampledUser(const std::string& identifier, int samplePercent) {
    uint32_t hash = 23;
    for (const char16_t unit : Utf8::ToUtf16(identifier.empty() ? Device().device->deviceId : identifier)) {
        hash = hash * 31 + unit;
    }
    return std::abs(int32_t(hash) % 100) < samplePercent;
}

void SmartLookInit::SetData(const RemoteValue<bool>& value) {
    mayRecord = value.Value();
    Init();
}

void SmartLookInit::Init() {
    if (std::exchange(initialized, true)) return;
    try {
        const std::string& deviceId = Device().device->deviceId;
        Recorder().Setup(Setting("sessionRecording.projectKey"));
        Recorder().SetUserIdentifier(deviceId);
        BetterDebug::Log("Initializing SmartLook...");
        windowStart = lastInput = Time::RealNow();
        sampled = IsSampledUser(deviceId, Config().RecordChance);
        RefreshEligibility();
        StartRecording();
    } catch (const std::exception& error) {
        BetterDebug::LogWarning(std::string("SmartLook initialization failed: ") + error.what());
        mayRecord = false;
    }
}

void SmartLookInit::OnFrame() {
    if (!initialized || windowExpired) return;
    RefreshEligibility();
    if (!eligible) return;
    if (sampled && !sampleRecordingStarted) StartRecording();
    if (HasInput()) lastInput = Time::RealNow();

    if (!IsWithinRecordingWindow()) {
        windowExpired = true;
        return StopRecording();
    }
    if (!noInputRiskReported && Time::RealNow() - lastInput > Config().ScreenRecordNoInputFor) {
        noInputRiskReported = true;
        ReportRisk("no_input_30s");
    }
}

bool SmartLookInit::CanUseSmartlook() const {
    return initialized && mayRecord && !BetterDebug::CanLog() && Device().sessionRecorder;
}

bool SmartLookInit::IsWithinRecordingWindow() const {
    return Time::RealNow() - windowStart <= Config().ScreenRecordTime * 60.0;
}

void SmartLookInit::RefreshEligibility() {
    const Ref<AppData> appData = AppData::Instance();
    if (appData && appData->HasInitialized) eligible = IsConfiguredSessionUser();
}

bool SmartLookInit::AcceptsReports() {
    if (!CanUseSmartlook()) return false;
    RefreshEligibility();
    return eligible && IsWithinRecordingWindow();
}

void SmartLookInit::StartRecording() {
    if (!(sampled || riskDetected) || !AcceptsReports() || Recorder().IsRecording()) return;
    sampleRecordingStarted = true;
    Recorder().StartRecording();
    BetterDebug::Log("SmartLook recording started");
}

void SmartLookInit::StopRecording() {
    const Ref<SmartLookInit> self = Instance();
    if (!self || !self->initialized || BetterDebug::CanLog() || !Device().sessionRecorder) return;
    if (!Recorder().IsRecording()) return;
    RunGuarded(self, [] { Recorder().StopRecording(); });
    BetterDebug::Log("SmartLook recording stopped");
}

void SmartLookInit::ReportRisk(const std::string&) {
    const Ref<SmartLookInit> self = Instance();
    if (!self || !self->AcceptsReports()) return;
    self->riskDetected = true;
    RunGuarded(self, [self] { self->StartRecording(); });
}

void SmartLookInit::TrackEvent(const std::string& eventName, const analytics::AnalyticData& properties) {
    if (!Instance() || !Instance()->AcceptsReports() || Trim(eventName).empty()) return;
    try {
        Recorder().TrackCustomEvent(eventName, ToJsonText(properties));
    } catch (const std::exception& error) {
        BetterDebug::LogWarning("SmartLook event '" + eventName + "' failed: " + error.what());
    }
}

void SmartLookInit::AttachSessionTag(const std::string& name, const std::string& value) {
    if (!Instance() || !Instance()->AcceptsReports() || Trim(name).empty()) return;
    try {
        Recorder().SetGlobalEventProperty(name, value);
    } catch (const std::exception& error) {
        BetterDebug::LogWarning("SmartLook session tag '" + name + "' failed: " + error.what());
    }
}

} // namespace monetization
