#include "features/rewards/login/DailyPopupButton.h"

#include "engine/ui/controls/Button.h"
#include "features/rewards/chests/RewardChestButton.h"
#include "features/rewards/login/DailyRewardButton.h"
#include "features/rewards/login/DailyRewardManager.h"
#include "features/rewards/login/DailyRewardPopup.h"
#include "features/rewards/quests/QuestManager.h"
#include "features/rewards/quests/QuestView.h"
#include "menu/frame/bars/BadgeView.h"

namespace features {

REGISTER_COMPONENT(DailyPopupButton)

void DailyPopupButton::ShowPopup() {
    DailyRewardManager::Instance()->ShowPopup(QuestsPopupPreset::Default);
}

void DailyPopupButton::OnCreated() {
    button->onClick.Subscribe(this, ShowPopup);
    DailyRewardButton::OnRewardClaimed.Subscribe(this, [this] { CheckRewardsState(); });
    for (Event<>* change :
         {&DailyRewardManager::OnDataLoaded, &DailyRewardManager::OnNewLogin, &RewardChestButton::OnChestOpened,
          &DailyRewardPopup::OndailyRewardOpened, &QuestView::OnQuestRewardClaimed, &QuestManager::OnQuestsLoaded,
          &QuestManager::OnQuestStateChanged})
        change->Subscribe(this, &DailyPopupButton::CheckRewardsState);
}

void DailyPopupButton::OnEnabled() {
    CheckRewardsState();
}

void DailyPopupButton::OnFirstFrame() {
    hasStarted = true;
    CheckRewardsState();
}

void DailyPopupButton::CheckRewardsState() {
    if (!notif || !hasStarted || !IsActiveAndEnabled()) return;
    notif->SetActive(DailyRewardManager::IsRewardAvailable() || QuestManager::IsRewardAvailable());
}

} // namespace features
