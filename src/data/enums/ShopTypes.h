/*
 * Gives shop code its shared vocabulary: prices, product lists, screen sections, product ids and a
 * few small scales. Members carry explicit numbers, and code elsewhere reads some of their names
 * at run time through `EnumName`, so a renamed member can change behaviour. The chapter pack
 * search, for one, compares the name of an item's `skuType` with a text such as "chapter_4_pack".
 * `SectionType` and `SectionTypes` are separate scales: Roulette is 7 in the first and 4 in the
 * second.
 */
#pragma once

#include "engine/core/Enum.h"

namespace data {

// Free (6) stands between GoldenKey (5) and SilverKey (7), so no plain range of numbers picks out
// the keys.
ENUM(PriceType, None = 0, USD = 1, Ad = 2, Coin = 3, Gem = 4, GoldenKey = 5, Free = 6, SilverKey = 7)

/// The kind of a list of store products.
ENUM(SectionType, None = 0, Coin = 1, Gem = 2, ChapterPacks = 3, DailyDeals = 4, Chests = 5, Kits = 6, Roulette = 7,
     Events = 8, HighPowerSupply = 9)

/// The kind of a section of the shop screen.
ENUM(SectionTypes, None = 0, ChapterPack = 1, Daily = 2, EnhancedKit = 3, Roulette = 4, GemSection = 5, CoinSection = 6,
     Upgrade_Card = 7, Gacha = 8, HighPowerSupply = 9, EventHalloween = 10, EventXmas = 11, EventBlackFriday = 12,
     EventVideoGameDay = 13, EventOffer = 14)

/// A member's name doubles as a product id.
ENUM(SkuEnumType, coin_pack_1 = 0, coin_pack_2 = 1, coin_pack_3 = 2, gem_pack_1 = 3, gem_pack_2 = 4, gem_pack_3 = 5,
     gem_pack_4 = 6, gem_pack_5 = 7, gem_pack_6 = 8, chapter_2_pack = 9, chapter_3_pack = 10, chapter_4_pack = 11,
     chapter_5_pack = 12, chapter_6_pack = 13, chapter_7_pack = 14, chapter_8_pack = 15, chapter_9_pack = 16,
     chapter_10_pack = 17, chapter_11_pack = 18, chapter_12_pack = 19, chapter_13_pack = 20, chapter_14_pack = 21,
     chapter_15_pack = 22, daily_1 = 23, daily_2 = 24, daily_3 = 25, daily_4 = 26, daily_5 = 27, daily_6 = 28,
     champion_pack = 29, master_pack = 30, starter_pack = 31, offer_pack = 32, high_power_supplies = 33, kit_1 = 34,
     upgrade_card_1 = 35, opal_chest = 36, standard_chest = 37, Roulette = 38)

ENUM(SubscriptionType, None = 0, Silver = 1, Gold = 2)

ENUM(SplashIconLocation, Down = 0, Middle = 1, Top = 2)

ENUM(MiniMidiMaxiTierId, Mini = 0, Midi = 1, Maxi = 2, All = 3)

} // namespace data
