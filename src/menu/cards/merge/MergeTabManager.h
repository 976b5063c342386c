#pragma once

#include "app/navigation/UIBaseScreen.h"
#include "menu/cards/merge/MergeSelection.h"

namespace engine {
class Button;
class ScrollView;
} // namespace engine

namespace menu {

class MergeJokerController;
class MergeScreenView;
template <class Card>
class OwnedCardView;

/// The screen on which cards of one type and rank become one card of the next rank, for `TurretItem` and
/// `AbilityItem`. It is shown with an `ItemViewData`; the `MergeScreenView` beside it holds its parts.
template <class Card>
class MergeTabManager : public app::UIMenu {
public:
    void Show(ScreenDataPtr data) override;
    /// A tap on a card view, in the grid or in a slot.
    void UpdateButtonPosition(Ref<SceneObject> cardObject, CardPtr<Card> card);

    /// While the gate is on, only the card that holds `allowedButton` answers a tap; without a button none does.
    void SetTutorialCardGate(bool active, Ref<Button> allowedButton = {});
    Ref<ScrollView> MergeScrollRect() const;
    Ref<Button> ConfirmMergeButton() const;
    bool IsReadyToMerge() const { return selection.IsComplete(); }

    void OnCreated() override;

protected:
    template <class View>
    std::vector<Ref<View>> FindCardViews(typename Card::Type type, RarityType rank) const {
        std::vector<Ref<View>> views;
        for (const Ref<OwnedCardView<Card>>& shown : ShownCardViews()) {
            const Card& card = *shown->ShownCard();
            if (card.CardType() == type && card.rarityType == rank) views.push_back(shown.template As<View>());
        }
        return views;
    }

private:
    /// Those in the slots, then those in the grid.
    std::vector<Ref<OwnedCardView<Card>>> ShownCardViews() const;
    void ConfigureGrid();
    void SelectCard(const CardPtr<Card>& card, Vec3 from);
    void ShowPreview(const Card& card);
    void SelectJokerCard(Vec3 from, RarityType rank);
    void OnSlotFilled();
    void ResetMergeSelection(bool animate = true);

    Task<> Merge();
    void OnMergeButtonClick();
    void MergeAll();
    void OnBackClicked();
    void ReturnToCollection();

    Ref<MergeScreenView> view;
    Ref<MergeJokerController> _jokerController;
    MergeSelection<Card> selection;
    Cards<Card> sortedCards;
    /// The grid's items: `sortedCards` without those in the slots.
    Cards<Card> visibleCards;
    /// One view for each slot, made when it is first filled.
    std::vector<Ref<OwnedCardView<Card>>> slotCardPool;
    bool _tutorialCardGateActive = false;
    Ref<Button> tutorialAllowedButton;
};

extern template class MergeTabManager<TurretItem>;
extern template class MergeTabManager<AbilityItem>;

} // namespace menu
