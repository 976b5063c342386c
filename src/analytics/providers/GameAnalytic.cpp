/*
 * Turns game progress, currency flows, purchases and general events into calls on the progression
 * service. Progress goes through `LogProgression`, general events and purchases through the local
 * `Send`, and currency flows through `GameAnalyticsManager`. The first two routes look the service
 * up on each call and do nothing when the device has none, so their callers need no test of their
 * own.
 */
#include "analytics/providers/GameAnalytic.h"

#include "analytics/GameAnalyticsManager.h"
#include "platform/Platform.h"

namespace analytics {
namespace {

using Progression = platform::ProgressionAnalytics;
using GameAnalyticsManager::ResourceFlowType;

// `levels` runs from the widest to the narrowest: a kind, a name and, for some events, a wave or
// step. Wave "7" of chapter "3" is sent as "Chapter", "3", "7".
void LogProgression(Progression::Status status, const std::vector<std::string>& levels) {
    const auto service = Device().progressionAnalytics;
    if (service) RunGuarded({}, [&] { service->NewProgressionEvent(status, levels); });
}

Progression::Status OutcomeOf(bool success) {
    return success ? Progression::Status::Complete : Progression::Status::Fail;
}

/// A failure of the call is itself reported to the service.
void Send(const std::function<void(Progression&)>& call) {
    const auto service = Device().progressionAnalytics;
    try {
        if (service) call(*service);
    } catch (const std::exception& failure) {
        Log::Error(failure.what());
        // `service` cannot be null here: without one, nothing in the try block runs that could
        // throw.
        service->NewDesignEvent("Exception", {{"Error Message", failure.what()}});
        Log::Error(failure.what());
    }
}

} // namespace

void GameAnalytic::LogChapterStart(const std::string& chapterName) {
    LogProgression(Status::Start, {"Chapter", chapterName});
}

// Reports the chapter as a whole with two levels; `LogChapterFail` adds the wave as a third.
void GameAnalytic::LogChapterState(const std::string& chapterName, bool success) {
    LogProgression(OutcomeOf(success), {"Chapter", chapterName});
}

// A wave is reported with the `Start` status, and no matching `Complete` is sent for it from here.
void GameAnalytic::LogWaveProgress(const std::string& chapterName, const std::string& waveIndex) {
    LogProgression(Status::Start, {"Chapter", chapterName, waveIndex});
}

void GameAnalytic::LogChapterFail(const std::string& chapterName, const std::string& waveIndex) {
    LogProgression(Status::Fail, {"Chapter", chapterName, waveIndex});
}

void GameAnalytic::LogTutorialStart(const std::string& tutorialName) {
    LogMenuTutorial(Status::Start, tutorialName);
}

// The outcome comes before the name here, the reverse of `LogChapterState`.
void GameAnalytic::LogTutorialState(bool success, const std::string& tutorialName) {
    LogMenuTutorial(OutcomeOf(success), tutorialName);
}

// Like a wave, a step is sent as a `Start` with three levels, so the tutorial's own two-level
// events stay distinct from it.
void GameAnalytic::LogTutorialStep(const std::string& stepName, const std::string& tutorialName) {
    LogProgression(Status::Start, {"Tutorial", tutorialName, stepName});
}

void GameAnalytic::LogMenuTutorial(Status status, const std::string& tutorialName) {
    LogProgression(status, {"Tutorial", tutorialName});
}

// The flow type carries the direction, and the amount is passed on unchanged.
void GameAnalytic::LogSink(const std::string& currency, int amount, const std::string& category,
                           const std::string& itemId) {
    GameAnalyticsManager::NewResourceEvent(ResourceFlowType::Sink, currency, amount, category, itemId);
}

void GameAnalytic::LogSource(const std::string& currency, int amount, const std::string& category,
                             const std::string& itemId) {
    GameAnalyticsManager::NewResourceEvent(ResourceFlowType::Source, currency, amount, category, itemId);
}

void GameAnalytic::Init() {
    if (Device().progressionAnalytics) Device().progressionAnalytics->Initialize();
}

// The key is not used: whatever the property is called, its value goes to custom dimension 01.
void GameAnalytic::SetUserProperty(const std::string&, const std::string& value) {
    if (Device().progressionAnalytics) Device().progressionAnalytics->SetCustomDimension01(value);
}

void GameAnalytic::LogEvent(const std::string& eventName, const AnalyticData& data) {
    Send([&](Progression& service) { service.NewDesignEvent(eventName, data.ToParameters()); });
}

void GameAnalytic::LogRevenue(const RevenueReport& revenue) {
    // The clamp comes before the cast because converting a double outside the range of int is
    // undefined. A price of 3000000000 becomes 2147483647, and the cast drops any fraction.
    const int amount = int(std::clamp<double>(revenue.price, INT32_MIN, INT32_MAX));
    Send([&](Progression& service) { service.NewBusinessEvent("USD", amount, "Gems", revenue.productID, "default"); });
}

// The type and meta arguments become the category and item of the resource event, as they do in
// `SpendCurrency`.
void GameAnalytic::EarnCurrency(const std::string& currencyType, int count, const std::string& earnType,
                                const std::string& earnMeta) {
    LogSource(currencyType, count, earnType, earnMeta);
}

void GameAnalytic::SpendCurrency(const std::string& currencyType, int count, const std::string& spendType,
                                 const std::string& spendMeta) {
    LogSink(currencyType, count, spendType, spendMeta);
}

} // namespace analytics
