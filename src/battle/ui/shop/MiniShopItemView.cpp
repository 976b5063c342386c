#include "battle/ui/shop/MiniShopItemView.h"

#include "analytics/ShopAnalyticService.h"
#include "app/NavigationManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "battle/GameUI.h"
#include "data/DataHub.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace battle {

REGISTER_COMPONENT(MiniShopItemView)

using analytics::IShopAnalyticService;

namespace {

constexpr float kOverlayAlpha = 0.9f;

// The store may answer when the battle is long over, so these need no view.

void ShowBalance(const data::PurchasedGoods& goods) {
    if (GameUI::IsExist()) GameUI::Instance()->UpdateHeaderCurrency();
    BetterDebug::Log("[IAP] Purchase succeeded for SKU '" + goods.sku + "'.");
}

void ReportFailure(const std::string& sku) {
    BetterDebug::LogWarning("[IAP] Purchase failed for SKU '" + sku + "'.");
    app::NavigationManager::Instance()->ShowSystemMessagePopup(SystemMessagePopupType::PurchaseFailed);
}

} // namespace

void MiniShopItemView::InitView() {
    root->SetActive(false);
    itemImage->SetSprite({});
    itemPrice->SetText("???");
    blackOverlay->SetAlpha(0);
    panel->SetLocalScale(Vec3(0));
    buyButton->onClick.Clear();
    buyButton->onClick.Subscribe(this, &MiniShopItemView::Buy);
    for (const Ref<Button>& exit : exitButtons) {
        exit->onClick.Clear();
        exit->onClick.Subscribe(this, &MiniShopItemView::Hide);
    }
}

void MiniShopItemView::UpdateView(const AppStoreProduct& product, const ShopElement& element,
                                  std::function<void()> onClose) {
    offer = element;
    onCloseAction = std::move(onClose);
    isOpen = true;
    root->SetActive(true);
    itemImage->SetSprite(element.Icon);
    itemPrice->SetText(NumberUtils::NormaliseLocalizedPrice(product.LocalisedPrice));
    itemAmount->SetText(
        app::WithHashParams(Localize("_DES_Will_RECEIVE_GEM"), {NumberUtils::FormatAmount(element.Amount)}));
    AppServiceLocator::Require<IShopAnalyticService>().LogMiniShopPopupShown(offer.sku);
    AnimateTo(1, kOverlayAlpha, UIMotion::EnterDuration(), Ease::OutCubic);
}

void MiniShopItemView::Buy() {
    if (!isOpen) return;
    auto& analytics = AppServiceLocator::Require<IShopAnalyticService>();
    analytics.LogMiniShopItemClicked(offer.sku);
    analytics.LogMiniShopPopupInteract("BuyButton", offer.sku);
    const auto leave = [action = std::exchange(onCloseAction, nullptr)] {
        if (action) action();
    };
    const auto succeed = [leave](const data::PurchasedGoods& goods) {
        ShowBalance(goods);
        leave();
    };
    const auto fail = [sku = offer.sku, leave] {
        ReportFailure(sku);
        leave();
    };
    AppServiceLocator::Require<IIapService>().Purchase(offer.sku, succeed, fail, SinkSourceReason::MiniShop);
    Hide();
}

void MiniShopItemView::Hide() {
    if (!std::exchange(isOpen, false)) return;
    AnimateTo(0, 0, UIMotion::ExitDuration(), Ease::InCubic).OnComplete([this] {
        root->SetActive(false);
        if (const auto action = std::exchange(onCloseAction, nullptr)) action();
    });
}

Sequence MiniShopItemView::AnimateTo(float scale, float overlayAlpha, float duration, Ease ease) {
    motion.Stop();
    motion = Sequence::Create(this, {.useUnscaledTime = true})
                 .Chain(TweenUtils::DOScale(panel, scale, duration, {.ease = ease}))
                 .Group(TweenUtils::DOFade(blackOverlay, overlayAlpha, duration, {.ease = ease}));
    return motion;
}

} // namespace battle
