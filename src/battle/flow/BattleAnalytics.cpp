/*
 * Reports the milestones of a battle, from its start to a win, loss or abort, to several analytics
 * services. Each report reads the chapter, mode and wave at the moment of the call, builds an
 * event name and a set of properties from them, and hands these to the services it concerns.
 * Nothing is remembered between calls, so a report must be made while the battle's selection and
 * managers still describe that battle. Tutorial battles go by chapter number -1 and often take a
 * branch of their own.
 */
#include "battle/flow/BattleAnalytics.h"

#include "analytics/AnalyticManager.h"
#include "analytics/providers/GameAnalytic.h"
#include "app/region/TimezoneManager.h"
#include "app/time/TimeManager.h"
#include "battle/GameManager.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/waves/WaveManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/PlayerInventory.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/records/RunningBattle.h"
#include "engine/Application.h"
#include "monetization/recording/SmartLookInit.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"

namespace battle::BattleAnalytics {

using namespace monetization;

namespace {

constexpr const char* kTutorialName = "Tutorial";
/// Every start up to this chapter is an action event; beyond it, only every fifth.
constexpr int kLastClosePlayedChapter = 10;
constexpr int kActionEventStep = 5;

struct DeckItemLog {
    // Optional, so that an item with nothing in it differs from a card whose values are 0.
    std::optional<int> CardType, RarityType, Level;
    FIELDS(CardType, RarityType, Level)
};

struct ActiveDeckLogWrapper {
    std::vector<DeckItemLog> turrets, abilities;
    FIELDS(turrets, abilities)
};

template <class Card>
std::vector<DeckItemLog> LogsOf(const CardList<Card>& cards) {
    std::vector<DeckItemLog> logs;
    for (const CardPtr<Card>& card : cards.Items())
        logs.push_back({static_cast<int>(card->CardType()), static_cast<int>(card->rarityType), card->level});
    // Sorted by the number of the card type; cards of equal type keep their order in the deck.
    std::ranges::stable_sort(logs, {}, &DeckItemLog::CardType);
    return logs;
}

int SelectedChapter() {
    return AppData::Instance()->GetCurrentLevelConfig().season;
}

int WaveIndex() {
    const Ref<WaveManager> waves = WaveManager::Instance();
    // Without a wave manager this is 0, the same as for the first wave.
    return waves ? waves->CurrentWaveIndex() : 0;
}

std::string EventName(std::string_view moment) {
    // Chapter 7 and "start" give "chapter_7_start"; a tutorial gives "chapter_-1_start".
    return fmt::format("chapter_{}_{}", ChapterNumber(), moment);
}

analytics::AnalyticData ChapterData(const std::string& eventName) {
    return {{"chapterData", eventName}, {"Chapter", ChapterText()}, {"GameMode", ModeName()}};
}

// The caller passes the time, because a start and a win use the TimeManager's clock and a loss
// uses the device's.
analytics::AnalyticData ChapterProperties(const std::string& eventName, DateTime now) {
    return {{"DeviceID", Device().device->deviceId},
            {"DateTime", now.ToString()},
            {"country", app::TimezoneManager::GetCity()},
            {"chapterData", eventName},
            {"Chapter", ChapterText()},
            {"GameMode", ModeName()}};
}

void LeaveBreadcrumb(analytics::EventTypes type) {
    // Adds the frame and the time scale, which the event properties don't carry.
    analytics::AnalyticManager::LogCrash(fmt::format("{} {} breadcrumb chapter={}, gameMode={}, frame={}, timeScale={}",
                                                     GameManager::StackDebugPrefix, type, ChapterText(), ModeName(),
                                                     Time::Frame(), Time::Scale()));
}

void RecordLevel(const std::string& eventName) {
    SmartLookInit::TrackEvent(eventName, {{"level_index", ChapterText()}});
}

void LogProgressionEnd(bool isWin) {
    // A lost tutorial is reported to GameAnalytic only, while a chapter also records an event for
    // either result.
    if (IsTutorialBattle()) {
        analytics::GameAnalytic::LogTutorialState(isWin, kTutorialName);
        if (isWin) SmartLookInit::TrackEvent("tutorial_complete");
    } else {
        analytics::GameAnalytic::LogChapterState("Chapter_" + ChapterTextWithMode(), isWin);
        RecordLevel(isWin ? "level_complete" : "level_fail");
    }
}

} // namespace

int ChapterNumber() {
    // The -1 keeps tutorial reports apart from the chapter that is selected in the level config.
    return IsTutorialBattle() ? -1 : SelectedChapter();
}

std::string ChapterText() {
    return std::to_string(ChapterNumber());
}

std::string ChapterTextWithMode() {
    // Only modes other than Normal get a prefix: chapter 3 is "3" in Normal, and the mode's name
    // followed by "_3" elsewhere.
    return AppData::Instance()->gameMode == GameMode::Normal ? ChapterText() : ModeName() + "_" + ChapterText();
}

std::string ModeName() {
    return EnumName(AppData::Instance()->gameMode);
}

void Record(const std::string& name, const analytics::AnalyticData& data, const std::string& suffix) {
    // Tracked twice: once with the chapter in the name and no data, as in "ChapterStart_Ch3", and
    // once under the plain name with the data. The suffix goes on the first alone.
    SmartLookInit::TrackEvent(name + "_Ch" + ChapterText() + suffix);
    SmartLookInit::TrackEvent(name, data);
}

void LogChapterStart() {
    if (IsTutorialBattle()) {
        analytics::GameAnalytic::LogTutorialStart(kTutorialName);
        SmartLookInit::TrackEvent("tutorial_start");
    } else {
        analytics::GameAnalytic::LogChapterStart("Chapter_" + ChapterTextWithMode());
        RecordLevel("level_start");
    }

    const std::string name = EventName("start");
    const analytics::AnalyticData properties = ChapterProperties(name, app::TimeManager::UtcNow());
    AppData::SendAttributionEvent(name, properties);
    const int chapter = ChapterNumber();
    // Chapters 10 and 15 pass, 11 to 14 don't. A tutorial passes as well, since -1 is below the
    // limit.
    if (chapter <= kLastClosePlayedChapter || chapter % kActionEventStep == 0)
        analytics::AnalyticManager::LogActonEvent(name);
    LeaveBreadcrumb(analytics::EventTypes::ChapterStart);
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::ChapterStart, properties);
    Record("ChapterStart", properties);
}

