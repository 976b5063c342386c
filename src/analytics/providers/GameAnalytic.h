/*
 * Declares a provider with two faces: static calls for chapters, waves, tutorials and currency
 * flows, and overrides for callers that hold an analytics interface. Both share the same device
 * service and the object has no fields, so a static call needs no instance to be built first. The
 * currency overrides pass to the static calls, which keeps one path for both.
 */
#pragma once

#include "analytics/IAnalytics.h"
#include "platform/analytics/ProgressionAnalytics.h"

namespace analytics {

// The answer that `OnTrackingPermissionAnswered` receives; its value is not read there.
ENUM(TrackingPermission, NotDetermined = 0, Restricted = 1, Denied = 2, Authorized = 3)

/// The provider of the progression-analytics service. Battles and tutorials send their progression events through
/// its static calls, which do not pass through the hub.
class GameAnalytic : public IAnalytics, public IResourceAnalytic {
public:
    using Status = platform::ProgressionAnalytics::Status;

    static void LogChapterStart(const std::string& chapterName);
    static void LogChapterState(const std::string& chapterName, bool success);
    static void LogWaveProgress(const std::string& chapterName, const std::string& waveIndex);
    // Names the wave where the run ended; `LogChapterState` with false reports a failure without
    // one.
    static void LogChapterFail(const std::string& chapterName, const std::string& waveIndex);
    static void LogTutorialStart(const std::string& tutorialName);
    static void LogTutorialState(bool success, const std::string& tutorialName);
    static void LogTutorialStep(const std::string& stepName, const std::string& tutorialName);
    // The shared base of `LogTutorialStart` and `LogTutorialState`, which differ in the status
    // they pass.
    static void LogMenuTutorial(Status status, const std::string& tutorialName);

    static void LogSink(const std::string& currency, int amount, const std::string& category,
                        const std::string& itemId);
    static void LogSource(const std::string& currency, int amount, const std::string& category,
                          const std::string& itemId);
    /// These send the currency's member name.
    template <NamedEnum E>
    static void LogSink(E currency, int amount, const std::string& category, const std::string& itemId) {
        // The name is text, not an enum, so this picks the overload above and does not call
        // itself.
        LogSink(EnumName(currency), amount, category, itemId);
    }
    template <NamedEnum E>
    static void LogSource(E currency, int amount, const std::string& category, const std::string& itemId) {
        LogSource(EnumName(currency), amount, category, itemId);
    }

    /// For a platform that asks the player first: the service starts whatever the outcome.
    void OnTrackingPermissionAnswered(TrackingPermission) { Init(); }

    std::string Name() const override { return AnalyticProviderConstants::GameAnalytics; }
    void Init() override;
    void SetUserProperty(const std::string& key, const std::string& value) override;
    void LogEvent(const std::string& eventName, const AnalyticData& data) override;
    void LogRevenue(const RevenueReport& revenue) override;
    // Both currency overrides take their arguments in the order of `LogSource` and `LogSink`:
    // currency, count, category, item.
    void EarnCurrency(const std::string& currencyType, int count, const std::string& earnType,
                      const std::string& earnMeta) override;
    void SpendCurrency(const std::string& currencyType, int count, const std::string& spendType,
                       const std::string& spendMeta) override;
};

} // namespace analytics
