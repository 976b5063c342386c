#pragma once

#include <memory>
#include <vector>

#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace data {

/// One owned turret card. `level` counts from 0; screens show `level + 1`.
struct TurretItem {
    using Type = TurretType;

    TurretType turretType = TurretType::None;
    RarityType rarityType = RarityType::None;
    ClassType classType = ClassType::None;
    int level = 0;

    TurretType CardType() const { return turretType; }

    FIELDS(turretType, rarityType, classType, level)
};

/// One owned ability card. `level` counts from 0; screens show `level + 1`.
struct AbilityItem {
    using Type = AbilityType;

    AbilityType abilityType = AbilityType::None;
    RarityType rarityType = RarityType::None;
    ClassType classType = ClassType::None;
    int level = 0;

    AbilityType CardType() const { return abilityType; }

    FIELDS(abilityType, rarityType, classType, level)
};

// Owned cards have an identity as well as a value, so they are always held through shared pointers.
template <class Card>
using CardPtr = std::shared_ptr<Card>;
template <class Card>
using Cards = std::vector<CardPtr<Card>>;

using TurretItemPtr = CardPtr<TurretItem>;
using AbilityItemPtr = CardPtr<AbilityItem>;

/// Equality by value: type, rank and level. The class is not compared.
template <class Card>
bool AreCardsEqual(const Card& a, const Card& b) {
    return a.CardType() == b.CardType() && a.rarityType == b.rarityType && a.level == b.level;
}

/// Whether two cards can go into one merge.
template <class Card>
bool HaveSameTypeAndRank(const Card& a, const Card& b) {
    return a.CardType() == b.CardType() && a.rarityType == b.rarityType;
}

template <class Card>
CardPtr<Card> CopyCard(const Card& card) {
    return std::make_shared<Card>(card);
}

/// A stack of the prints that level up turrets of one type.
struct BlueprintItem {
    TurretType turretType = TurretType::None;
    int count = 0;

    TurretType CardType() const { return turretType; }

    FIELDS(turretType, count)
};

/// A stack of the prints that level up abilities of one type.
struct GreenBlueprintItem {
    AbilityType abilityType = AbilityType::None;
    int count = 0;

    AbilityType CardType() const { return abilityType; }

    FIELDS(abilityType, count)
};

} // namespace data
