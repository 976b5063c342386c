/*
 * Numbers the features that the game tells apart, from the speed-up to the chapter's top class
 * view, with 0 for none.
 */
#pragma once

#include "engine/core/Enum.h"

namespace data {

ENUM(FeatureType, None = 0, SpeedUp = 1, ExtraCard = 2, Quest = 3, EpicChallenges = 4, OfflineEarning = 5, ShopTab = 6,
     SkillTab = 7, SecondAbility = 8, DailyShopFifthSlot = 9, MultipleDeckSlot = 10, DailyShopSixthSlot = 11,
     UnequipButton = 12, Subscription = 13, DisassembleButton = 14, GuidePopup = 15, ChapterTopClassView = 16)

} // namespace data
