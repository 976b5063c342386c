#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace features {

class EarningsList;

/// Sells two hours of offline earnings at once: for gems a few times a day, and for an ad once a day.
class QuickEarningUI : public Component {
public:
    static int TotalRemainUse();
    static bool AvailableAd();
    static bool Available();

    void OnClickClaim();
    void OnClickClaimAd();

    void OnCreated() override;
    void OnEnabled() override;

private:
    void RefreshView();
    Task<> DoEarnRewards();
    void OnQuickEarnClaimClicked();

    int gemCost = 50;
    Ref<Button> closeButton, bgButton, claimButton, adButton;
    Ref<Text> remainText, gemCostText;
    Ref<EarningsList> rewards;
    FIELDS(gemCost, closeButton, bgButton, claimButton, adButton, remainText, gemCostText, rewards)
};

} // namespace features
