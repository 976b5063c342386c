/*
 * Registers the five marker components by name; they have fields at most, and no behaviour.
 */
#include "battle/turrets/items/DeckMarkers.h"

#include "battle/ground/placing/DeckItem.h"

namespace battle {

REGISTER_COMPONENT(BaseCard)
REGISTER_COMPONENT(BaseAbilityCard)
REGISTER_COMPONENT(PlayerDeck)
REGISTER_COMPONENT(DeckItemManager)
REGISTER_COMPONENT(PlayerDataDep)

} // namespace battle
