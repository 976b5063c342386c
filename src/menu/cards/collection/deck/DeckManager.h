#pragma once

#include "data/records/CardItems.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

class DeckEditPanel;
class DeckSwapSelection;
class HeroView;
class SelectDeckButton;
class SmallAbilityView;
class UnlockedTowerView;
struct DeckViewData;

/// The deck panel at the top of the collection page. It shows the current deck and the deck slots, and puts cards into
/// the deck for the info popups.
class DeckManager : public Component {
public:
    void InitView();
    void Show(const DeckViewData& deck);
    void SelectDeck(int index);
    void UpdateDeckButtonState();

    /// Equips a card of the collection or, when the deck has no room for it, asks which card it is to replace.
    void SelectTurretToPlace(TurretItemPtr card);
    void SelectAbilityToPlace(AbilityItemPtr card);
    void CancelSelectionSwap();

private:
    void ShowAbilities(const DeckViewData& deck);
    void UpdateHeroPreview();

    Ref<HeroView> heroView;
    /// The first is the one shown.
    std::vector<Sprite> testSpritesForHeroView;
    Prefab deckCardTemplate;
    Ref<SceneObject> deckCardContainer;
    Ref<Button> heroButton;
    std::vector<Ref<SmallAbilityView>> abilityButtonList;
    Ref<SceneObject> deckSlotButtonsGroup;
    std::vector<Ref<SelectDeckButton>> deckSelectButtons;
    Ref<DeckEditPanel> editPanel;
    Ref<DeckSwapSelection> swapSelection;
    FIELDS(heroView, testSpritesForHeroView, deckCardTemplate, deckCardContainer, heroButton, abilityButtonList,
           deckSlotButtonsGroup, deckSelectButtons, editPanel, swapSelection)

    /// In deck order; those beyond the deck's size are inactive.
    std::vector<Ref<UnlockedTowerView>> _deckCards;
};

} // namespace menu
