#pragma once

#include "menu/shop/daily/DailyDeals.h"
#include "menu/shop/daily/DailyGems.h"
#include "menu/shop/sections/BaseSectionItemView.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {
class BadgeView;
}

namespace app {
class RewardView;
}

namespace menu {

/// A card of the daily deals: prints or a card to buy once, or the day's free gems.
class DailySectionItemView : public BaseSectionItemView {
public:
    void InitView() override;
    /// An empty deal hides the card.
    void SetData(DailyDeal newDeal);
    const DailyDeal& Deal() const { return deal; }
    bool Isfree() const { return deal.reward.price && deal.reward.price->priceType == PriceType::Free; }

private:
    void ShowDeal();
    void UpdateLockView(bool isLocked);
    std::string GetLockText() const;
    void SetDiscountView(int discountPercentage);
    void SetGem();
    void ShowGemTimers(DailyGemState state);
    Task<> StartCooldownTimerRoutine(DailyGemState shownState);
    void OnButtonClicked();
    void HandleGemLogic();
    void TryGiveGemAd(DailyGemState claim);
    /// An ad may end when the card is gone.
    static void GiveGemReward(DailyGemState claim, int amount, Ref<DailySectionItemView> card);

    Ref<Image> background;
    Ref<app::RewardView> rewardView;
    Ref<Text> title;
    /// Shown and hidden with its parent, the plate behind it.
    Ref<Text> gemDelayText;
    Ref<Text> price;
    Ref<Image> priceTypeIcon;
    /// The tints of the gem card and of a deal card.
    std::vector<Color> colors;
    Ref<Button> buyButton;
    Ref<BadgeView> badgeView;
    Ref<Text> timerText;
    Ref<SceneObject> doneView;
    Ref<SceneObject> priceView;
    Ref<SceneObject> rankUpBadge;
    Ref<SceneObject> noAdBadge;
    Ref<SceneObject> lockView;
    Ref<Button> lockViewButton;
    Ref<Text> lockViewText;
    Ref<SceneObject> discountBadge;
    Ref<Text> discountText;
    FIELDS(background, rewardView, title, gemDelayText, price, priceTypeIcon, colors, buyButton, badgeView, timerText,
           doneView, priceView, rankUpBadge, noAdBadge, lockView, lockViewButton, lockViewText, discountBadge,
           discountText)

    DailyDeal deal;
    TaskHandle countdown;
};

} // namespace menu
