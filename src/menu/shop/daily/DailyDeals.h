#pragma once

#include "data/design/shop/ShopSection.h"
#include "data/enums/FeatureType.h"
#include "data/records/ShopRecords.h"
#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

namespace menu {

/// A card of the set as it is on sale now: what was drawn, at today's amount and price.
struct DailyDeal {
    DailyShopCardDto card;
    RewardItemDTO reward;
};

/// The rules of the daily deals: the set that the profile holds for one period, its draw, prices and grants.
namespace DailyDeals {

inline constexpr double RefreshIntervalPerHour = 8;

/// Opens a new period, with a new set, if the last one is over.
const LastDailyShopUpdate& Refresh(const ShopSection& section);
/// The period's one redraw. False if it has been used.
bool Redraw(const ShopSection& section);
/// The saved set, by slot. A card that can no longer be sold has the reward type `None`.
std::vector<DailyDeal> Current(const ShopSection& section);

/// 0, 10, 15, 20 or 25.
int CalculateDiscount();
/// `None` for a slot that is always open.
FeatureType FeatureOfSlot(int slotIndex);
bool IsDailySlotLock(int slotIndex);
/// Logs why not, for a card whose stored type is missing or unknown.
bool CanGrant(const DailyShopCardDto& card);
/// Grants the card, marks it as bought and saves.
void Grant(const DailyShopCardDto& card);

} // namespace DailyDeals

} // namespace menu
