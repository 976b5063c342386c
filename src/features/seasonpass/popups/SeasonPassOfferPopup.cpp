/*
 * Fills a purchase card for one paid track and carries its purchase through. Show stores the
 * requested track first, because ShowPrice, ShowPreviews and Purchase read that field. Purchase
 * hands the product to the store: success leads to ActivateAsync, which activates the track and
 * tries to close the card, while failure frees the button and shows a toast. The purchasing flag
 * spans both stages, so a second tap cannot start another purchase.
 */
#include "features/seasonpass/popups/SeasonPassOfferPopup.h"

#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/CurrentSave.h"
#include "data/save/UserProfile.h"
#include "data/store/IIapService.h"
#include "engine/core/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/seasonpass/page/SeasonPassScreen.h"
#include "features/seasonpass/popups/SeasonPassOfferRewardPreview.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"
#include "foundation/services/AppServiceLocator.h"

namespace features {

using namespace SeasonPassUIUtility;

namespace {
constexpr int kMaximumPreviews = 8;
}

REGISTER_COMPONENT(SeasonPassOfferPopup)

void SeasonPassOfferPopup::OnCreated() {
    SeasonPassPopup::OnCreated();
    purchaseButton->onClick.Subscribe(this, &SeasonPassOfferPopup::Purchase);
    // Writes the price again when the store lists its products, as Show may have run before that.
    data::IIapService::OnProductsListed.Subscribe(this, &SeasonPassOfferPopup::ShowPrice);
}

void SeasonPassOfferPopup::Show(ScreenDataPtr data) {
    const auto request = std::dynamic_pointer_cast<SeasonPassOfferPopupData>(data);
    // Missing data, or data of another type, makes the cast null and selects Epic.
    track = request ? request->Track : SeasonPassTrack::Epic;
    const Ref<SeasonPassService> service = SeasonPassService::Current();
    if (!service) return;
    CloseWithSeason();

    const SeasonPassOfferConfig& offer = service->Config().GetOffer(track);
    const bool isEpic = track == SeasonPassTrack::Epic;
    popupBackground->SetColor(isEpic ? epicBackground : legendaryBackground);
    passEmblem->SetSprite(isEpic ? epicEmblem : legendaryEmblem);
    titleText->SetText(GetPassName(track));
    perkText->SetText(app::WithParam(Localize("_SEASON_PERK"), LocalizeOrKey(offer.perkText)));
    originalPriceText->SetText(FormatOriginalPrice(offer));
    ShowPrice();
    const std::string discount = FormatDiscount(offer);
    discountText->SetText(discount);
    // An empty discount text hides the whole badge, not just its label.
    discountBadge->SetActive(!discount.empty());
    ShowPreviews(service->Config());
}

void SeasonPassOfferPopup::ShowPrice() {
    priceText->SetText(GetPrice(SeasonPassService::Current()->Config().GetOffer(track)));
}

void SeasonPassOfferPopup::ShowPreviews(const SeasonPassConfigSO& config) {
    // With 3 records and 8 preview views, views 0 to 2 are bound and 3 to 7 are hidden. Records
    // beyond the last view are not shown.
    const SeasonPassRecords records = GetOfferPreview(config, track, kMaximumPreviews);
    for (size_t i = 0; i < rewardPreviews.size(); ++i) {
        if (i < records.size())
            rewardPreviews[i]->Bind(config, track, records[i]);
        else
            rewardPreviews[i]->SetActive(false);
    }
}

void SeasonPassOfferPopup::Purchase() {
    // An owned track is refused here, before the store is asked to charge for it again.
    if (purchasing || CurrentProfile().seasonPassState.IsTrackOwned(track)) return;
    const Ref<SeasonPassService> service = SeasonPassService::Current();
    // A missing service gives an empty id, so it ends in the same toast as a blank product id.
    const std::string productId = service ? service->Config().GetOffer(track).productId : "";
    if (Trim(productId).empty()) return SeasonPassScreen::ShowToast("Pass product is not configured.");

    const auto store = AppServiceLocator::Get<IIapService>();
    // A missing store, a store not yet fetched and an unknown product all become an empty
    // optional, handled once below.
    const auto product = store && store->IsFetched() ? store->TryGetProduct(productId) : std::nullopt;
    if (!product) return SeasonPassScreen::ShowToast("Store Not Available");

    SetPurchasing(true);
    // The track is copied, since another Show may change the field before the payment completes.
    const auto onSuccess = [popup = Ref<SeasonPassOfferPopup>(this), bought = track](const data::PurchasedGoods&) {
        StartDetached(ActivateAsync(popup, bought));
    };
    // This callback works through the raw pointer, so it is passed to the store wrapped in
    // WhileAlive.
    const auto onFailure = [this] {
        SetPurchasing(false);
        SeasonPassScreen::ShowToast("Purchase was not completed.");
    };
    store->Purchase(product->Identifier, onSuccess, WhileAlive(this, onFailure));
}

Task<> SeasonPassOfferPopup::ActivateAsync(Ref<SeasonPassOfferPopup> popup, SeasonPassTrack boughtTrack) {
    const SeasonPassActionResult result = co_await SeasonPassService::Current()->ActivatePaidTrackAsync(boughtTrack);
    // The wait may outlast the popup. The activation call has finished by then, and only the popup
    // update and the handling of the result are skipped.
    if (!popup) co_return;
    popup->SetPurchasing(false);
    // Closing comes before the result is handled, because Close does nothing once another popup is
    // on top. A pending save also counts as having taken effect.
    if (result.TookEffect()) popup->Close();
    SeasonPassScreen::HandleActionResult(result);
}

void SeasonPassOfferPopup::SetPurchasing(bool value) {
    purchasing = value;
    purchaseButton->SetInteractable(!value);
}

} // namespace features
