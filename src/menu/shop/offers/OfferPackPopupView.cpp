#include "menu/shop/offers/OfferPackPopupView.h"

#include "analytics/ShopAnalyticService.h"
#include "app/NavigationManager.h"
#include "app/rewards/RewardView.h"
#include "app/text/DynamicTexts.h"
#include "data/store/IIapService.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/NumberUtils.h"
#include "menu/MainSceneHandler.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/offers/OfferPurchaseService.h"
#include "menu/shop/offers/PackLook.h"

namespace menu {

REGISTER_COMPONENT(OfferPackPopupView)

void OfferPackPopupView::OnBound() {
    purchaseButton->onClick.Subscribe(this, &OfferPackPopupView::OnPurchaseClicked);
    for (const Ref<Button>& button : closeButtons)
        button->onClick.Subscribe(this, &OfferPackPopupView::OnCloseClicked);
    IIapService::OnProductsListed.Subscribe(this, &OfferPackPopupView::ShowPrices);
}

void OfferPackPopupView::InitView() {
    for (const Ref<app::RewardView>& tile : rewardViewItems)
        tile->Hide();
}

void OfferPackPopupView::UpdateView(OfferPackData newData) {
    InitView();
    offer = std::move(newData);
    ShowPrices();
    titleText->SetText(Localize(offer.pack.pack_name));
    subtitleText->SetText(Localize(offer.pack.subtitle));
    ShowLook();
    PackLook::ShowRewards(offer.pack.sku, offer.pack.items, rewardViewItems);
}

void OfferPackPopupView::ShowPrices() {
    // Without a product the last pack's price must not stay on the button.
    const auto product = ShopCatalogue::FindProduct(offer.pack.sku);
    const std::string price = product ? NumberUtils::NormaliseLocalizedPrice(product->LocalisedPrice) : "";
    const std::string oldPrice =
        product ? PackLook::CrossedOutPrice(*product, offer.pack.Current_Cost, offer.pack.Original_Cost) : "";
    currentPriceText->SetText(product ? price : Localize("_OFFER_BUY"));
    originalPriceText->SetText(oldPrice);
    originalPriceText->SetActive(!oldPrice.empty());
}

void OfferPackPopupView::ShowLook() {
    const OfferPack& pack = offer.pack;
    noAdsBadge->SetColor(pack.secondColor);
    particles->colors = {pack.themeColor};
    particles->Play();
    PackLook::SetSpriteIfBoth(background, pack.background);
    PackLook::SetSpriteIfBoth(icon, pack.icon);
    PackLook::ShowGems(pack, firstGemImage, secondGemImage);
    purchaseButtonImage->SetColor(pack.purchaseButtonColor);
}

void OfferPackPopupView::Show(ScreenDataPtr) {
    HeaderUI::RaiseOverPopup(true);
    MainSceneHandler::Instance()->RestUnaskedPrice(purchaseButton);
}

void OfferPackPopupView::Hide() {
    HeaderUI::RaiseOverPopup(false);
}

void OfferPackPopupView::LogInteraction(const std::string& button) const {
    if (const auto analytics = AppServiceLocator::Get<analytics::IShopAnalyticService>())
        analytics->LogOfferPackPopupInteract(button, offer.pack.sku, offer.Source);
}

void OfferPackPopupView::OnPurchaseClicked() {
    // The popup is still closing for a moment after its pack was paid for.
    if (OfferPurchaseService::IsPurchased(offer.pack.sku)) return;
    LogInteraction("BuyButton");
    OfferPurchaseService::PurchaseOfferPack(offer.pack.sku, true);
}

void OfferPackPopupView::OnCloseClicked() {
    LogInteraction("CloseButton");
    app::CloseTopPopup();
}

} // namespace menu
