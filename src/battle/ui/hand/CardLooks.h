#pragma once

#include "data/enums/CardTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {
struct BaseItemData;
struct RarityData;
} // namespace data

namespace battle {

// How a card looks, given the state of the battle.

/// Localized; an upgrade reads "Upgrade" and the name of its tower or ability.
std::string HandleItemName(const BaseItemData& card);
/// A tower that stands on the board is shown at its in-battle level, or with `nextLevel` at the one after.
Sprite HandleIcon(const BaseItemData& card, bool nextLevel = false);
/// The rank of the player's card of that tower; null when the deck has none.
const RarityData* FindDeckRank(TurretType turretType);

struct CardStars {
    int shown = 0;
    int filled = 0;
    /// The last filled star is the one that the card would add.
    bool lastIsNew = false;
};

CardStars StarsOf(const BaseItemData& card, int slotCount);

} // namespace battle
