/*
 * Turns chapter results into experience, adds it to the player level in the profile, and reports
 * the change. Chapter wins and failures compute an amount and pass it to `GrantXp`, which updates
 * the level, saves, logs and raises the events in that order. The migration takes a separate path:
 * it sets the total directly and raises neither event itself. The calculations take a config by
 * value, by default a fresh copy from `GetConfig`.
 */
#include "data/progression/PlayerXpService.h"

#include "analytics/AnalyticManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "engine/core/Strings.h"
#include "engine/ui/Canvas.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"
#include "foundation/text/BoolText.h"

namespace data {
namespace {

constexpr Color kSuccessColor = Color::Green();

// Holds the latest grant with a gain, outside the profile. `GrantXp` fills it and
// `ClearLastXpGainResult` empties it.
RunState<std::optional<XpGainResult>> _lastXpGainResult;

// The progression comes by mutable reference because `HasAnyXpPoints` is not const.
void LogMigrationCheck(const std::string& previousVersion, bool isUpdate, ProgressionData& progression) {
    PlayerLevel& level = progression.playerLevel;
    const bool hasAnyXpPoints = level.HasAnyXpPoints();
    BetterDebug::LogWarning(fmt::format(
        "{} MigrationCheck previousVersion={}, currentVersion={}, isUpdate={}, applied={}, lastUnlockedChapter={}, "
        "playerLevel={}, experience={}, totalXp={}, hasAnyXpPoints={}",
        PlayerXpService::LogPrefix, previousVersion, AppVersion(), BoolText(isUpdate),
        BoolText(progression.playerXpMigrationApplied), progression.lastUnlockedChapter, level.currentLevel,
        level.experience, level.totalExperience, BoolText(hasAnyXpPoints)));
}

void LogMigrationApplied(const std::string& previousVersion, int chapter, int64_t cumulativeXp,
                         const PlayerLevel& level) {
    // The chapter is printed twice, as the unlocked chapter and as the migrated level, because the
    // migration maps one to the other unchanged.
    const std::string text = fmt::format(
        "{} MigrationApplied previousVersion={}, lastUnlockedChapter={}, migratedLevel={}, cumulativeXp={}, "
        "resultingLevel={}, remainingXp={}, totalXp={}",
        PlayerXpService::LogPrefix, previousVersion, chapter, chapter, cumulativeXp, level.currentLevel,
        level.experience, level.totalExperience);
    BetterDebug::Log(text, kSuccessColor);
}

} // namespace

PlayerLevel& PlayerXpService::GetPlayerLevel() {
    return CurrentProgression().playerLevel;
}

// Falls back to the default config while there is no `AppData`, so the calculations that use it as
// a default argument still work then.
PlayerXpConfig PlayerXpService::GetConfig() {
    return AppData::Instance() ? AppData::Instance()->PlayerXpConfigData() : PlayerXpConfig::Default();
}

int PlayerXpService::CalculateLevelCost(int currentLevel, PlayerXpConfig config) {
    return config.LevelCost(currentLevel);
}

// The experience needed to get from level 0 to `level`: level 3 sums the costs of levels 0, 1 and
// 2. Level 0 or below gives 0. The sum is 64-bit because many int costs can exceed an int.
int64_t PlayerXpService::CalculateCumulativeCostForLevel(int level, PlayerXpConfig config) {
    int64_t sum = 0;
    for (int below = 0; below < level; ++below)
        sum += config.LevelCost(below);
    return sum;
}

int PlayerXpService::CalculateChapterWinXp(int chapterNumber, bool isFirstTime, PlayerXpConfig config) {
    config.Validate();
    // The product is widened before the clamp, so a large chapter number cannot overflow. With
    // InitialGen 10 and a multiplier of 5, chapter 2 gives 20; a repeat with a FlawMultiplier of
    // 0.5 gives 10. Negative chapters count as 0.
    const int win = ClampToInt(config.InitialGen + int64_t{std::max(chapterNumber, 0)} * config.XPGenerationMultiplier);
    return isFirstTime ? win : RoundToInt(config.FlawMultiplier * static_cast<float>(win));
}

int PlayerXpService::CalculateChapterFailureXp(int chapterNumber, int reachedWaveCount, int maxWaveCount,
                                               PlayerXpConfig config) {
    // Also keeps the division below from a zero wave count.
    if (reachedWaveCount < 1 || maxWaveCount < 1) return 0;
    // A failure is measured against a repeat win, even in a chapter never won. If that is worth
    // 50, reaching 3 of 10 waves gives 15.
    const int full = CalculateChapterWinXp(chapterNumber, false, config);
    const float share = Clamp01(static_cast<float>(reachedWaveCount) / static_cast<float>(maxWaveCount));
    // A float cannot hold every large int exactly, so the clamp keeps rounding from paying more
    // than the full amount.
    return std::clamp(RoundToInt(share * static_cast<float>(full)), 0, full);
}

int PlayerXpService::CalculateOfflineXpPerHour(PlayerXpConfig config) {
    config.Validate();
    // Level 0 counts as level 1, so a new player still earns offline. With a multiplier of 20,
    // levels 0 and 1 give 20 and level 3 gives 60.
    return ClampToInt(int64_t{config.XPPerHourMultiplier} * std::max(GetPlayerLevel().currentLevel, 1));
}

PlayerXpLevelProgressDto PlayerXpService::GetCurrentLevelProgress() {
    const PlayerLevel& level = GetPlayerLevel();
    // The start stays at its default of 0, since `experience` already counts from the beginning of
    // the current level.
    return {.currentLevelProgressXp = level.experience, .nextLevelRequiredXp = CalculateLevelCost(level.currentLevel)};
}

XpGainResult PlayerXpService::GrantXp(int amount, const std::string& source) {
    // One copy serves both the level calculation and the gem reward, so a single grant uses the
    // same numbers throughout.
    const PlayerXpConfig config = GetConfig();
    const XpGainResult result = GetPlayerLevel().AddExperience(amount, config);
    Hub().SaveProfile();
    // Stored before the events, so a listener can already read it. A grant without gain leaves the
    // earlier result in place, though it still saves and raises `OnPlayerXpChanged`.
    if (result.GainedXp > 0) *_lastXpGainResult = result;
    LogXpGainedAnalytics(result, source);
    OnPlayerXpChanged(result);
    if (result.LevelUps > 0) {
        OnPlayerLevelUp(result);
        ShowLevelUpAnnouncement(result, config);
    }
    return result;
}

XpGainResult PlayerXpService::GrantChapterWinXp(int chapterNumber, bool isTutorial) {
    // Returns before `GrantXp`, so a tutorial causes no save, event or analytics.
    if (isTutorial) return XpGainResult::Empty(GetPlayerLevel(), GetConfig());
    // With chapter 4 as the last unlocked one, winning 4 is a first win and winning 3 is a repeat.
    const bool isFirstTime = chapterNumber >= CurrentProgression().lastUnlockedChapter;
    return GrantXp(CalculateChapterWinXp(chapterNumber, isFirstTime), fmt::format("chapter win {}", chapterNumber));
}

XpGainResult PlayerXpService::GrantChapterFailureXp(int chapterNumber, int reachedWaveCount, int maxWaveCount,
                                                    bool isTutorial) {
    if (isTutorial) return XpGainResult::Empty(GetPlayerLevel(), GetConfig());
    return GrantXp(CalculateChapterFailureXp(chapterNumber, reachedWaveCount, maxWaveCount),
                   fmt::format("chapter failure {}", chapterNumber));
}

std::optional<XpGainResult> PlayerXpService::TryGetLastXpGainResult() {
    return *_lastXpGainResult;
}

void PlayerXpService::ClearLastXpGainResult() {
    _lastXpGainResult->reset();
}

bool PlayerXpService::TryRunOneTimeMigration(const std::string& previousGameVersion) {
    if (!FindHub() || !CurrentProfile().progressionData) return false;
    ProgressionData& progression = CurrentProgression();
    PlayerLevel& level = progression.playerLevel;
    const int chapter = progression.lastUnlockedChapter;
    const bool isUpdate = !previousGameVersion.empty() && previousGameVersion != AppVersion();
    // Logged before the conditions are tested, so a skipped migration also leaves its inputs in
    // the log.
    LogMigrationCheck(previousGameVersion, isUpdate, progression);
    // An empty previous version does not count as an update. A player who already has experience
    // is skipped without setting the flag, so existing progress is not overwritten.
    if (!isUpdate || progression.playerXpMigrationApplied || chapter < 0 || level.HasAnyXpPoints()) return false;

    // Chapter 3 gives the summed cost of levels 0, 1 and 2. Chapter 0 gives 0, but still sets the
    // flag and saves.
    const int64_t target = CalculateCumulativeCostForLevel(chapter);
    level.SetTotalExperience(target, GetConfig());
    // Set before the save, so the flag and the new total are stored together.
    progression.playerXpMigrationApplied = true;
    LogMigrationApplied(previousGameVersion, chapter, target, level);
    LogXpGainedAnalytics(target, level.totalExperience, "migration", level.currentLevel);
    Hub().SaveProfile();
    return true;
}

void PlayerXpService::LogXpGainedAnalytics(const XpGainResult& result, const std::string& reason) {
    LogXpGainedAnalytics(result.GainedXp, result.TotalExperience, reason, result.NewLevel);
}

void PlayerXpService::LogXpGainedAnalytics(int64_t xpAmount, int64_t currentXpBalance, const std::string& reason,
                                           int currentUserLevel) {
    // Drops grants of nothing, and the migration of a player at chapter 0.
    if (xpAmount < 1) return;
    analytics::AnalyticManager::LogEvent(XpGainedEventName, {{"XPAmount", std::to_string(xpAmount)},
                                                             {"CurrentXpBalance", std::to_string(currentXpBalance)},
                                                             {"Reason", NormalizeReason(reason)},
                                                             {"CurrentUserLevel", std::to_string(currentUserLevel)}});
}

std::string PlayerXpService::NormalizeReason(const std::string& reason) {
    if (Trim(reason).empty()) return "unknown";
    // Both separators become spaces, so "chapter_win-3" is reported as "chapter win 3".
    return std::string(Trim(ReplaceAll(ReplaceAll(reason, "_", " "), "-", " ")));
}

void PlayerXpService::ShowLevelUpAnnouncement(const XpGainResult& result, PlayerXpConfig config) {
    // Where popups can be shown, the menu's level-up announcement pays the gems.
    if (Scenes::Find<Canvas>()) return;
    // Pays for every level gained in one grant: 2 level-ups at 5 gems each give 10.
    const int gems = ClampToInt(int64_t{result.LevelUps} * config.LevelUpGemReward);
    if (gems < 1) return;
    Hub().AddCurrency(gems, CurrencyType::Gem, false, SinkSourceReason::PlayerLevelUp);
    // `GrantXp` saved before the gems were added, so they need a save of their own.
    Hub().SaveProfile();
}

void PlayerXpService::InvokeTest() {
    // The values all differ, so a listener that shows the wrong field is easy to spot. They do not
    // describe a possible grant: the new level is below the old one.
    OnPlayerLevelUp({.GainedXp = 1,
                     .OldLevel = 7,
                     .NewLevel = 4,
                     .OldExperience = 6,
                     .RemainingXp = 9,
                     .NextLevelCost = 5,
                     .LevelUps = 2,
                     .OldTotalExperience = 8,
                     .TotalExperience = 10});
}

} // namespace data
