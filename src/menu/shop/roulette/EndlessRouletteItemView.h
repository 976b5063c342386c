#pragma once

#include "menu/shop/roulette/RouletteWheel.h"
#include "menu/shop/sections/BaseSectionItemView.h"

namespace engine {
class Button;
class CanvasGroup;
class Text;
} // namespace engine

namespace menu {
class BadgeView;
}

namespace menu {

class ChestGachaInfo;
class RouletteStrip;

/// The roulette's card: a spin for gems, or now and then for an ad. The shop cannot be left while the strip spins.
class EndlessRouletteItemView : public BaseSectionItemView {
public:
    void InitView() override;
    bool CanRequestSpin() const { return wheel && !isSpinning; }

    void OnFrame() override;
    void OnDestroyed() override;

private:
    void SpinWithGem();
    void SpinWithAd();
    /// The ad may end when the card is gone.
    static void OnAdSpinRewarded(const RouletteWheel& rules, Ref<EndlessRouletteItemView> card);
    Task<> PrepareAndStartSpinAsync(RouletteWheel::Prize prize);
    void ResetAfterSpin();
    void UpdateAdsButtonState();
    void UpdateAdButtonIcon();
    void SetAdsRefreshTimeText();
    void NotifyAdSpinAvailabilityChanged(bool isAvailable);
    void OnInfoButtonClicked();

    Ref<RouletteStrip> strip;
    Ref<Text> GemPriceDisplayer, AdsRefreshTimeDisplayer;
    Ref<Button> gemsButton, AdsButton, infoButton;
    Ref<CanvasGroup> AdsButtonGroup;
    Ref<BadgeView> adReadyBadgeView;
    Ref<SceneObject> AdReadyBadge, noAdBadge, adImage;
    Ref<ChestGachaInfo> rewardChanceInfo;
    float disabledAdButtonAlpha = 0.7f;
    FIELDS(strip, GemPriceDisplayer, AdsRefreshTimeDisplayer, gemsButton, AdsButton, infoButton, AdsButtonGroup,
           adReadyBadgeView, AdReadyBadge, noAdBadge, adImage, rewardChanceInfo, disabledAdButtonAlpha)

    std::optional<RouletteWheel> wheel;
    /// From the payment until the prize's popup has closed.
    bool isSpinning = false;
    std::optional<bool> wasAdSpinAvailable;
    double nextAdCheck = 0;
};

} // namespace menu
