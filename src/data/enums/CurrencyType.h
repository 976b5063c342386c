/*
 * Names the currencies and the reasons for which they move. A reason carries neither currency nor
 * amount, so both have to be passed along with it.
 */
#pragma once

#include "engine/core/Enum.h"

namespace data {

// The numbers differ from those of RewardType: Gem is 2 here and 7 there, GoldenKey 3 here and 8
// there. Convert between the two by name, because a cast would pick another member.
ENUM(CurrencyType, None = 0, Coin = 1, Gem = 2, GoldenKey = 3, SilverKey = 4, ReviveCoin = 5, SpinnerTicket = 6,
     LegendaryToken = 7)

/// Why currency moved. It travels with each change to the analytics and is never saved.
ENUM(SinkSourceReason, Unknown = 0, UpgradeTurret = 1, UpgradeAbility = 2, Revive = 3, QuickEarning = 4, OpenChest = 5,
     OpenGachaChest = 6, Booster = 7, RefreshDeck = 8, InsufficientRedirected = 9, SkillUpgrade = 10, BuyCoin = 11,
     DailyShopItem = 12, InitialSource = 13, TransferAbility = 14, TransferTurret = 15, NewBossIntroduction = 16,
     ChestReward = 17, InGameReward = 18, LuckySpinner = 19, OfferPack = 20, ShopChest = 21, ShopCurrency = 22,
     ShopKit = 23, ShopSubscription = 24, OfflineEarning = 25, MileStone = 26, CheatConsole = 27, DailyReward = 28,
     Quest = 29, DisassembleAbility = 30, DisassembleTurret = 31, DeckSlot = 32, PlayerLevelUp = 33,
     ChangeUsername = 34, XPGained = 35, MiniShop = 36, SeasonPass = 37, MiniMidiMaxi = 38, Element = 39,
     DailyDrop = 40, HighPowerSupply = 41)

} // namespace data
