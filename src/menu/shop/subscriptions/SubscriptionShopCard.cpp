#include "menu/shop/subscriptions/SubscriptionShopCard.h"

#include "app/rewards/RewardView.h"
#include "app/text/DynamicTexts.h"
#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "battle/ui/screen/GameUI.h"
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
#include "menu/shell/boot/MainSceneHandler.h"
#include "menu/shop/page/ShopCatalogue.h"
#include "menu/shop/page/ShopFlow.h"
#include "menu/shop/subscriptions/SubscribDetailView.h"

namespace menu {

REGISTER_COMPONENT(SubscriptionShopCard)

namespace {

constexpr Color kClaimColor = Color::Green();
constexpr Color kClaimedColor{0.5f, 0.5f, 0.5f, 1};
constexpr Color kSubscribeColor{1, 235 / 255.0f, 4 / 255.0f, 1};
constexpr float kGemsShownInBattle = 20;

void ShowCollectEffect(const SubscriptionLedger::Grant& grant, Vec3 position) {
    const auto effects = battle::UIParticleCollectableManager::Instance();
    const int amount = grant.reward.Amount;
    const bool isGem = grant.reward.rewardType == RewardType::Gem;
    if (!isGem && grant.reward.rewardType != RewardType::Coin) {
        if (!grant.items.empty()) effects->SpawnRewardParticle(position, grant.items.front(), amount);
        return;
    }
    const bool isInBattle = battle::GameUI::IsExist();
    if (isGem && isInBattle) {
        effects->SpawnParticle(effects->CenterPos(), UIParticleType::Gem, kGemsShownInBattle, false);
    } else {
        effects->SpawnParticle(position, isGem ? UIParticleType::Gem : UIParticleType::Coin, float(amount));
    }
    if (isInBattle) battle::GameUI::Instance()->UpdateHeaderCurrency();
}

std::string MonthlyPrice(const std::string& sku) {
    const auto product = ShopCatalogue::FindProduct(sku);
    return product ? NumberUtils::NormaliseLocalizedPrice(product->LocalisedPrice) + "/" + app::Localize("Month") : "";
}

std::string DaysAndHours(TimeSpan span) {
    return app::WithParams(app::Localize("_SUBSCRIPTION_TIME_LEFT"), fmt::format("{:02}", span.Days()),
                           fmt::format("{:02}", span.Hours()));
}

} // namespace

void SubscriptionShopCard::Init(const SubscriptionData& subscription) {
    _subscriptionData = subscription;
    bgImage->SetSprite(subscription.backgroundSprite);
    headerIcon->SetSprite(subscription.headerSprite);
    titleText->SetText(app::Localize(subscription.title));
    offerText->SetText(NumberUtils::FormatAmount(subscription.offerValue) + " %");
    headerSpeed4X->SetActive(subscription.include4X);
    headerNoAd->SetActive(subscription.includeNoAd);
    adSection->SetActive(subscription.includeNoAd);
    purchaseRewardStart->SetActive(!subscription.startReward.empty());
    details.at(0)->SetTextPercent(app::Localize("PassiveEarning") + " ", subscription.offlineEarningIncreaseRate);
    details.at(1)->SetText(app::Localize("QuickEarning") + " ", subscription.quickEarningAdditionalHours);
    details.at(2)->SetTextPercent(app::Localize("DowngradeRefund") + " ", subscription.refund);
    AddRewardViews(subscription.startReward, startRewardPlace);
    AddRewardViews(subscription.dailyReward, dailyRewardPlace);
    purchaseButton->onClick.Subscribe(this, &SubscriptionShopCard::OnClickBought);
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
    remainTimeText->SetText(IsEarned() ? DaysAndHours(left) : app::Localize("Unpurchased"));
    if (!IsEarned()) {
        ShowButton(kSubscribeColor, "Subscribe", MonthlyPrice(_subscriptionData.sku));
    } else if (HaveAnyToClaim()) {
        ShowButton(kClaimColor, "Claim", "");
    } else {
        ShowButton(kClaimedColor, "Claimed",
                   app::Localize("DaysClaimed") + " : " + StringHelper::FormatLocalizeNumber(DaysClaimed()));
    }
    claimBadge->SetActive(HaveAnyToClaim());
    OnRefreshed();
}

void SubscriptionShopCard::ShowButton(Color color, const char* textKey, const std::string& secondText) {
    purchaseButton->GetComponent<Image>()->SetColor(color);
    purchaseMainText->SetText(app::Localize(textKey));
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
    if (auto grants = SubscriptionLedger::ClaimDaily(_subscriptionData, dailyRewardPlace->GetTransform()->Position()))
        ShowGrants(std::move(*grants));
}

void SubscriptionShopCard::Purchase() {
    const auto onPurchased = [subscription = _subscriptionData, card = Ref<SubscriptionShopCard>(this),
                              position = dailyRewardPlace->GetTransform()->Position()] {
        OnPurchased(subscription, position, card);
    };
    const auto onFailed = [sku = _subscriptionData.sku] {
        BetterDebug::LogWarning("[IAP] Subscription purchase failed for SKU '" + sku + "'.");
    };
    AppServiceLocator::Require<IIapService>().Purchase(_subscriptionData.sku, onPurchased, onFailed);
}

void SubscriptionShopCard::OnPurchased(const SubscriptionData& subscription, Vec3 rewardPosition,
                                       Ref<SubscriptionShopCard> card) {
    auto grants = SubscriptionLedger::CompletePurchase(subscription, rewardPosition);
    if (card) RunGuarded(card, [&] { card->ShowGrants(std::move(grants)); });
}

void SubscriptionShopCard::ShowGrants(std::vector<SubscriptionLedger::Grant> grants) {
    RefreshView();
    const auto show = [grants = std::move(grants), position = dailyRewardPlace->GetTransform()->Position()] {
        for (const SubscriptionLedger::Grant& grant : grants)
            ShowCollectEffect(grant, position);
    };
    Start(After(SubscriptionLedger::kEffectDelaySeconds, show, Clock::Real));
}

} // namespace menu
