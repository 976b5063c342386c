#include "menu/shop/daily/DailySectionItemView.h"

#include "app/AppUI.h"
#include "app/rewards/RewardView.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/store/SubscriptionManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/Messages.h"
#include "foundation/text/StringHelper.h"
#include "menu/frame/LockedFeature.h"
#include "menu/frame/bars/BadgeView.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/confirm/ShopItemDTO.h"
#include "menu/shop/rewards/RewardTitle.h"
#include "menu/shop/rewards/ShopRewardPresentationHelper.h"
#include "monetization/ads/AdPlacements.h"

namespace menu {

REGISTER_COMPONENT(DailySectionItemView)

namespace {

constexpr size_t kGemColor = 0;
constexpr size_t kDealColor = 1;
constexpr int kMostPrintsShown = 40;

void ShowCooldownToast(TimeSpan left) {
    app::ShowToast(Localize("_MSG_GEMS_WILL_BE_AVAILABLE_IN") + " " + StringHelper::GetRemainingTimeString(left));
}

BadgeType BadgeOf(DailyGemState state) {
    if (state == DailyGemState::ClaimedAll) return BadgeType::None;
    return state == DailyGemState::Free ? BadgeType::Free : BadgeType::Alert;
}

} // namespace

void DailySectionItemView::InitView() {
    Hide();
    rewardView->InitView();
    buyButton->onClick.Clear();
    buyButton->onClick.Subscribe(this, &DailySectionItemView::OnButtonClicked);
    lockViewButton->onClick.Clear();
    lockViewButton->onClick.Subscribe(this, [this] { app::ShowToast(GetLockText()); });
}

void DailySectionItemView::SetData(DailyDeal newDeal) {
    deal = std::move(newDeal);
    countdown.Cancel();
    root->SetActive(deal.card.rewardType != RewardType::None);
    if (!root->IsActiveSelf()) return;

    const bool isGem = deal.card.rewardType == RewardType::Gem;
    if (!isGem) deal.reward.amount = std::clamp(deal.reward.amount, 0, kMostPrintsShown);
    const PriceType priceType = deal.reward.price->priceType;
    background->SetColor(colors.at(isGem ? kGemColor : kDealColor));
    title->SetText(RewardTitle(deal.reward));
    rewardView->UpdateView(deal.reward);
    rewardView->SetInfoButtonState(false);
    priceTypeIcon->SetSprite(ShopCatalogue::PriceIcon(priceType));
    noAdBadge->SetActive(priceType == PriceType::Ad);
    SetDiscountView(deal.card.discountPercentage);

    const bool isLocked = !isGem && DailyDeals::IsDailySlotLock(deal.card.slotIndex);
    UpdateLockView(isLocked);
    rankUpBadge->SetActive(!isLocked && deal.card.mergeableAfterClaim);
    if (isGem) {
        SetGem();
    } else {
        ShowDeal();
    }
}

void DailySectionItemView::ShowDeal() {
    badgeView->UpdateBadge(BadgeType::None);
    timerText->SetActive(false);
    gemDelayText->Owner()->Parent()->SetActive(false);
    priceTypeIcon->SetActive(true);
    price->SetText(StringHelper::FormatLocalizeNumber(deal.reward.price->cost, "#,0.##"));
    priceView->SetActive(!deal.card.alreadyBought);
    doneView->SetActive(deal.card.alreadyBought);
}

void DailySectionItemView::UpdateLockView(bool isLocked) {
    lockView->SetActive(isLocked);
    if (isLocked) lockViewText->SetText(GetLockText());
}

std::string DailySectionItemView::GetLockText() const {
    return WhyLocked(DailyDeals::FeatureOfSlot(deal.card.slotIndex));
}

void DailySectionItemView::SetDiscountView(int discountPercentage) {
    discountBadge->SetActive(discountPercentage != 0);
    discountText->SetText(StringHelper::FormatLocalizeNumber(discountPercentage) + "%");
}

void DailySectionItemView::SetGem() {
    const DailyGemState state = DailyGems::Refresh();
    badgeView->UpdateBadge(BadgeOf(state));
    buyButton->SetMeaning(SubscriptionManager::HaveNoAd() ? "" : std::string(EnumName(state)));
    price->SetText(Localize("Free"));
    priceView->SetActive(state != DailyGemState::ClaimedAll);
    doneView->SetActive(state == DailyGemState::ClaimedAll);
    priceTypeIcon->SetActive(state != DailyGemState::Free);
    ShowGemTimers(state);
    countdown.Cancel();
    if (state != DailyGemState::Free) countdown = Start(StartCooldownTimerRoutine(state));
}

void DailySectionItemView::ShowGemTimers(DailyGemState state) {
    const TimeSpan wait = DailyGems::WaitBetweenAdsLeft();
    gemDelayText->Owner()->Parent()->SetActive(state == DailyGemState::OneAdLeft && wait > TimeSpan{});
    gemDelayText->SetText(StringHelper::GetRemainingTimeString(wait));
    timerText->SetActive(state != DailyGemState::Free);
    if (state == DailyGemState::ClaimedAll) {
        timerText->SetText(StringHelper::GetRemainingTimeString(DailyGems::CooldownLeft()));
    } else {
        timerText->SetText(Localize(state == DailyGemState::OneAdLeft ? "UsesLeft1" : "UsesLeft2"));
    }
}

Task<> DailySectionItemView::StartCooldownTimerRoutine(DailyGemState shownState) {
    do {
        ShowGemTimers(shownState);
        co_await Seconds(1);
    } while (DailyGems::Refresh() == shownState);
    SetGem();
    ShopFlow::RefreshTabBadges();
}

void DailySectionItemView::OnButtonClicked() {
    app::PlaySfx(EClipType::BottonPositive);
    if (deal.card.rewardType == RewardType::Gem) {
        HandleGemLogic();
    } else if (deal.card.alreadyBought) {
        app::ShowToast(Localize(Messages::AlreadyBought), Color::Red());
    } else if (DailyDeals::CanGrant(deal.card)) {
        const auto grant = [card = deal.card] { DailyDeals::Grant(card); };
        ShopTabUI::Instance->ShowConfirmPanel({deal.reward, grant, GetTransform(), false});
    }
}

void DailySectionItemView::HandleGemLogic() {
    const DailyGemState state = DailyGems::Refresh();
    if (state == DailyGemState::ClaimedAll) return ShowCooldownToast(DailyGems::CooldownLeft());
    if (state == DailyGemState::OneAdLeft && DailyGems::WaitBetweenAdsLeft() > TimeSpan{})
        return ShowCooldownToast(DailyGems::WaitBetweenAdsLeft());

    if (state == DailyGemState::Free) return GiveGemReward(state, deal.card.amount, this);
    if (state == DailyGemState::TwoAdLeft) DailyGems::StartWaitBetweenAds();
    TryGiveGemAd(state);
}

void DailySectionItemView::TryGiveGemAd(DailyGemState claim) {
    const auto onRewarded = [claim, amount = deal.card.amount, card = Ref<DailySectionItemView>(this)] {
        ShopFlow::Attempt("[DailySectionItemView] Rewarded gem callback failed",
                          [&] { GiveGemReward(claim, amount, card); });
    };
    ShopFlow::WatchAd(monetization::AdPlacements::Gem, onRewarded);
}

void DailySectionItemView::GiveGemReward(DailyGemState claim, int amount, Ref<DailySectionItemView> card) {
    using namespace ShopRewardPresentationHelper;
    ShopFlow::Attempt("[DailySectionItemView] Failed to grant gem reward", [&] {
        if (!DailyGems::Claim(claim, amount)) return;
        app::PlaySfx(EClipType::Claim);
        TryPlayCurrencyRewardFeedback(StartPointOf(card), CurrencyType::Gem, amount, float(amount));
    });
    if (card) card->SetData(card->deal);
    ShopFlow::RefreshTabBadges();
}

} // namespace menu
