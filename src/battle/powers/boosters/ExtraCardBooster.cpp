#include "battle/powers/boosters/ExtraCardBooster.h"

#include "battle/core/manager/GameManager.h"

namespace battle {

REGISTER_COMPONENT(ExtraCardBooster)

void ExtraCardBooster::Action() {
    GameManager::Instance()->SuggestCards();
}

} // namespace battle
