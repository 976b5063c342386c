#include "battle/flow/waves/WaveAnalytics.h"

#include "analytics/AnalyticManager.h"
#include "analytics/providers/GameAnalytic.h"
#include "battle/GameManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/waves/WaveManager.h"
#include "data/AppData.h"

namespace battle::WaveAnalytics {

using namespace monetization;
using BattleAnalytics::ChapterText;

namespace {

void LogWave(analytics::EventTypes type, int wave) {
    const analytics::AnalyticData properties{
        {"Wave", std::to_string(wave)}, {"Chapter", ChapterText()}, {"GameMode", BattleAnalytics::ModeName()}};
    analytics::AnalyticManager::LogEvent(type, properties);
    BattleAnalytics::Record(EnumName(type), properties, fmt::format("_W{}", wave));
}

} // namespace

void LogWaveStart(int wave) {
    const std::string breadcrumb =
        fmt::format("{} WaveStart breadcrumb wave={}, chapter={}, frame={}, timeScale={}",
                    GameManager::StackDebugPrefix, wave, ChapterText(), Time::Frame(), Time::Scale());
    BetterDebug::Log(breadcrumb);
    analytics::AnalyticManager::LogCrash(breadcrumb);
    LogWave(analytics::EventTypes::WaveStart, wave);
}

void LogWaveComplete(int wave) {
    LogWave(analytics::EventTypes::WaveComplete, wave);
}

void LogWaveProgression(int wave) {
    analytics::GameAnalytic::LogWaveProgress("Chapter_" + BattleAnalytics::ChapterTextWithMode(),
                                             fmt::format("wave_{}", wave));
}

void LogWaveStartAttribution(int wave) {
    AppData::SendAttributionEvent(fmt::format("chapter_{}_wave_{}", ChapterText(), wave),
                                  {{"chapterIndex", ChapterText()}, {"startedWave", std::to_string(wave)}});
}

void LogDiagnostic(const char* eventName, const analytics::AnalyticData& data) {
    if (!GameManager::Instance()->IsTutorial()) analytics::AnalyticManager::LogEvent(eventName, data);
}

void LogOnFirstWave(const char* eventName, const analytics::AnalyticData& data) {
    if (WaveManager::Instance()->CurrentWaveIndex() == 0) LogDiagnostic(eventName, data);
}

} // namespace battle::WaveAnalytics
