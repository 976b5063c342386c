#include "menu/shop/daily/ShopSectionViewDailyDeal.h"

#include "app/sound/SoundManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/StringHelper.h"
#include "foundation/time/TimeUtils.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/daily/DailyDeals.h"
#include "menu/shop/daily/DailySectionItemView.h"
#include "menu/shop/subscriptions/SubBadgeView.h"
#include "monetization/ads/AdPlacements.h"

namespace menu {

using app::TimeManager;

REGISTER_COMPONENT(ShopSectionViewDailyDeal)

namespace {

constexpr float kUsedAlpha = 0.7f;

} // namespace

void ShopSectionViewDailyDeal::InitView() {
    ShopSectionView::InitView();
    refreshButton->SetMeaning("advert");
    refreshButton->onClick.Subscribe(this, &ShopSectionViewDailyDeal::OnRefreshButtonClick);
}

void ShopSectionViewDailyDeal::OnEnabled() {
    if (shopSection) ShowSet();
}

void ShopSectionViewDailyDeal::UpdateView() {
    SetActive(true);
    ShowSet();
}

void ShopSectionViewDailyDeal::ShowSet() {
    ShowHeader();
    const std::vector<DailyDeal> deals = DailyDeals::Current(*shopSection);
    for (size_t i = 0; i < sectionItemViews.size(); ++i)
        sectionItemViews[i].As<DailySectionItemView>()->SetData(i < deals.size() ? deals[i] : DailyDeal{});

    const LastDailyShopUpdate& period = DailyDeals::Refresh(*shopSection);
    refreshButton->SetInteractable(!period.hasRefreshed);
    badgeView->SetImageActive(!period.hasRefreshed);
    canvasGroup->SetAlpha(period.hasRefreshed ? kUsedAlpha : 1);
    _timeCounterRoutine.Cancel();
    _timeCounterRoutine = StartRoutine(StartTimeCounter(period.RefreshTime));
}

Task<> ShopSectionViewDailyDeal::StartTimeCounter(DateTime periodEnd) {
    do {
        const TimeSpan left = periodEnd - TimeManager::UtcNow();
        timerText->SetText(
            app::WithHashParams(Localize("ShopDailyRemainTimer"), {StringHelper::GetRemainingTimeString(left)}));
        co_await Seconds(1);
    } while (!TimeUtils::HasSurelyPassed(periodEnd));
    ShowSet();
}

void ShopSectionViewDailyDeal::OnRefreshButtonClick() {
    ShopFlow::WatchAd(monetization::AdPlacements::Daily, [section = *shopSection, view = Ref<ShopSectionView>(this)] {
        if (!DailyDeals::Redraw(section)) return;
        if (view) view->UpdateView();
        app::PlaySfx(EClipType::BottonPositive);
    });
}

} // namespace menu
