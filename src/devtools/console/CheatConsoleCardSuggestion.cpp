#include "devtools/console/CheatConsoleCardSuggestion.h"

#include "battle/GameManager.h"
#include "battle/cards/DeckItemPickSystem.h"
#include "battle/cards/DrawCardSystem.h"
#include "battle/cards/UsefulHand.h"
#include "battle/powers/abilities/BaseAbility.h"
#include "battle/turrets/towers/TurretManager.h"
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

bool CanSuggestTurretUpgrade(TurretType type) {
    const Ref<TurretManager> towers = TurretManager::Instance();
    const PlacedTurretData* record = towers->FindRecord(type);
    return record && !record->MaxLevelReached() && !towers->GetTurretsByType(type).empty();
}

bool CanSuggestAbilityUpgrade(AbilityType type) {
    return std::ranges::any_of(GameManager::Instance()->SelectedAbilities(), [type](const Ref<BaseAbility>& ability) {
        return ability->AbilityType() == type && ability->InGameData() && !ability->InGameData()->MaximumReached();
    });
}

std::string TurretUpgradeKey(TurretType type) {
    return CanSuggestTurretUpgrade(type) ? DeckItemPickSystem::GetTurretUpgradeKey(type) : ExtraFieldKey;
}

std::string AbilityUpgradeKey(AbilityType type) {
    return CanSuggestAbilityUpgrade(type) ? DeckItemPickSystem::GetAbilityUpgradeKey(type) : ExtraFieldKey;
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

Keys BuildTurretCards(size_t firstSlot) {
    return DeckKeys<TurretItem>(firstSlot, TurretKey);
}

Keys BuildTurretUpgradeCards(size_t firstSlot) {
    return DeckKeys<TurretItem>(firstSlot, TurretUpgradeKey);
}

Keys BuildAbilityUpgradeCards() {
    return DeckKeys<AbilityItem>(0, AbilityUpgradeKey);
}

void ShowCheatSuggestion(Keys keys) {
    keys.resize(CheatConsoleCardSuggestion::SuggestionSize, ExtraFieldKey);
    GameManager::Instance()->ShowCheatSuggestCards(keys);
}

/// `RefreshCards` is only for an open offer: without one, its hand would never close.
void ForceSuggestCards() {
    if (!GameManager::IsExist()) return;
    GameManager::Instance()->ShowCheatSuggestCards(MadeUseful(DrawCardSystem::Instance()->GetRefreshedCard()));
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
    BindOffer(turretCardGroup1, [] { return BuildTurretCards(0); });
    BindOffer(turretCardGroup2, [] { return BuildTurretCards(SuggestionSize); });
    BindOffer(turretUpgradeGroup1, [] { return BuildTurretUpgradeCards(0); });
    BindOffer(turretUpgradeGroup2, [] { return BuildTurretUpgradeCards(SuggestionSize); });
    BindOffer(abilityUpgrade, BuildAbilityUpgradeCards);
    BindOffer(misc, [] { return Keys{MoveKey, SwitchKey, ExtraRangeKey}; });
    BindOffer(road, [] { return PickRandomRoadCards(AppData::Instance()->GetAllRoadTypes()); });
    forceSuggestButton->onClick.Subscribe(this, [] { ForceSuggestCards(); });
    cardSuggestionToggleButton->onClick.Subscribe(this,
                                                  [this] { SetCardSuggestionsEnabled(!_cardSuggestionsEnabled); });
}

void CheatConsoleCardSuggestion::BindOffer(Ref<Button> button, std::function<Keys()> build) {
    button->onClick.Subscribe(this, [build] {
        if (GameManager::IsExist()) ShowCheatSuggestion(build());
    });
}

void CheatConsoleCardSuggestion::SetCardSuggestionsEnabled(bool value) {
    _cardSuggestionsEnabled = value;
    if (GameManager::IsExist()) GameManager::Instance()->offersCards = value;
    cardSuggestionToggleButton->GetImage()->SetColor(value ? Color::White() : Color{0, 1, 1, 1});
}

} // namespace devtools
