#include "features/rewards/spinner/LuckySpinShopCard.h"

#include "app/rewards/RewardView.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/store/IIapService.h"
#include "data/store/SubscriptionManager.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/rewards/spinner/LuckySpinRules.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/services/AppServiceLocator.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/rewards/RewardClaims.h"
#include "menu/shop/rewards/RewardsPreviewPopup.h"
#include "monetization/ads/AdManager.h"

namespace features {

using data::IIapService;

REGISTER_COMPONENT(LuckySpinShopCard)

void LuckySpinShopCard::Init(const LuckySpinShopData& data) {
    pack = data;
    Owner()->SetName(pack.sku);
    for (const Reward& reward : pack.rewards)
        rewardView.Instantiate<app::RewardView>(rewardViewPlaces)->UpdateView(reward);
    buttonPurchase->onClick.Subscribe(this, &LuckySpinShopCard::TryToBuy);
    buttonAd->onClick.Subscribe(this, &LuckySpinShopCard::TryToWatchAd);
    IIapService::OnProductsListed.Subscribe(this, &LuckySpinShopCard::RefreshView);
    RefreshView();
}

void LuckySpinShopCard::RefreshView() {
    if (const auto product = AppServiceLocator::Require<IIapService>().TryGetProduct(pack.sku))
        priceText->SetText(product->LocalisedPrice);
    offTag->SetActive(pack.offValue != 0);
    offText->SetText(fmt::format("{}%", pack.offValue));

    const int left = LuckySpinRules::ChancesLeft(pack);
    const bool isAvailable = left > 0;
    chanceLeftText->SetText(app::WithParam(Localize("_SPIN_CHANCES_LEFT"), left));
    buttonPurchase->SetActive(!pack.IsAdCard());
    buttonPurchase->SetInteractable(isAvailable);
    buttonAd->SetActive(pack.IsAdCard());
    buttonAd->SetInteractable(isAvailable);
    badgeButton->SetActive(isAvailable);
    noAdBadge->SetActive(SubscriptionManager::HaveNoAd());
    if (pack.IsAdCard() && !isAvailable && !countdown.IsRunning()) countdown = StartRoutine(CountDown());
}

Task<> LuckySpinShopCard::CountDown() {
    while (!LuckySpinRules::FetchDailyAdDateTime()) {
        const TimeSpan left = LuckySpinRules::GetAdCooldownRemain();
        chanceLeftText->SetText(fmt::format("{}:{}:{}", left.Hours(), left.Minutes(), left.Seconds()));
        co_await RealSeconds(1);
    }
    Owner()->SetAsFirstSibling();
    if (LuckySpinRules::ChancesLeft(pack) > 0) RefreshView();
}

void LuckySpinShopCard::TryToBuy() {
    const auto show = [card = Ref<LuckySpinShopCard>(this)](const data::PurchasedGoods& goods) {
        ShowGoods(card, goods.items);
    };
    AppServiceLocator::Require<IIapService>().Purchase(pack.sku, show, [sku = pack.sku] {
        BetterDebug::LogWarning("[IAP] Lucky Spin purchase failed for SKU '" + sku + "'.");
        menu::ShopFlow::ShowMessage(SystemMessagePopupType::PurchaseFailed);
    });
}

void LuckySpinShopCard::TryToWatchAd() {
    const auto grant = [watched = pack, card = Ref<LuckySpinShopCard>(this)] {
        if (LuckySpinRules::ChancesLeft(watched) == 0) return;
        ShowGoods(card, LuckySpinRules::GrantPack(watched));
    };
    monetization::AdManager::Instance()->DisplayAd(monetization::AdType::Rewarded,
                                                   monetization::AdPlacements::FreeEventSpinner, grant);
}

void LuckySpinShopCard::ShowGoods(Ref<LuckySpinShopCard> card, const RewardItems& goods) {
    if (card) card->RefreshView();
    // The spinner comes back, refreshed, when this closes.
    menu::RewardsPreviewPopup::Open(goods, menu::CompleteRewardClaim);
    app::PlaySfx(EClipType::MedalGain);
}

} // namespace features
