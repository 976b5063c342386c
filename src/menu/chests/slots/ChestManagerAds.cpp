#include "menu/chests/slots/ChestManager.h"

#include "app/NavigationManager.h"
#include "app/time/TimeManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "foundation/logging/BetterDebug.h"
#include "menu/chests/slots/ChestNotifications.h"
#include "menu/chests/slots/ChestPanelPopup.h"
#include "menu/chests/slots/RemoveChestConfirmationPopup.h"
#include "monetization/ads/AdManager.h"
#include "monetization/ads/AdPlacements.h"

namespace menu {

using app::TimeManager;
using monetization::AdManager;
using monetization::AdType;
namespace AdPlacements = monetization::AdPlacements;

namespace {

constexpr TimeSpan kSpeedUp{TimeSpan::kTicksPerHour};

} // namespace

void ChestManager::ResetDailyDeleteCount() {
    deletes.Reset();
    UpdatePanelTimers();
}

void ChestManager::ResetDailySpeedUpCount() {
    speedUps.Reset();
    UpdatePanelTimers();
}

void ChestManager::UpdateDailyResetTimers() {
    if (deletes.IsDueForReset()) ResetDailyDeleteCount();
    if (speedUps.IsDueForReset()) ResetDailySpeedUpCount();
}

void ChestManager::UpdatePanelTimers() const {
    const Ref<ChestPanelPopup> panel = OpenPanel();
    if (!panel) return;
    panel->UpdateDeleteTimer(deletes.ResetTimeRemaining());
    panel->UpdateSpeedUpTimer(speedUps.ResetTimeRemaining());
    panel->UpdateChanceCounts(deletes.Count(), DailyChestAllowance::kUsesPerDay, speedUps.Count(),
                              DailyChestAllowance::kUsesPerDay);
    if (!shownChest) return;
    const ChestGemCosts costs = CalculateGemCostsForState(StateOf(shownChest), *shownChest);
    // There is none once the chest is ready or gone, and then the panel closes.
    if (costs.single + costs.both > 0) panel->UpdateGemCosts(costs.single, costs.both);
}

Task<bool> ChestManager::ShowAdForChestAction(std::string placement) {
    const Completion<bool> paidOut;
    try {
        AdManager::Instance()->DisplayAd(AdType::Rewarded, placement, [paidOut] { paidOut.TrySet(true); });
        co_await NextFrame(); // A player who is spared the ad is paid only then.
        // An ad inside the game's own window never takes the focus, so its end is awaited too.
        co_await Until([] { return !AdManager::Instance()->IsShownigAd() && AppData::Instance()->IsAppInFocus(); });
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("Ad failed: {}", error.what()));
        co_return false;
    }
    co_return paidOut.IsDone();
}

void ChestManager::SpeedUpChest(ChestPtr chest) {
    if (!chest) return;
    if (speedUps.Count() < 1) {
        BetterDebug::Log("Daily speed up limit reached");
        return;
    }
    AdManager::Instance()->DisplayAd(AdType::Rewarded, AdPlacements::BoostChest,
                                     WhileAlive(this, [this, chest] { HandleSpeedUpSuccess(chest); }));
}

void ChestManager::HandleSpeedUpSuccess(ChestPtr chest) {
    if (speedUps.Count() < 1 || !Holds(chest) || !TimeManager::IsInCooldown(chest->ChestSaveTime())) return;

    CancelChestNotification(*chest);
    chest->SetChestSaveTime(chest->ChestSaveTime() - kSpeedUp);
    speedUps.Use();
    UpdatePanelTimers();
    if (TimeManager::IsInCooldown(chest->ChestSaveTime())) {
        ScheduleChestNotification(*chest);
        UpdateAllChestViewsAndStates();
        SaveChestState();
    } else {
        OnChestUnlockFinished(chest);
    }
    ShowSuccessToast("_MSG_CHEST_SPEED_UP");
    BetterDebug::Log("Chest sped up. Remaining speed ups today: {}", speedUps.Count());
}

bool ChestManager::CanDeleteChest(const ChestPtr& chest) const {
    if (!Holds(chest)) {
        BetterDebug::LogWarning("Cannot delete a chest that is no longer active");
        return false;
    }
    if (deletes.Count() < 1) {
        BetterDebug::Log("Daily delete limit reached");
        return false;
    }
    return true;
}

void ChestManager::RequestDeleteChestWithAd(ChestPtr chest) {
    if (!CanDeleteChest(chest)) return;
    app::NavigationManager::Instance()->ShowPopup(
        app::UIScreenName::RemoveChestConfirmationPopup,
        std::make_shared<RemoveChestConfirmationData>(WhileAlive(this, [this, chest] { DeleteChestWithAd(chest); })));
}

void ChestManager::DeleteChestWithAd(ChestPtr chest) {
    if (!CanDeleteChest(chest)) return;
    AdManager::Instance()->DisplayAd(AdType::Rewarded, AdPlacements::RemoveChest,
                                     WhileAlive(this, [this, chest] { HandleDeleteSuccess(chest); }));
}

void ChestManager::HandleDeleteSuccess(ChestPtr chest) {
    if (!CanDeleteChest(chest)) return;
    deletes.Use();
    UpdatePanelTimers();
    RemoveChest(chest);
    Hub().SaveProfile();
    ClosePanelView();
    ShowSuccessToast("_MSG_CHEST_REMOVED");
    BetterDebug::Log("Chest deleted. Remaining deletes today: {}", deletes.Count());
}

} // namespace menu
