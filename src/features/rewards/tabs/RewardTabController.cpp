/*
 * Owns the row of reward tabs, builds them, shows one at a time and keeps them up to date. Init
 * builds the tabs before it hands itself to QuestManager, and then ties the events of claims,
 * quests and the popup to TabsUpdateUI. ShowTab is the one way to switch, used by the buttons, the
 * first frame and the search for a badge.
 */
#include "features/rewards/tabs/RewardTabController.h"

#include "app/sound/SoundManager.h"
#include "engine/ui/controls/Button.h"
#include "features/rewards/chests/RewardChestButton.h"
#include "features/rewards/login/DailyRewardButton.h"
#include "features/rewards/login/DailyRewardPopup.h"
#include "features/rewards/quests/QuestManager.h"
#include "features/rewards/quests/QuestView.h"

#include <algorithm>

namespace features {

REGISTER_COMPONENT(RewardTabController)

void RewardTabController::Init() {
    // Sets the flag and reads its old value in one step, so a second call neither builds the tabs
    // nor subscribes again.
    if (std::exchange(isInitialized, true)) return;
    for (const Ref<RewardTab>& tab : tabs) {
        tab->Build();
        tab->TabButton()->onClick.Subscribe(this, [this, type = tab->TabName()] {
            ShowTab(type);
            app::PlaySfx(EClipType::StandardBtn);
        });
    }
    QuestManager::Instance()->Init(this);

    // Hidden tabs are refreshed too, as their badges stay in view. A new day or week changes the quests' states.
    DailyRewardButton::OnRewardClaimed.Subscribe(this, [this] { TabsUpdateUI(); });
    for (Event<>* change : {&RewardChestButton::OnChestOpened, &QuestView::OnQuestRewardClaimed,
                            &QuestManager::OnQuestStateChanged, &DailyRewardPopup::OndailyRewardOpened})
        change->Subscribe(this, &RewardTabController::TabsUpdateUI);
}

void RewardTabController::OnFirstFrame() {
    // If Init was called earlier, the tab chosen since then is kept and not replaced by the login
    // page.
    if (isInitialized) return;
    Init();
    TabsUpdateUI();
    ShowTab(TabType::DailyLogin);
}

void RewardTabController::ShowTab(TabType type) {
    // Comes before the switch, while GetActiveTab still gives the old tab.
    OnTabSwitched();
    for (const Ref<RewardTab>& tab : tabs)
        tab->SetSelected(tab->TabName() == type);
    QuestManager::Instance()->UpdateQuestViews();
}

bool RewardTabController::TryShowFirstTabWithActiveBadge() {
    // Goes by the order of the enum, not of the list: with badges on Weekly and LifeTime, Weekly
    // opens.
    for (const TabType type : EnumValues<TabType>()) {
        if (!Tab(type) || !Tab(type)->IsBadgeActive()) continue;
        ShowTab(type);
        return true;
    }
    // Without a badge the current tab stays, and the caller has to choose.
    return false;
}

void RewardTabController::TabsUpdateUI() {
    for (const Ref<RewardTab>& tab : tabs)
        tab->UpdateUI();
}

bool RewardTabController::IsAnyChestRewardAvailable() const {
    return std::ranges::any_of(tabs, [](const auto& tab) { return tab->IsChestRewardAvailable(); });
}

Ref<RewardTab> RewardTabController::Tab(TabType type) const {
    const auto found = std::ranges::find_if(tabs, [type](const auto& tab) { return tab->TabName() == type; });
    // Null when no tab has this type, which TryShowFirstTabWithActiveBadge checks for.
    return found == tabs.end() ? nullptr : *found;
}

Ref<RewardTab> RewardTabController::GetActiveTab() const {
    const auto found = std::ranges::find_if(tabs, [](const auto& tab) { return tab->Owner()->IsActiveSelf(); });
    // Falls back to the first tab while none is active, so the list must not be empty.
    return found == tabs.end() ? tabs.at(0) : *found;
}

} // namespace features
