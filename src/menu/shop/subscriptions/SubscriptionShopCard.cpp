#include "menu/shop/subscriptions/SubscriptionShopCard.h"

#include "app/rewards/RewardView.h"
#include "app/text/DynamicTexts.h"
#include "battle/GameUI.h"
#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "data/CurrentSave.h"
#include "data/save/UserAccount.h"
#include "data/store/IIapService.h"
#include "data/store/SubscriptionManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"
#include "menu/MainSceneHandler.h"
#include "menu/frame/bars/RewardPresentationCoordinator.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/rewards/RewardClaims.h"
#include "menu/shop/rewards/RewardsPreviewPopup.h"
#include "menu/shop/subscriptions/SubscribDetailView.h"
#include "menu/shop/subscriptions/SubscriptionLedger.h"

namespace menu {

REGISTER_COMPONENT(SubscriptionShopCard)

namespace {

constexpr Color kClaimColor = Color::Green();
constexpr Color kClaimedColor{0.5f, 0.5f, 0.5f, 1};
constexpr Color kSubscribeColor{1, 235 / 255.0f, 4 / 255.0f, 1};
constexpr float kGemsShownInBattle = 20;
constexpr float kEffectDelaySeconds = 0.1f;

void ShowCollectEffect(const RewardItemDTO& item, Vec3 position) {
    const auto effects = battle::UIParticleCollectableManager::Instance();
    if (!effects || item.rewardType == RewardType::None) return;
    const bool isGem = item.rewardType == RewardType::Gem;
    if (!isGem && item.rewardType != RewardType::Coin) return effects->SpawnRewardParticle(position, item, item.amount);

    const bool isInBattle = battle::GameUI::IsExist();
    if (isGem && isInBattle) {
        effects->SpawnParticle(effects->CenterPos(), UIParticleType::Gem, kGemsShownInBattle, false);
    } else {
        effects->SpawnParticle(position, isGem ? UIParticleType::Gem : UIParticleType::Coin, float(item.amount));
    }
    if (isInBattle) battle::GameUI::Instance()->UpdateHeaderCurrency();
}

void ShowCollectEffects(ChestRewardDTO& presentation, Vec3 position) {
    RewardPresentationCoordinator::ReleaseCurrencyPresentations(presentation);
    for (const RewardItemDTO& item : presentation.rewards)
        ShowCollectEffect(item, position);
}

std::string MonthlyPrice(const std::string& sku) {
    const auto product = ShopCatalogue::FindProduct(sku);
    return product ? NumberUtils::NormaliseLocalizedPrice(product->LocalisedPrice) + "/" + Localize("Month") : "";
}

std::string DaysAndHours(TimeSpan span) {
    return app::WithParams(Localize("_SUBSCRIPTION_TIME_LEFT"), fmt::format("{:02}", span.Days()),
                           fmt::format("{:02}", span.Hours()));
}

} // namespace

void SubscriptionShopCard::Init(const SubscriptionData& subscription) {
    _subscriptionData = subscription;
    bgImage->SetSprite(subscription.backgroundSprite);
    headerIcon->SetSprite(subscription.headerSprite);
    titleText->SetText(Localize(subscription.title));
    offerText->SetText(NumberUtils::FormatAmount(subscription.offerValue) + " %");
    headerSpeed4X->SetActive(subscription.include4X);
    headerNoAd->SetActive(subscription.includeNoAd);
    adSection->SetActive(subscription.includeNoAd);
    purchaseRewardStart->SetActive(!subscription.startReward.empty());
    details.at(0)->SetTextPercent(Localize("PassiveEarning") + " ", subscription.offlineEarningIncreaseRate);
    details.at(1)->SetText(Localize("QuickEarning") + " ", subscription.quickEarningAdditionalHours);
    details.at(2)->SetTextPercent(Localize("DowngradeRefund") + " ", subscription.refund);
    AddRewardViews(subscription.startReward, startRewardPlace);
    AddRewardViews(subscription.dailyReward, dailyRewardPlace);
    purchaseButton->onClick.Subscribe(this, &SubscriptionShopCard::OnClickBought);
    SubscriptionManager::OnSubscriptionChanged.Subscribe(this, &SubscriptionShopCard::RefreshView);
    RefreshView();
}

void SubscriptionShopCard::AddRewardViews(const std::vector<Reward>& rewards, Ref<SceneObject> place) const {
    for (const Reward& reward : rewards)
        rewardViewTemplate.Instantiate<app::RewardView>(place)->UpdateView(reward);
}

bool SubscriptionShopCard::IsEarned() const {
    return SubscriptionManager::HaveSubscribe(_subscriptionData.sku);
}

bool SubscriptionShopCard::HaveAnyToClaim() const {
    return IsEarned() && SubscriptionManager::HaveAnyDailyReward(_subscriptionData);
}

int SubscriptionShopCard::DaysClaimed() const {
    const auto& counts = CurrentAccount().subscriptionClaimCount;
    const auto count = counts.find(_subscriptionData.sku);
    return count == counts.end() ? 0 : count->second;
}

void SubscriptionShopCard::RefreshView() {
    const TimeSpan left = SubscriptionManager::GetRemainSubscription(_subscriptionData);
    remainTimeText->SetText(IsEarned() ? DaysAndHours(left) : Localize("Unpurchased"));
    if (!IsEarned()) {
        ShowButton(kSubscribeColor, "Subscribe", MonthlyPrice(_subscriptionData.sku));
    } else if (HaveAnyToClaim()) {
        ShowButton(kClaimColor, "Claim", "");
    } else {
        ShowButton(kClaimedColor, "Claimed",
                   Localize("DaysClaimed") + " : " + StringHelper::FormatLocalizeNumber(DaysClaimed()));
    }
    claimBadge->SetActive(HaveAnyToClaim());
    OnRefreshed();
}

void SubscriptionShopCard::ShowButton(Color color, const char* textKey, const std::string& secondText) {
    purchaseButton->GetComponent<Image>()->SetColor(color);
    purchaseMainText->SetText(Localize(textKey));
    purchaseSecondText->SetText(secondText);
    purchaseSecondText->SetActive(!secondText.empty());
}

void SubscriptionShopCard::OnClickBought() {
    if (IsEarned()) {
        OnClaimed();
    } else {
        Purchase();
    }
}

void SubscriptionShopCard::OnClaimed() {
    if (const auto items =
            SubscriptionLedger::ClaimDaily(_subscriptionData, dailyRewardPlace->GetTransform()->Position()))
        ShowGrants(*items);
}

void SubscriptionShopCard::Purchase() {
    const std::string& sku = _subscriptionData.sku;
    if (!ShopCatalogue::FindProduct(sku)) return ShopFlow::ShowMessage(SystemMessagePopupType::ProductNotAvailable);
    const auto show = [card = Ref<SubscriptionShopCard>(this)](const PurchasedGoods& goods) {
        // The popup makes new cards whenever it opens.
        card ? card->ShowGrants(goods.items) : RewardsPreviewPopup::Open(goods.items, CompleteRewardClaim);
    };
    AppServiceLocator::Require<IIapService>().Purchase(
        sku, show, [sku] { BetterDebug::LogWarning("[IAP] Subscription purchase failed for SKU '" + sku + "'."); });
}

/// The header waits for the effects, which count it up.
void SubscriptionShopCard::ShowGrants(const RewardItems& items) {
    ChestRewardDTO presentation{.rewards = items};
    RewardPresentationCoordinator::Instance().PrepareFromGrantedRewards(presentation);
    RefreshView();
    const auto show = [presentation, position = dailyRewardPlace->GetTransform()->Position()]() mutable {
        ShowCollectEffects(presentation, position);
    };
    StartDetached(After(kEffectDelaySeconds, show, Clock::Real));
}

} // namespace menu
