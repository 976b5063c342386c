#pragma once

#include "data/enums/ChestType.h"
#include "data/rewards/RewardItemDTO.h"

namespace menu {

/// What the chest panel shows of a chest.
struct ChestPanelDto {
    /// A text key.
    std::string Name;
    /// Counted from 0.
    int ChestChapter = 0;
    int Wave = 0;
    ChestRewardDTO Rewards;
    /// Hours.
    int UnlockTime = 0;
    std::function<void()> OnDeleteChestButtonClicked;
    int CurrentDeleteCount = 0;
    int MaxDeleteCount = 0;
    data::ChestType ChestType = data::ChestType::None;
};

/// What its action bar shows and does.
struct ChestPanelBarDto {
    int CurrentSpeedUpCount = 0;
    int MaxSpeedUpCount = 0;
    /// Hours.
    int TotalUnlockTime = 0;
    TimeSpan CurrentUnlockTime;
    int CurrentCostInGems = 0;
    int CurrentCostInGemsBoth = 0;
    std::function<void()> OnStartUnlockButtonClicked;
    std::function<void()> OnOpenNowButtonClicked;
    std::function<void()> OnSpeedUpButtonClicked;
};

} // namespace menu
