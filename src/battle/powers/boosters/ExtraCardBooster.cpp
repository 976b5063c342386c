/*
 * Acting keeps nothing here and passes straight to the game manager's card suggestion.
 */
#include "battle/powers/boosters/ExtraCardBooster.h"

#include "battle/GameManager.h"

namespace battle {

REGISTER_COMPONENT(ExtraCardBooster)

void ExtraCardBooster::Action() {
    GameManager::Instance()->SuggestCards();
}

} // namespace battle
