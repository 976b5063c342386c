#include "menu/shop/currency/CurrencySectionItemView.h"

#include "app/sound/SoundManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"
#include "data/store/IIapService.h"
#include "data/store/SubscriptionManager.h"
#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"
#include "menu/frame/bars/BadgeView.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/confirm/ShopItemDTO.h"
#include "menu/shop/rewards/ShopRewardPresentationHelper.h"
#include "monetization/ads/AdPlacements.h"

namespace menu {

REGISTER_COMPONENT(CurrencySectionItemView)

using economy::RewardSystem;
using ShopCatalogue::PriceAt;
using ShopRewardPresentationHelper::StartPointOf;
using ShopRewardPresentationHelper::TryPlayCurrencyRewardFeedback;

namespace {

constexpr size_t kMainPrice = 0;
constexpr size_t kSparePrice = 1;

// The store may answer when the menu is gone, so these need no card.

void ShowGems(const PurchasedGoods& goods, Ref<SceneNode> card) {
    if (goods.items.empty()) return;
    ShopFlow::WhenInFocus([amount = goods.items.front().amount, card] {
        TryPlayCurrencyRewardFeedback(StartPointOf(card), CurrencyType::Gem, amount, float(amount));
    });
}

void GrantCoins(const Reward& reward, float cost, Ref<SceneNode> card) {
    ShopFlow::Attempt("[CurrencySectionItemView] Failed to grant coin reward", [&] {
        RewardSystem::HandleReward(reward, false, SinkSourceReason::ShopCurrency);
        Hub().SaveProfile();
        TryPlayCurrencyRewardFeedback(StartPointOf(card), CurrencyType::Coin, reward.Amount, cost);
    });
}

} // namespace

void CurrencySectionItemView::InitView() {
    Hide();
    buyButton->onClick.Clear();
    buyButton->onClick.Subscribe(this, &CurrencySectionItemView::OnBuyButtonClicked);
    timerText->SetActive(false);
    SubscriptionManager::OnSubscriptionChanged.Subscribe(this, &CurrencySectionItemView::Refresh);
    IIapService::OnProductsListed.Subscribe(this, &CurrencySectionItemView::Refresh);
}

void CurrencySectionItemView::OnEnabled() {
    Refresh();
}

void CurrencySectionItemView::UpdateView(const SectionItem& item) {
    BaseSectionItemView::UpdateView(item);
    root->SetActive(true);
    Refresh();
}

Reward CurrencySectionItemView::FirstReward() const {
    return sectionItem->Rewards.empty() ? Reward{} : sectionItem->GetRewards().front();
}

void CurrencySectionItemView::Refresh() {
    if (!sectionItem) return;
    const Price price = PriceAt(*sectionItem, kMainPrice);
    ShowLook();
    ShowPrice(price);
    if (currencyType == CurrencyType::Gem) ShowStorePrice();
    if (price.priceType == PriceType::Free) ShowFreeCoins();
    if (privilegeAmountText) ShowPrivilege();
}

void CurrencySectionItemView::ShowLook() {
    titleText->SetText(Localize(sectionItem->itemName));
    amountText->SetText("x" + StringHelper::FormatLocalizeNumber(FirstReward().Amount, "N0"));
    const CurrencyData* look = FindBy(ShopCatalogue::Design().currencyDatas, &CurrencyData::currencyType, currencyType);
    if (!look) return;
    backgroundImage->SetSprite(look->background);
    backgroundImage->SetColor(look->backgroundColor);
    if (const ShopCurrencyData* pack = FindBy(look->currencyData, &ShopCurrencyData::sku, sectionItem->sku)) {
        iconImage->SetSprite(pack->icon);
        iconImage->GetTransform()->SetLocalScale(Vec3(pack->iconScaleModifier));
    }
}

void CurrencySectionItemView::ShowPrice(const Price& price) {
    const Sprite icon = ShopCatalogue::PriceIcon(price.priceType);
    priceText->SetText(NumberUtils::FormatAmount(price.cost));
    priceIcon->SetSprite(icon);
    priceIcon->SetActive(bool(icon));
}

void CurrencySectionItemView::ShowStorePrice() {
    const auto product = ShopCatalogue::FindProduct(sectionItem->sku);
    priceText->SetText(product ? NumberUtils::NormaliseLocalizedPrice(product->LocalisedPrice)
                               : "$" + NumberUtils::FormatNumberTwoDecimal(PriceAt(*sectionItem, kMainPrice).cost));
}

void CurrencySectionItemView::ShowFreeCoins() {
    _freeCoinState = DailyCoins::Refresh();
    const bool needsAd = _freeCoinState == DailyCoinState::OneAdLeft;
    const bool isUsedUp = _freeCoinState == DailyCoinState::ClaimedAllFreeCoins;
    // Without adverts there is nothing to start by mistake; gems ask first.
    buyButton->SetMeaning(SubscriptionManager::HaveNoAd() ? "" : std::string(EnumName(_freeCoinState)));
    noAdBadge->SetActive(needsAd);
    timerText->SetActive(isUsedUp);
    if (isUsedUp) {
        ShowPrice(PriceAt(*sectionItem, kSparePrice));
        badgeView->UpdateBadge(BadgeType::None);
    } else {
        priceText->SetText(Localize("Free"));
        priceIcon->SetActive(needsAd);
        badgeView->UpdateBadge(needsAd ? BadgeType::Alert : BadgeType::Free);
    }
    countdown.Cancel();
    if (_freeCoinState != DailyCoinState::Free) countdown = Start(StartCooldownTimerRoutine());
}

Task<> CurrencySectionItemView::StartCooldownTimerRoutine() {
    do {
        timerText->SetText(
            StringHelper::GetRemainingTimeString(CurrentProfile().DailyCoinCooldownEnd - app::TimeManager::UtcNow()));
        co_await Seconds(1);
    } while (DailyCoins::Refresh() == _freeCoinState);
    Refresh();
    ShopFlow::RefreshTabBadges();
}

void CurrencySectionItemView::ShowPrivilege() {
    const int bonus = FirstReward().GetPrivilegeAmount();
    // Free and ad claims carry no bonus, so they promise none.
    const bool isPaid = PriceAt(*sectionItem, kMainPrice).priceType != PriceType::Free ||
                        _freeCoinState == DailyCoinState::ClaimedAllFreeCoins;
    privilegeAmountText->Owner()->Parent()->SetActive(bonus > 0 && isPaid);
    privilegeAmountText->SetText(
        app::WithParam(Localize("_SHOP_COINSEC_SUB_PRIVILAGE"),
                       "<color=green>+" + StringHelper::FormatLocalizeNumber(bonus, "N0") + "</color>"));
}

void CurrencySectionItemView::OnBuyButtonClicked() {
    app::PlaySfx(EClipType::BottonPositive);
    const Price price = PriceAt(*sectionItem, kMainPrice);
    if (price.priceType == PriceType::Free) {
        HandleFreeCoins();
    } else if (sectionItem->Rewards.empty()) {
        ShopFlow::ShowMessage(SystemMessagePopupType::NotAvailableAtTheMoment);
    } else if (price.priceType == PriceType::USD) {
        BuyFromStore();
    } else {
        OfferFor(price);
    }
}

void CurrencySectionItemView::BuyFromStore() {
    ShopFlow::LogItemClicked(*sectionItem);
    if (!ShopCatalogue::FindProduct(sectionItem->sku)) {
        ShopFlow::ShowMessage(SystemMessagePopupType::NotAvailableAtTheMoment);
        return;
    }
    AppServiceLocator::Require<IIapService>().Purchase(
        sectionItem->sku, [card = Owner()](const PurchasedGoods& goods) { ShowGems(goods, card); },
        [] { ShopFlow::ShowMessage(SystemMessagePopupType::PurchaseFailed); });
}

void CurrencySectionItemView::OfferFor(const Price& price) {
    Reward reward = FirstReward();
    RewardItemDTO shown = economy::LookItem(RewardType::Coin, reward.Amount);
    shown.rewardType = RewardType::Coin;
    shown.text = "Coin";
    shown.price = price;
    if (privilegeAmountText) reward.Amount += reward.GetPrivilegeAmount();
    const auto grant = [reward, price, card = Owner()] { GrantCoins(reward, price.cost, card); };
    ShopTabUI::Instance->ShowConfirmPanel({shown, grant, GetTransform(), true});
}

void CurrencySectionItemView::ClaimFreeCoins(DailyCoinState claim, const Reward& reward,
                                             Ref<CurrencySectionItemView> card) {
    ShopFlow::Attempt("[CurrencySectionItemView] Failed to complete free coin reward flow", [&] {
        if (!DailyCoins::Claim(claim, reward)) return;
        TryPlayCurrencyRewardFeedback(StartPointOf(card), CurrencyType::Coin, reward.Amount, float(reward.Amount));
        if (card) card->Refresh();
        ShopFlow::RefreshTabBadges();
    });
}

void CurrencySectionItemView::HandleFreeCoins() {
    if (sectionItem->Rewards.empty())
        return BetterDebug::LogWarning("[CurrencySectionItemView] Reward data missing for free coin claim.");
    const DailyCoinState state = DailyCoins::Refresh();
    const auto claim = [state, reward = FirstReward(), card = Ref<CurrencySectionItemView>(this)] {
        ClaimFreeCoins(state, reward, card);
    };
    if (state == DailyCoinState::Free) {
        claim();
    } else if (state == DailyCoinState::OneAdLeft) {
        ShopFlow::WatchAd(monetization::AdPlacements::Coin, claim);
    } else {
        OfferFor(PriceAt(*sectionItem, kSparePrice));
    }
}

} // namespace menu
