#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "foundation/Prelude.h"

namespace data {

ENUM(TutorialStatus, NotStarted = 0, InProgress = 1, Completed = 2, Skipped = 3)

/// The saved state of one menu tutorial.
struct TutorialState {
    std::string key;
    TutorialStatus status = TutorialStatus::NotStarted;
    int currentStep = 0;
    int definitionVersion = 0;
    int64_t completedAtUnix = 0;

    FIELDS(key, status, currentStep, definitionVersion, completedAtUnix)
};

/// The keys under which menu tutorials are saved, and the integer ids that older saves used for them.
struct TutorialKeys {
    static constexpr const char* Chest = "chest";
    static constexpr const char* FreeGem = "free_gem";
    static constexpr const char* UpgradeCard = "upgrade_card";
    static constexpr const char* UpgradeSkill = "upgrade_skill";
    static constexpr const char* Merge = "merge";
    static constexpr const char* OfflineEarning = "offline_earning";
    static constexpr const char* MilestoneReward = "milestone_reward";
    static constexpr const char* Battle = "battle";

    static std::optional<int> TryGetLegacyId(std::string_view key);
    static std::optional<std::string> LegacyIntIdToKey(int legacyId);
};

} // namespace data
