#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
class RectTransform;
class Slider;
class Text;
} // namespace engine

namespace menu {
class SubscribeButtonInfo;
} // namespace menu

namespace features {

class EarningsList;

/// The main view of the offline earnings: the time away, the hourly rates, what has built up, and the claim button.
class OfflineEarningUI : public Component {
public:
    void SyncFormula();
    void SyncTime(TimeSpan elapsed, TimeSpan maximum);
    void SyncCoolDown(TimeSpan remaining);

    Ref<EarningsList> Rewards() const { return rewards; }
    Ref<Button> ClaimButton() const { return claimButton; }
    Ref<RectTransform> RewardPlace() const;

    void OnCreated() override;
    void OnEnabled() override;

private:
    Ref<Button> closeButton, claimButton;
    OptionalRef<menu::SubscribeButtonInfo> subscribeButtonInfo;
    Ref<Slider> slider;
    Ref<Text> sliderText, coinRateText, xpRateText, offlineAmountText, cooldownText, claimButtonText;
    Ref<EarningsList> rewards;
    FIELDS(closeButton, claimButton, subscribeButtonInfo, slider, sliderText, coinRateText, xpRateText,
           offlineAmountText, cooldownText, claimButtonText, rewards)
};

} // namespace features
