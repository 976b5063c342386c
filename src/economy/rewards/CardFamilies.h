#pragma once

#include "data/records/CardItems.h"
#include "data/rewards/RewardItemDTO.h"

namespace economy {

// Prints and cards are granted one by one, so an absurd amount in a damaged save or a remote value would hang the game.
inline constexpr int kMostPrintsAtOnce = 20'000;
inline constexpr int kMostCardsAtOnce = 500;

// Towers and abilities are rewarded by the same rules. These hold what differs, so that each rule is written once.

struct TurretRewards {
    using Type = TurretType;
    using Print = BlueprintItem;
    static constexpr RewardType kCardKind = RewardType::Turret;

    static std::vector<Type> OwnedTypes();
    static void AddPrint(const Print& print);
    /// Adds a new card to the collection and returns the stored record.
    static TurretItemPtr AddCard(Type type, RarityType rarity);
    static RewardItemDTO PrintItem(Type type, int amount);
    /// One card, with no reward kind and no index.
    static RewardItemDTO CardItem(Type type, RarityType rarity);
};

struct AbilityRewards {
    using Type = AbilityType;
    using Print = GreenBlueprintItem;
    static constexpr RewardType kCardKind = RewardType::Ability;

    static std::vector<Type> OwnedTypes();
    static void AddPrint(const Print& print);
    static AbilityItemPtr AddCard(Type type, RarityType rarity);
    static RewardItemDTO PrintItem(Type type, int amount);
    static RewardItemDTO CardItem(Type type, RarityType rarity);
};

/// An item with the look of a reward kind; plain white when the kind has none.
RewardItemDTO LookItem(RewardType kind, int amount);
/// Adds to the amount of the item with the same text, or appends the item.
void MergeItem(RewardItems& items, RewardItemDTO item);

} // namespace economy
