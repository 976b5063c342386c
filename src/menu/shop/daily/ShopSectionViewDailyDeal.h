#pragma once

#include "menu/shop/sections/ShopSectionView.h"

namespace engine {
class CanvasGroup;
} // namespace engine

namespace menu {

class SubBadgeView;

/// The section of the daily deals, with the countdown to the next set and the redraw for an ad.
class ShopSectionViewDailyDeal : public ShopSectionView {
public:
    void InitView() override;
    void UpdateView() override;

    void OnEnabled() override;

private:
    void ShowSet();
    void OnRefreshButtonClick();
    Task<> StartTimeCounter(DateTime periodEnd);

    Ref<Text> timerText;
    Ref<Button> refreshButton;
    Ref<CanvasGroup> canvasGroup;
    Ref<SubBadgeView> badgeView;
    FIELDS(timerText, refreshButton, canvasGroup, badgeView)

    TaskHandle _timeCounterRoutine;
};

} // namespace menu
