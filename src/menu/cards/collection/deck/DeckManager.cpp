#include "menu/cards/collection/deck/DeckManager.h"

#include "app/AppUI.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/cards/CardFamily.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/CollectionViewData.h"
#include "menu/cards/collection/deck/DeckEditPanel.h"
#include "menu/cards/collection/deck/DeckEditing.h"
#include "menu/cards/collection/deck/DeckSwapSelection.h"
#include "menu/cards/collection/deck/HeroView.h"
#include "menu/cards/collection/deck/SelectDeckButton.h"
#include "menu/cards/collection/deck/SmallAbilityView.h"
#include "menu/cards/collection/views/UnlockedTowerView.h"
#include "menu/cards/collection/views/ViewPool.h"

namespace menu {

REGISTER_COMPONENT(DeckManager)

namespace {

constexpr size_t kSecondAbilitySlot = 1;

/// The view data of the deck's card for each of the definitions.
template <class Card, class Definitions, class TypeField>
std::vector<ViewDataOf<Card>> DeckEntries(const Definitions& definitions, TypeField typeOf) {
    Cards<Card> cards;
    for (const auto& definition : definitions) {
        if (!definition) continue;
        if (const auto card = FindCardOfType(CurrentDeckList<Card>().Items(), std::invoke(typeOf, definition)))
            cards.push_back(card);
    }
    std::vector<ViewDataOf<Card>> entries = MakeViewDataList(cards);
    for (ViewDataOf<Card>& entry : entries)
        entry.ShowLevelUp = true;
    return entries;
}

} // namespace

void DeckManager::InitView() {
    heroButton->onClick.Subscribe(this, [] { app::ShowToast(Localize("_MSG_COMING_SOON")); });
    deckSlotButtonsGroup->SetActive(!CurrentProgression().IsFeatureLocked(FeatureType::MultipleDeckSlot));
    editPanel->InitView();
}

void DeckManager::Show(const DeckViewData& deck) {
    const auto towers = DeckEntries<TurretItem>(deck.DeckData, &TurretItemData::turretType);
    ShowFromPool(_deckCards, towers.size(), deckCardTemplate, deckCardContainer);
    for (size_t i = 0; i < towers.size(); ++i)
        _deckCards[i]->Show(towers[i]);
    ShowAbilities(deck);
    UpdateHeroPreview();
    UpdateDeckButtonState();
}

void DeckManager::UpdateHeroPreview() {
    if (testSpritesForHeroView.empty()) return;
    HeroViewData preview;
    preview.hero = testSpritesForHeroView.front();
    heroView->Show(preview);
}

void DeckManager::ShowAbilities(const DeckViewData& deck) {
    const auto abilities = DeckEntries<AbilityItem>(deck.AbilityData, &AbilityData::abilityType);
    for (size_t i = 0; i < abilityButtonList.size(); ++i) {
        SmallAbilityView& slot = *abilityButtonList[i];
        if (i < abilities.size()) {
            slot.Show(abilities[i]);
        } else if (i == kSecondAbilitySlot && CurrentProgression().IsFeatureLocked(FeatureType::SecondAbility)) {
            slot.LockButton();
        } else {
            slot.EmptyButton();
        }
    }
}

void DeckManager::SelectDeck(int index) {
    DeckEditing::SelectDeck(index);
    CollectionTabUI::RefreshIfPresent();
}

void DeckManager::UpdateDeckButtonState() {
    using State = SelectDeckButton::SelectDeckButtonState;
    const UserProfile& profile = CurrentProfile();
    for (int i = 0; i < std::ssize(deckSelectButtons); ++i) {
        const State usable = i == profile.selectedDeckIndex ? State::Selected : State::Normal;
        deckSelectButtons[i]->UpdateView(i >= profile.unlockedDeckSlotCount ? State::Locked : usable, i);
    }
}

void DeckManager::SelectTurretToPlace(TurretItemPtr card) {
    const PlayerTurrets& deck = *CurrentDeck().PlayerTurrets;
    if (!deck.CanEquip() && !deck.HasEqual(card->turretType)) {
        swapSelection->EnterTurretSelectionForSwap(*card, _deckCards);
        return;
    }
    AppData::EquipTurret(card);
    // Whoever fills a deck takes the next card from where he is in the list.
    if (deck.CanEquip()) return CollectionTabUI::RefreshIfPresent();
    CollectionTabUI::ShowDeckIfPresent();
}

void DeckManager::SelectAbilityToPlace(AbilityItemPtr card) {
    if (!CurrentInventory().CanEquipAbility() && !CurrentDeck().PlayerAbilities->HasEqual(card->abilityType)) {
        swapSelection->EnterAbilitySelectionForSwap(*card, abilityButtonList);
        return;
    }
    AppData::EquipAbility(card, true);
    CollectionTabUI::ShowDeckIfPresent();
    AppData::Instance()->UpdatePlayerUpgradeData();
}

void DeckManager::CancelSelectionSwap() {
    swapSelection->Cancel();
}

} // namespace menu
