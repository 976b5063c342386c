#include "menu/shop/subscriptions/DailyDropCard.h"

#include "app/rewards/RewardView.h"
#include "app/time/TimeManager.h"
#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/shop/ShopResources.h"
#include "data/enums/CurrencyType.h"
#include "data/rewards/Reward.h"
#include "data/save/UserProfile.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/StringHelper.h"
#include "foundation/time/TimeUtils.h"
#include "menu/MainSceneHandler.h"

namespace menu {
namespace {

constexpr int kMostParticles = 10;

const Reward& DailyDropReward() {
    return AppData::Instance()->shopResources->subscriptionDailyDropReward;
}

} // namespace

REGISTER_COMPONENT(DailyDropCard)

bool DailyDropCard::CanClaimDailyDrop() {
    if (!FindHub() || !Hub().userProfile) return false;
    return TimeUtils::HasSurelyPassed(CurrentProfile().LastDailyDropGemClaimTime.Date().AddDays(1));
}

void DailyDropCard::OnCreated() {
    claimButton->onClick.Subscribe(this, &DailyDropCard::ClaimReward);
}

void DailyDropCard::InitView() {
    rewardView->UpdateView(DailyDropReward());
    ShowState();
}

Task<> DailyDropCard::RefreshEverySecond() {
    while (true) {
        ShowState();
        co_await RealSeconds(1);
    }
}

void DailyDropCard::ShowState() {
    const bool canClaim = CanClaimDailyDrop();
    const DateTime now = app::TimeManager::UtcNow();
    const bool isTaken = CurrentProfile().LastDailyDropGemClaimTime.Date() >= now.Date();
    timerContainer->SetActive(isTaken);
    timerText->SetText(StringHelper::GetRemainingTimeString(now.Date().AddDays(1) - now));
    badgeView->SetActive(canClaim);
    claimButton->SetInteractable(canClaim);
    claimButtonText->SetKey(isTaken ? "Claimed" : "Claim");
}

void DailyDropCard::ClaimReward() {
    if (!CanClaimDailyDrop()) return;
    const Reward& reward = DailyDropReward();
    const CurrencyType currency = AppData::GetCurrencyTypeByRewardType(reward.rewardType);
    Hub().AddCurrency(reward.Amount, currency, false, SinkSourceReason::DailyDrop);
    CurrentProfile().LastDailyDropGemClaimTime = app::TimeManager::UtcNow();
    Hub().SaveProfile();

    battle::UIParticleCollectableManager::Instance()->SpawnParticle(
        rewardView->Root()->Position(), AppData::GetUiParticleTypeByRewardType(reward.rewardType),
        static_cast<float>(std::clamp(reward.Amount, 0, kMostParticles)));
    ShowState();
    OnDailyDropStateChanged();
}

} // namespace menu
