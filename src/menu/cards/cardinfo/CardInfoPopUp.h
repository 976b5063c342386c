#pragma once

#include "app/navigation/UIPopup.h"
#include "data/records/CardItems.h"

namespace engine {
class Button;
}

namespace menu {

class CardInfoBreadcrumbs;
class CardInfoView;

/// The popup about one card, for `TurretItem` and `AbilityItem`: it levels the card up, equips it, and leads on to the
/// disassembly and joker popups. The `CardInfoView` beside it does the showing.
template <class Card>
class CardInfoPopUp : public app::UIPopup {
public:
    /// `item` is the player's own record, or when locked a placeholder for a card that is not owned yet.
    void UpdateView(CardPtr<Card> item, bool isLocked);
    /// Shows the card again after its level has changed, and saves.
    void UpdateData();

    Ref<Button> LevelUpButton() const;
    Ref<Button> EquipButton() const;

    void OnCreated() override;

private:
    Ref<CardInfoView> View() const;
    void DisplayCard(const CardInfoBreadcrumbs& breadcrumbs);
    void UpdateVideo(const CardInfoBreadcrumbs& breadcrumbs);

    void OnUpgradeButtonClicked();
    void OnMaxUpgradeButtonClicked();
    bool TryUpgradeOnce(bool showShopRedirector);
    /// False, and free of charge, if the inventory refuses: the card may no longer be the player's.
    bool Upgrade(bool withGems);
    void RiseToMax();
    void AnnounceUpgrade();
    void ShowUpgrade();
    void OpenJokerUpgradePopup();
    void OpenDisassemblePopup();

    void RefreshEquipButton();
    void HandleUnequipFromDeck();
    void HandleSameTypeInDeck();
    void HandleDefaultEquip();
    void PlaceInDeck();

    CardPtr<Card> card;
    bool locked = false;
    /// The levels on the way are not shown one by one.
    bool isRisingToMax = false;
};

extern template class CardInfoPopUp<TurretItem>;
extern template class CardInfoPopUp<AbilityItem>;

} // namespace menu
