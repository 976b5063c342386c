#include "features/rewards/chests/RewardChestButton.h"

#include "analytics/AnalyticManager.h"
#include "app/AppUI.h"
#include "app/rewards/ChestIconView.h"
#include "economy/chests/ChestRewardHelper.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/rewards/tabs/RewardTab.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/text/NumberUtils.h"

namespace features {
namespace {

using analytics::EventTypes;
using economy::ChestRewardHelper;

void LogChestEvent(EventTypes type, const std::string& questType, int goal) {
    analytics::AnalyticManager::LogEvent(type, {{"quest_type", questType}, {"chest_id", std::to_string(goal)}});
}

Sprite PictureOf(const DataRewardResult& contents, bool isOpen) {
    const ChestType type = contents.chestTypes.empty() ? ChestType::DailyReward : contents.chestTypes.front();
    return Sprite(fmt::format("icons/chests/{}{}", type, isOpen ? "Open" : ""));
}

} // namespace

REGISTER_COMPONENT(RewardChestButton)

void RewardChestButton::Init(Ref<RewardTab> tab, int chestGoal, DataRewardResult contents) {
    ownerTab = tab;
    goal = chestGoal;
    rewards = std::move(contents);
    Owner()->SetName(fmt::format("Goal{}", goal));
    btn->onClick.Subscribe(this, &RewardChestButton::OnTapped);
}

void RewardChestButton::CheckState() {
    currentState = ReadState();
    const bool isReady = currentState == RewardState::UnClaimed;
    GoalText->SetText(NumberUtils::FormatAmount(ShownGoal()));
    glow->SetActive(isReady);
    chestIconView->UpdateView(PictureOf(rewards, currentState == RewardState::Claimed));
    if (isReady && ReportsCompletion() && !std::exchange(_chestCompletionEventFired, true))
        LogChestEvent(EventTypes::QuestChestCompleted, AnalyticsType(), goal);
}

void RewardChestButton::OnTapped() {
    if (currentState == RewardState::UnClaimed)
        ownerTab->ClaimAvailableChests(this);
    else
        ShowTooltip();
}

void RewardChestButton::ShowTooltip() const {
    app::AppUI::Instance()->ShowChestRewardPopup(ChestRewardHelper::GetChestRewardData(rewards).rewards,
                                                 Vec2(GetTransform()->Position()));
}

RewardItems RewardChestButton::ClaimForBatch() {
    if (!CanClaimInBatch()) return {};
    if (rewards.chestTypes.empty()) {
        BetterDebug::LogError("Rewards chestTypes is null or empty");
        return {};
    }
    try {
        MarkClaimedForBatch();
        const DataRewardResult granted = ChestRewardHelper::RecievePredefinedRewards(rewards);
        LogChestEvent(EventTypes::QuestChestClaimed, AnalyticsType(), goal);
        return ChestRewardHelper::GetChestRewardData(granted).rewards;
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("Error in OpenChest: {}", error.what()));
        return {};
    }
}

} // namespace features
