#include "features/rewards/login/DailyRewardButton.h"

#include "app/rewards/RewardResult.h"
#include "app/text/DynamicTexts.h"
#include "data/CurrentSave.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/rewards/login/DailyRewardManager.h"
#include "menu/frame/bars/BadgeView.h"
#include "menu/shop/rewards/RewardClaims.h"

namespace features {

REGISTER_COMPONENT(DailyRewardButton)

void DailyRewardButton::Init(int day, DailyRewardConfig rewards) {
    DayIndex = day;
    config = std::move(rewards);
    Owner()->SetName(fmt::format("Day{}", day));
    for (const DailyRewardData& reward : config.Rewards) {
        RewardInfos.push_back(rewardTemplate.Instantiate<app::RewardResult>(rewardPlace));
        RewardInfos.back()->Init(reward.Type, reward.Amount);
    }
    btn->onClick.Subscribe(this, [this] { Claim(); });
    DailyRewardManager::Instance()->RegisterDayRewardButton(this);
}

RewardState DailyRewardButton::ReadState() const {
    const DailyRewardStats& stats = DailyRewardManager::StatsData();
    if (DayIndex > stats.CurrentDayInCycle) return RewardState::Lock;
    return DayIndex == stats.CurrentDayInCycle && !stats.IsLastDayClaimed ? RewardState::UnClaimed
                                                                          : RewardState::Claimed;
}

void DailyRewardButton::CheckState() {
    const RewardState state = ReadState();
    const bool isReady = state == RewardState::UnClaimed;
    DayText->SetText(fmt::format("{} {}", Localize("Day"), DayIndex));
    claimed->SetActive(state == RewardState::Claimed);
    glow->SetActive(isReady);
    notif->UpdateBadge(isReady ? BadgeType::Alert : BadgeType::None);
    btn->SetInteractable(isReady);
    for (const Ref<app::RewardResult>& reward : RewardInfos)
        reward->SetState(!isReady);
}

bool DailyRewardButton::Claim() {
    if (ReadState() != RewardState::UnClaimed) return false;
    DailyRewardManager::StatsData().IsLastDayClaimed = true;
    for (const DailyRewardData& reward : config.Rewards) {
        const bool isHours = reward.Type == RewardType::CoinHours;
        const int amount = isHours ? economy::RewardSystem::CoinsForHours(reward.Amount) : reward.Amount;
        Hub().AddCurrency(amount, reward.currency, false, SinkSourceReason::DailyReward);
    }
    menu::CompleteRewardClaim();
    OnRewardClaimed(config.Rewards);
    return true;
}

} // namespace features
