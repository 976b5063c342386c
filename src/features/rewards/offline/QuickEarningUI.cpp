/*
 * Sells a fixed two hours of earnings, either for gems or for a rewarded ad. The gem uses and the
 * ad have separate marks in the profile, which OfflineEarningManager::FetchQuickEarning resets
 * together. Both ways first mark the use and then meet in OnQuickEarnClaimClicked, which pays,
 * completes the claim and refreshes the buttons.
 */
#include "features/rewards/offline/QuickEarningUI.h"

#include "app/AppUI.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/store/SubscriptionManager.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/rewards/offline/EarningsList.h"
#include "foundation/math/Saturating.h"
#include "menu/shop/rewards/RewardClaims.h"
#include "monetization/ads/AdManager.h"

namespace features {
namespace {

constexpr int kQuickMinutes = 120;
constexpr int kBaseUses = 3;

int UsesLeft() {
    // Held at zero, because the allowance depends on the subscriptions: with 3 uses allowed and 5
    // already counted, the difference would be -2.
    return std::max(0, QuickEarningUI::TotalRemainUse() - CurrentProfile().QuickEarningClaimedCount);
}

} // namespace

REGISTER_COMPONENT(QuickEarningUI)

int QuickEarningUI::TotalRemainUse() {
    return kBaseUses + SubscriptionManager::StackedQuickEarningAdditionalHours();
}

bool QuickEarningUI::AvailableAd() {
    return !CurrentProfile().QuickEarningClaimedAd;
}

bool QuickEarningUI::Available() {
    // Either way is enough, so the popup can open with no gem uses left as long as the ad is still
    // unclaimed.
    return UsesLeft() > 0 || AvailableAd();
}

void QuickEarningUI::OnCreated() {
    closeButton->onClick.Subscribe(this, [this] { SetActive(false); });
    bgButton->onClick.Subscribe(this, [this] { SetActive(false); });
    claimButton->onClick.Subscribe(this, &QuickEarningUI::OnClickClaim);
    adButton->onClick.Subscribe(this, &QuickEarningUI::OnClickClaimAd);
}

void QuickEarningUI::OnEnabled() {
    app::PlaySfx(EClipType::PopupShow);
    rewards->SyncRewardsAmount(kQuickMinutes);
    // A claim leaves the button's place empty; the next visit starts without it.
    adButton->Owner()->Parent()->SetActive(AvailableAd());
    RefreshView();
}

void QuickEarningUI::RefreshView() {
    gemCostText->SetText(std::to_string(gemCost));
    remainText->SetText(fmt::format("{} : {}", Localize("Remaining"), UsesLeft()));
    claimButton->SetMeaning(std::to_string(UsesLeft()));
    // Needs both the gems and a use; exactly the price is enough.
    claimButton->SetInteractable(Hub().GetCurrencyBalance(CurrencyType::Gem) >= gemCost && UsesLeft() > 0);
    adButton->SetActive(AvailableAd());
}

void QuickEarningUI::OnClickClaim() {
    if (Hub().GetCurrencyBalance(CurrencyType::Gem) < gemCost)
        return app::ShowToast(Localize("_MSG_NEED_MORE_GEMS_TO_CLAIM"));
    // Comes after the gem check, so a player short of both is told about the gems.
    if (UsesLeft() == 0) return;
    CountUp(CurrentProfile().QuickEarningClaimedCount);
    Hub().DecreaseCurrency(gemCost, CurrencyType::Gem, SinkSourceReason::QuickEarning);
    OnQuickEarnClaimClicked();
}

void QuickEarningUI::OnClickClaimAd() {
    // The view may be gone by the time the ad ends, so the callback holds a reference and tests it
    // before starting the payment.
    monetization::AdManager::Instance()->DisplayAd(
        monetization::AdType::Rewarded, monetization::AdPlacements::OfflineReward, [self = Ref<QuickEarningUI>(this)] {
            if (self) self->Start(self->DoEarnRewards());
        });
}

Task<> QuickEarningUI::DoEarnRewards() {
    // Holds back the payment and its effects until the player is back in the app.
    co_await Until([] { return AppData::Instance()->IsAppInFocus(); });
    // Sets the mark and reads its old value in one step, so that a second finished ad finds it set
    // and pays nothing.
    if (!std::exchange(CurrentProfile().QuickEarningClaimedAd, true)) OnQuickEarnClaimClicked();
}

void QuickEarningUI::OnQuickEarnClaimClicked() {
    rewards->Pay(kQuickMinutes, SinkSourceReason::QuickEarning, "quick_hidden_xp");
    menu::CompleteRewardClaim();
    app::PlaySfx(EClipType::Claim);
    RefreshView();
}

} // namespace features
