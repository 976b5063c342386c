#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/RewardType.h"
#include "data/enums/ShopTypes.h"
#include "foundation/Prelude.h"

namespace data {

/// One typed reward: the vocabulary of everything that pays the player.
struct Reward {
    /// The chance of a reward that is always won.
    static constexpr float kCertain = 100.0f;

    RewardType rewardType = RewardType::None;
    /// A count for most kinds. In chapter and chest lists, `Turret` and `Ability` hold the card type's number.
    int Amount = 0;
    /// Percent, read by the features that roll their entries.
    float chance = 0.0f;
    /// The rank of joker cards.
    RarityType rarityType = RarityType::None;
    FIELDS(rewardType, Amount, chance, rarityType)

    /// The bonus that the player's subscriptions add to `Amount`.
    int GetPrivilegeAmount() const;
};

/// The card type that a chapter's or chest's entry names by its number, if it names one.
template <class Type>
std::optional<Type> CardTypeOf(const Reward& entry) {
    const Type type = static_cast<Type>(entry.Amount);
    return type != Type::None && IsDefined(type) ? std::optional(type) : std::nullopt;
}

struct ChapterReward {
    std::vector<Reward> chapterRewards;
    FIELDS(chapterRewards)
};

struct Price {
    PriceType priceType = PriceType::None;
    float cost = 0.0f;
    FIELDS(priceType, cost)
};

} // namespace data
