#pragma once

#include "foundation/Prelude.h"

namespace battle {

// Spare: components that only mark a deck's objects in a scene. The battle reads none of them.

class DeckItem;

class BaseCard : public Component {};
class BaseAbilityCard : public Component {};
class PlayerDeck : public Component {};

class DeckItemManager : public Component {
public:
    std::vector<Ref<DeckItem>> deckItems;
    FIELDS(deckItems)
};

class PlayerDataDep : public SceneSingleton<PlayerDataDep> {
public:
    Ref<DeckItemManager> deckItemManager;
    Ref<PlayerDeck> playerDeck;
    FIELDS(deckItemManager, playerDeck)
};

} // namespace battle
