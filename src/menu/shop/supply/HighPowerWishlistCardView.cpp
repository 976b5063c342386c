#include "menu/shop/supply/HighPowerWishlistCardView.h"

#include "battle/ui/hand/ClassTypeView.h"
#include "data/AppData.h"
#include "data/design/cards/RarityResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/shop/supply/HighPowerWishlist.h"

namespace menu {

REGISTER_COMPONENT(HighPowerWishlistCardView)

void HighPowerWishlistCardView::OnBound() {
    button->onClick.Subscribe(this, [this] {
        // A copy, since the action may bind this view anew.
        if (const std::function<void()> action = clickAction) action();
    });
}

void HighPowerWishlistCardView::Bind(const HighPowerWishlistCardData& card, bool isInGrid,
                                     std::function<void()> onClick) {
    clickAction = std::move(onClick);
    SetFilled(true);
    cardIcon->SetSprite(card.Icon);
    cardNameText->SetText(card.DisplayName);
    // A wish is for a type, whatever its rank.
    const RarityData* look = AppData::Instance()->GetRarityDataByType(RarityType::Common);
    rarityTint->SetColor(look ? look->rarityColor : Color::White());
    classView->UpdateView(card.ClassType);
    equippedBadge->SetActive(isInGrid && card.IsEquipped);
}

void HighPowerWishlistCardView::SetSelected(bool selected, bool showIndicator) {
    selectedIndicator->SetActive(selected && showIndicator);
    selectedFrame->SetActive(selected);
}

void HighPowerWishlistCardView::SetEmpty() {
    clickAction = {};
    SetFilled(false);
    SetSelected(false, true);
}

void HighPowerWishlistCardView::SetFilled(bool filled) {
    emptyState->SetActive(!filled);
    filledState->SetActive(filled);
    button->SetInteractable(filled);
}

} // namespace menu
