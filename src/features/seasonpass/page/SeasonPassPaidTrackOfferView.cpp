#include "features/seasonpass/page/SeasonPassPaidTrackOfferView.h"

#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/seasonpass/views/SeasonPassEasing.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"

namespace features {

using namespace SeasonPassUIUtility;

REGISTER_COMPONENT(SeasonPassPaidTrackOfferView)

void SeasonPassPaidTrackOfferView::OnCreated() {
    purchaseButton->onClick.Subscribe(this, [this] { purchaseRequested(); });
}

void SeasonPassPaidTrackOfferView::Bind(const SeasonPassOfferConfig& offer, bool owned) {
    purchaseButton->SetInteractable(!owned);
    priceText->SetText(owned ? app::Localize("_SEASON_OWNED") : GetPrice(offer));

    const std::string originalPrice = owned ? "" : FormatOriginalPrice(offer);
    originalPriceText->SetText(originalPrice);
    originalPriceText->SetActive(!originalPrice.empty());

    const std::string discount = owned ? "" : FormatDiscount(offer);
    discountText->SetText(discount);
    discountBadge->SetActive(!discount.empty());
}

void SeasonPassPaidTrackOfferView::SetMotion(float scale, float degrees) {
    SeasonPassEasing::SetScale(this, scale);
    GetTransform()->SetLocalEulerAngles({0, 0, degrees});
}

} // namespace features
