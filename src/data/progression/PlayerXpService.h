#pragma once

#include <optional>
#include <string>

#include "data/progression/PlayerLevel.h"

namespace data {

struct PlayerXpLevelProgressDto {
    int currentLevelProgressXp = 0;
    int currentLevelStartXp = 0;
    int nextLevelRequiredXp = 0;
};

/// Works out amounts of experience, grants them, and tells the game and the analytics about it.
class PlayerXpService {
public:
    static constexpr const char* LogPrefix = "[XP_system]";
    static constexpr const char* XpGainedEventName = "XP_Gained";

    static inline Event<XpGainResult> OnPlayerLevelUp;
    static inline Event<XpGainResult> OnPlayerXpChanged;

    static PlayerLevel& GetPlayerLevel();
    static PlayerXpConfig GetConfig();

    static int CalculateLevelCost(int currentLevel, PlayerXpConfig config = GetConfig());
    static int64_t CalculateCumulativeCostForLevel(int level, PlayerXpConfig config = GetConfig());
    static int CalculateChapterWinXp(int chapterNumber, bool isFirstTime, PlayerXpConfig config = GetConfig());
    static int CalculateChapterFailureXp(int chapterNumber, int reachedWaveCount, int maxWaveCount,
                                         PlayerXpConfig config = GetConfig());
    static int CalculateOfflineXpPerHour(PlayerXpConfig config = GetConfig());
    static PlayerXpLevelProgressDto GetCurrentLevelProgress();

    static XpGainResult GrantXp(int amount, const std::string& source);
    /// Call it before the next chapter is unlocked, or a first win counts as a repeat.
    static XpGainResult GrantChapterWinXp(int chapterNumber, bool isTutorial);
    static XpGainResult GrantChapterFailureXp(int chapterNumber, int reachedWaveCount, int maxWaveCount,
                                              bool isTutorial);

    /// The latest grant that gave anything, kept until the profile display clears it.
    static std::optional<XpGainResult> TryGetLastXpGainResult();
    static void ClearLastXpGainResult();

    /// After an update, gives a player without any experience the level that matches their chapter.
    static bool TryRunOneTimeMigration(const std::string& previousGameVersion);

    static void LogXpGainedAnalytics(const XpGainResult& result, const std::string& reason);
    static void LogXpGainedAnalytics(int64_t xpAmount, int64_t currentXpBalance, const std::string& reason,
                                     int currentUserLevel);
    static std::string NormalizeReason(const std::string& reason);
    static void ShowLevelUpAnnouncement(const XpGainResult& result, PlayerXpConfig config);
    /// Raises `OnPlayerLevelUp` with a sample result, to try its listeners.
    static void InvokeTest();
};

} // namespace data