std::string ActiveDeckJson() {
    const PlayerDeckItem& deck = CurrentDeck();
    ActiveDeckLogWrapper wrapper{LogsOf(*deck.PlayerTurrets), LogsOf(*deck.PlayerAbilities)};
    // One empty item is added to a list of none or one, so a deck with a single ability logs two
    // entries.
    if (wrapper.abilities.size() <= 1) wrapper.abilities.emplace_back();
    return ToJson(wrapper).Dump(true);
}

void LogActiveDeck() {
    if (IsTutorialBattle()) return;
    analytics::AnalyticData data = ChapterData(EventName("start"));
    data["ActiveDeck"] = ActiveDeckJson();
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::ActiveDeck, data);
}

void LogSplashEnd() {
    const std::string place =
        IsTutorialBattle() ? "tutorial" : fmt::format("chapter_{}, {}", ChapterText(), ModeName());
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::SplashEnd, {{"location", "Game_" + place}});
}

void LogVictoryAnalytics() {
    const std::string name = EventName("complete");
    // Built once, so that each service that receives the properties gets the same time.
    const analytics::AnalyticData properties = ChapterProperties(name, app::TimeManager::UtcNow());
    LogProgressionEnd(true);
    LeaveBreadcrumb(analytics::EventTypes::ChapterComplete);
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::ChapterComplete, properties);
    analytics::AnalyticManager::LogActonEvent(name);
    Record("ChapterComplete", properties);
    AppData::SendAttributionEvent(name, properties);
}

void LogLoss() {
    // A tutorial goes without the mode prefix and is reported as "chapter_-1".
    const std::string chapter = IsTutorialBattle() ? ChapterText() : ChapterTextWithMode();
    analytics::GameAnalytic::LogChapterFail("chapter_" + chapter, fmt::format("wave_{}", WaveIndex()));
    // Takes the selected chapter directly, so in a tutorial the name carries that number while the
    // "Chapter" property still says -1.
    const std::string name = fmt::format("chapter_{}_lose", SelectedChapter());
    const analytics::AnalyticData properties = ChapterProperties(name, Time::DeviceUtcNow());
    LogProgressionEnd(false);
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::ChapterFail, properties);
    Record("ChapterFail", properties);
    analytics::AnalyticManager::LogActonEvent(name);
}

void ReportEarlyLoss() {
    constexpr const char* kMark = "lost_level_1";
    // Goes by the chapter in the player's inventory, not by the one being played.
    if (!SmartLookInit::IsConfiguredLoseChapter(CurrentInventory().currentChapter)) return;
    SmartLookInit::AttachSessionTag(kMark, "true");
    SmartLookInit::ReportRisk(kMark);
    SmartLookInit::TrackEvent(kMark);
    // Stopped last, so that the tag, the risk and the event are sent while the session is still
    // being recorded.
    SmartLookInit::StopRecording();
}

void LogMainHallDestruction() {
    std::vector<int> wavesOnField;
    // Includes the current wave. The list grows in rising order, so its front is the lowest wave
    // with enemies and its back the highest.
    for (int wave = 0; wave <= WaveIndex(); ++wave) {
        if (!EnemyManager::Instance()->EnemiesOfWaves().GetEnemyIds(wave).empty()) wavesOnField.push_back(wave);
    }

    analytics::AnalyticData data{{"Chapter", ChapterText()}, {"GameMode", ModeName()}};
    // Enemies of waves 2 and 4 give MinWave 2 and MaxWave 4. With wave 4 alone only MaxWave is
    // sent, and with no enemies neither is.
    if (wavesOnField.size() > 1) data["MinWave"] = std::to_string(wavesOnField.front());
    if (!wavesOnField.empty()) data["MaxWave"] = std::to_string(wavesOnField.back());
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::MainHallDestruction, data);
}

void LogChapterAbort() {
    // An abort carries the same "complete" name in its data as a win; the event type and the
    // "source" entry tell them apart.
    analytics::AnalyticData data = ChapterData(EventName("complete"));
    data["Wave"] = std::to_string(WaveIndex());
    data["source"] = "setting";
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::ChapterAborted, data);
    Record("ChapterAborted", data);
}

} // namespace battle::BattleAnalytics
