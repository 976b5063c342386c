#pragma once

#include "data/design/rewards/LuckySpinConfig.h"
#include "data/rewards/RewardItemDTO.h"

namespace features {

/// The wheel's draw and prizes, and the limits of its ticket packs.
namespace LuckySpinRules {

/// What a slice pays at the player's present progress.
int AmountOf(RewardType kind);
/// `roll` runs from 0 to 1.
RewardType GetLuckySpinItemType(const std::vector<LuckySpinItemData>& items, float roll);
/// Gives the display items of what it granted. The caller saves.
RewardItems GrantPrize(RewardType kind);

int ChancesLeft(const LuckySpinShopData& pack);
/// Grants, counts and saves a pack, and gives its display items.
RewardItems GrantPack(const LuckySpinShopData& pack);
TimeSpan GetAdCooldownRemain();
/// Renews the free pack when that is due, and answers whether it is still untouched.
bool FetchDailyAdDateTime();

} // namespace LuckySpinRules

} // namespace features
