#pragma once

#include "data/cards/views/CardViewData.h"

namespace menu {

// What lets the views and lists treat turret cards and ability cards alike.

template <class Card>
using ViewDataOf = decltype(MakeViewData(CardPtr<Card>()));

inline const TurretItemPtr& CardOf(const UnlockedTowerViewData& view) {
    return view.TurretItem;
}
inline const AbilityItemPtr& CardOf(const UnlockedSkillViewData& view) {
    return view.AbilityItem;
}
inline const Sprite& PictureOf(const UnlockedTowerViewData& view) {
    return view.Tower;
}
inline const Sprite& PictureOf(const UnlockedSkillViewData& view) {
    return view.Skill;
}

/// The view data of the cards, without those whose definition, class or rank the design data lacks.
template <class Card>
std::vector<ViewDataOf<Card>> MakeViewDataList(const Cards<Card>& cards);

/// Whether the card is below its top level and the player has the prints of its next one, whatever the coins.
template <class Card>
bool HasPrintsForNextLevel(const Card& card);

/// Blank for a type without a definition.
Sprite PrintPictureOf(TurretType type);
Sprite PrintPictureOf(AbilityType type);

/// "Level 3" for the stored level 2.
std::string CardLevelLabel(int level);
/// "x1,500".
std::string StockLabel(int64_t count);

} // namespace menu
