#include "devtools/console/CheatConsoleCardSuggestion.h"

#include "battle/core/board/TurretManager.h"
#include "battle/core/draw/DeckItemPickSystem.h"
#include "battle/core/manager/GameManager.h"
#include "battle/enemies/abilities/BaseAbility.h"
#include "data/AppData.h"
#include "data/cards/CardFamily.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"

namespace devtools {

using namespace battle;
using Keys = CheatConsoleCardSuggestion::Keys;

namespace {

constexpr const char* ExtraRangeKey = "ExtraRange";
constexpr const char* MoveKey = "Move";
constexpr const char* SwitchKey = "Switch";
constexpr const char* ExtraFieldKey = "ExtraField";

std::string TurretKey(TurretType type) {
    return type == TurretType::None ? ExtraFieldKey : DeckItemPickSystem::GetTurretKey(type);
}

std::string TurretUpgradeKey(TurretType type) {
    const Ref<TurretManager> towers = TurretManager::Instance();
    const PlacedTurretData* record = towers->FindRecord(type);
    const bool canUpgrade = record && !record->MaxLevelReached() && !towers->GetTurretsByType(type).empty();
    return canUpgrade ? DeckItemPickSystem::GetTurretUpgradeKey(type) : ExtraFieldKey;
}

std::string AbilityUpgradeKey(AbilityType type) {
    for (const Ref<BaseAbility>& ability : GameManager::Instance()->SelectedAbilities()) {
        if (ability->AbilityType() == type && ability->InGameData() && !ability->InGameData()->MaximumReached())
            return DeckItemPickSystem::GetAbilityUpgradeKey(type);
    }
    return ExtraFieldKey;
}

/// One key for each slot of the deck from `firstSlot` on.
template <class Card>
Keys DeckKeys(size_t firstSlot, std::string (*keyOf)(typename Card::Type)) {
    const Cards<Card>& deck = CurrentDeckList<Card>().Items();
    Keys keys;
    for (size_t slot = firstSlot; slot < deck.size(); ++slot)
        keys.push_back(keyOf(deck[slot]->CardType()));
    return keys;
}

} // namespace

REGISTER_COMPONENT(CheatConsoleCardSuggestion)

Keys CheatConsoleCardSuggestion::PickRandomRoadCards(std::vector<RoadType> pool) {
    std::erase(pool, RoadType::None);
    if (pool.empty()) pool.push_back(RoadType::Straight);
    Keys keys;
    while (std::ssize(keys) < SuggestionSize) {
        const RoadType picked = pool[Random::Range(0, static_cast<int>(pool.size()))];
        keys.push_back(DeckItemPickSystem::GetRoadKey(picked));
        if (std::ranges::count(pool, picked) < std::ssize(pool)) std::erase(pool, picked);
    }
    return keys;
}

void CheatConsoleCardSuggestion::OnCreated() {
    BindOffer(turretCardGroup1, [] { return DeckKeys<TurretItem>(0, TurretKey); });
    BindOffer(turretCardGroup2, [] { return DeckKeys<TurretItem>(SuggestionSize, TurretKey); });
    BindOffer(turretUpgradeGroup1, [] { return DeckKeys<TurretItem>(0, TurretUpgradeKey); });
    BindOffer(turretUpgradeGroup2, [] { return DeckKeys<TurretItem>(SuggestionSize, TurretUpgradeKey); });
    BindOffer(abilityUpgrade, [] { return DeckKeys<AbilityItem>(0, AbilityUpgradeKey); });
    BindOffer(misc, [] { return Keys{MoveKey, SwitchKey, ExtraRangeKey}; });
    BindOffer(road, [] { return PickRandomRoadCards(AppData::Instance()->GetAllRoadTypes()); });
    forceSuggestButton->onClick.Subscribe(this, [] {
        if (GameManager::IsExist()) GameManager::Instance()->RefreshCards();
    });
    cardSuggestionToggleButton->onClick.Subscribe(this,
                                                  [this] { SetCardSuggestionsEnabled(!_cardSuggestionsEnabled); });
}

void CheatConsoleCardSuggestion::BindOffer(Ref<Button> button, std::function<Keys()> build) {
    button->onClick.Subscribe(this, [build] {
        if (!GameManager::IsExist()) return;
        Keys keys = build();
        keys.resize(SuggestionSize, ExtraFieldKey);
        GameManager::Instance()->ShowCheatSuggestCards(keys);
    });
}

void CheatConsoleCardSuggestion::SetCardSuggestionsEnabled(bool value) {
    _cardSuggestionsEnabled = value;
    cardSuggestionToggleButton->GetImage()->SetColor(value ? Color::White() : Color{0, 1, 1, 1});
}

} // namespace devtools
