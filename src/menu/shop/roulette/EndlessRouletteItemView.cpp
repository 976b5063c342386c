#include "menu/shop/roulette/EndlessRouletteItemView.h"

#include "app/sound/SoundManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/store/SubscriptionManager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/Messages.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"
#include "menu/MainSceneHandler.h"
#include "menu/frame/bars/BadgeView.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/chests/ChestGachaInfo.h"
#include "menu/shop/rewards/RewardsPreviewPopup.h"
#include "menu/shop/roulette/RouletteStrip.h"
#include "monetization/ads/AdManager.h"
#include "monetization/ads/AdPlacements.h"

#include <algorithm>

namespace menu {

REGISTER_COMPONENT(EndlessRouletteItemView)

namespace {

constexpr double CooldownTimerCheckInterval = 0.5;
constexpr int kAvailableAds = 1;

void LockNavigation(bool locked) {
    if (ShopTabUI::Instance) ShopTabUI::Instance->SetSpinNavigationLocked(locked);
}

} // namespace

void EndlessRouletteItemView::InitView() {
    wheel = RouletteWheel::Load();
    if (!wheel || !strip->SetupPool(wheel->Rewards())) {
        wheel.reset();
        return Hide();
    }
    GemPriceDisplayer->SetText(NumberUtils::FormatAmount(wheel->GemPrice()));
    gemsButton->SetMeaning(GemPriceDisplayer->GetText());
    gemsButton->onClick.Subscribe(this, &EndlessRouletteItemView::SpinWithGem);
    AdsButton->onClick.Subscribe(this, &EndlessRouletteItemView::SpinWithAd);
    infoButton->onClick.Subscribe(this, &EndlessRouletteItemView::OnInfoButtonClicked);
}

void EndlessRouletteItemView::OnFrame() {
    if (!wheel || Time::RealNow() < nextAdCheck) return;
    nextAdCheck = Time::RealNow() + CooldownTimerCheckInterval;
    UpdateAdsButtonState();
}

void EndlessRouletteItemView::OnDestroyed() {
    // When the whole page goes, there is nothing left to unlock.
    if (isSpinning && ShopTabUI::Instance && ShopTabUI::Instance->IsActive()) LockNavigation(false);
}

void EndlessRouletteItemView::SpinWithGem() {
    if (!CanRequestSpin()) return;
    app::PlaySfx(EClipType::StandardBtn);
    if (const auto prize = wheel->SpinForGems()) {
        Start(PrepareAndStartSpinAsync(*prize));
    } else {
        ShopTabUI::Instance->MoveToShopSection(SectionType::Gem, true, false);
    }
}

void EndlessRouletteItemView::SpinWithAd() {
    const auto ads = monetization::AdManager::Instance();
    if (!CanRequestSpin() || RouletteWheel::IsAdSpinInCooldown() || !ads || ads->IsShownigAd()) return;
    app::PlaySfx(EClipType::StandardBtn);
    ShopFlow::WatchAd(monetization::AdPlacements::LuckyRoulette,
                      [rules = *wheel, card = Ref<EndlessRouletteItemView>(this)] { OnAdSpinRewarded(rules, card); });
}

void EndlessRouletteItemView::OnAdSpinRewarded(const RouletteWheel& rules, Ref<EndlessRouletteItemView> card) {
    const auto prize = rules.SpinForAd();
    if (prize && card && card->CanRequestSpin()) card->Start(card->PrepareAndStartSpinAsync(*prize));
}

Task<> EndlessRouletteItemView::PrepareAndStartSpinAsync(RouletteWheel::Prize prize) {
    isSpinning = true;
    gemsButton->SetInteractable(false);
    UpdateAdsButtonState();
    LockNavigation(true);
    try {
        co_await ShopTabUI::Instance->MoveToShopSectionAsync(SectionType::Roulette, false, false);
        co_await strip->SpinTo(prize.rewardIndex);
        prize.counters.reset();
        MainSceneHandler::RefreshHoldings();
        if (prize.items.empty()) co_return ResetAfterSpin();
        app::PlaySfx(EClipType::Claim);
        RewardsPreviewPopup::Open(std::move(prize.items), WhileAlive(this, [this] { ResetAfterSpin(); }));
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("[EndlessRoulette] {}", error.what()));
        ResetAfterSpin();
    }
}

void EndlessRouletteItemView::ResetAfterSpin() {
    isSpinning = false;
    gemsButton->SetInteractable(true);
    LockNavigation(false);
    strip->Release();
    UpdateAdsButtonState();
}

void EndlessRouletteItemView::UpdateAdsButtonState() {
    UpdateAdButtonIcon();
    const bool isAvailable = !RouletteWheel::IsAdSpinInCooldown();
    const bool isUsable = isAvailable && CanRequestSpin();
    AdsButton->SetInteractable(isUsable);
    AdsButtonGroup->SetAlpha(isUsable ? 1 : disabledAdButtonAlpha);
    if (!isAvailable) SetAdsRefreshTimeText();
    NotifyAdSpinAvailabilityChanged(isAvailable);
}

void EndlessRouletteItemView::UpdateAdButtonIcon() {
    noAdBadge->SetActive(SubscriptionManager::HaveNoAd());
    adImage->SetActive(!SubscriptionManager::HaveNoAd());
}

void EndlessRouletteItemView::SetAdsRefreshTimeText() {
    const std::string left = StringHelper::GetRemainingTimeString(RouletteWheel::AdCooldownLeft());
    AdsRefreshTimeDisplayer->SetText(app::WithHashParams(Localize(Messages::FreeIn), {"\n" + left}));
}

void EndlessRouletteItemView::NotifyAdSpinAvailabilityChanged(bool isAvailable) {
    if (std::exchange(wasAdSpinAvailable, isAvailable) == isAvailable) return;
    AdReadyBadge->SetActive(isAvailable);
    AdsRefreshTimeDisplayer->SetActive(!isAvailable);
    adReadyBadgeView->UpdateBadge(isAvailable ? BadgeType::AlertWithCounter : BadgeType::None, {},
                                  NumberUtils::FormatAmount(kAvailableAds));
    if (BottomMenuUI::IsExist()) BottomMenuUI::Instance()->CheckForShopAlert();
}

void EndlessRouletteItemView::OnInfoButtonClicked() {
    std::vector<Reward> rewards = wheel->Rewards();
    std::ranges::stable_sort(rewards, std::greater(), &Reward::chance);
    rewardChanceInfo->UpdateView(rewards, true, true);
    app::PlaySfx(EClipType::StandardBtn);
}

} // namespace menu
