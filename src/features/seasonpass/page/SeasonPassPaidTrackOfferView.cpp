#include "features/seasonpass/page/SeasonPassPaidTrackOfferView.h"

#include "app/text/DynamicTexts.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/seasonpass/views/SeasonPassEasing.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"

namespace features {

using namespace SeasonPassUIUtility;

REGISTER_COMPONENT(SeasonPassPaidTrackOfferView)

void SeasonPassPaidTrackOfferView::OnCreated() {
    purchaseButton->onClick.Subscribe(this, &SeasonPassPaidTrackOfferView::HandlePurchaseRequested);
}

void SeasonPassPaidTrackOfferView::HandlePurchaseRequested() {
    if (purchaseRequested) purchaseRequested();
}

void SeasonPassPaidTrackOfferView::Bind(const SeasonPassOfferConfig& offer, bool owned) {
    purchaseButton->SetInteractable(!owned);
    priceText->SetText(owned ? Localize("_SEASON_OWNED") : GetPrice(offer));

    const std::string originalPrice = owned ? "" : FormatOriginalPrice(offer);
    originalPriceText->SetText(originalPrice);
    originalPriceText->SetActive(!originalPrice.empty());

    ShowDiscount(owned ? "" : FormatDiscount(offer));
}

void SeasonPassPaidTrackOfferView::SetPresentation(Sprite icon, const std::string& price, const std::string& discount) {
    passIcon->SetSprite(icon);
    passIcon->SetColor({1, 1, 1, 1});
    priceText->SetText(price);
    ShowDiscount(discount);
}

void SeasonPassPaidTrackOfferView::ShowDiscount(const std::string& discount) {
    discountText->SetText(discount);
    discountBadge->SetActive(!discount.empty());
}

void SeasonPassPaidTrackOfferView::SetMotion(float scale, float degrees) {
    SeasonPassEasing::SetScale(this, scale);
    GetTransform()->SetLocalEulerAngles({0, 0, degrees});
}

} // namespace features
