/*
 * Runs the offline earnings popup: a loop refreshes the time, rewards, cooldown and quick-earning
 * button about once a second, and a claim pays for the minutes built up so far. The numbers come
 * from OfflineEarningManager, and the views only show them. A claim moves the start of the window
 * to the present and starts the loop over, so that the display follows without waiting for its
 * next pass.
 */
#include "features/rewards/offline/OfflineEarningPopup.h"

#include "app/AppUI.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "features/rewards/offline/EarningsList.h"
#include "features/rewards/offline/OfflineEarningManager.h"
#include "features/rewards/offline/OfflineEarningUI.h"
#include "features/rewards/offline/QuickEarningUI.h"
#include "menu/shop/rewards/RewardClaims.h"
#include "online/notifications/LocalNotificationManager.h"

namespace features {
namespace {

using Manager = OfflineEarningManager;

constexpr Color kQuickAvailable{1, 0.92156863f, 0.015686275f, 1};
constexpr Color kQuickUsedUp{0.5f, 0.5f, 0.5f, 1};

int EarnedMinutes() {
    // Drops the started minute, so 90 seconds pay for one minute.
    return static_cast<int>(Manager::TimePassedClamped().TotalMinutes());
}

TimeSpan CooldownLeft() {
    // Zero or less once the hour is over: after three hours away it is minus two hours.
    return Manager::CoolDown() - Manager::TimePassed();
}

} // namespace

REGISTER_COMPONENT(OfflineEarningPopup)

Ref<Button> OfflineEarningPopup::ClaimButton() const {
    return offlineEarningUI->ClaimButton();
}

void OfflineEarningPopup::OnCreated() {
    ClaimButton()->onClick.Subscribe(this, &OfflineEarningPopup::OnClaimClicked);
    quickEarningButton->onClick.Subscribe(this, &OfflineEarningPopup::TryOpenQuickEarning);
}

void OfflineEarningPopup::Show(ScreenDataPtr) {
    quickEarningUI->SetActive(false);
    // Before the loop starts, because the loop colours the quick-earning button by the uses left.
    Manager::FetchQuickEarning();
    offlineEarningUI->SyncFormula();
    RestartSequence();
}

void OfflineEarningPopup::RestartSequence() {
    // Without this, each claim or reopening could leave one more loop running beside the new one.
    sequence.Cancel();
    sequence = StartRoutine(CalculateOfflineSequence());
}

Task<> OfflineEarningPopup::CalculateOfflineSequence() {
    while (true) {
        offlineEarningUI->SyncTime(Manager::TimePassed(), Manager::MaxOfflineDuration());
        offlineEarningUI->Rewards()->SyncRewardsAmount(EarnedMinutes());
        if (!disableCooldown) offlineEarningUI->SyncCoolDown(CooldownLeft());
        quickEarningButton->GetImage()->SetColor(QuickEarningUI::Available() ? kQuickAvailable : kQuickUsedUp);
        quickEarningBadg->SetActive(QuickEarningUI::AvailableAd());
        co_await RealSeconds(1);
    }
}

void OfflineEarningPopup::OnClaimClicked() {
    // Checked again here, since the button's state can be a second old and this method is public.
    if (!disableCooldown && CooldownLeft() > TimeSpan{}) return;
    app::PlaySfx(EClipType::Claim);
    // Must be read before the start moves, or there would be no minutes left to pay.
    const int minutes = EarnedMinutes();
    const DateTime now = app::TimeManager::UtcNow();
    // Before the payment, so that no save holds both the rewards and the time that earned them.
    Manager::SetLastEarnedTimeSaved(now);
    offlineEarningUI->Rewards()->Pay(minutes, SinkSourceReason::OfflineEarning, "offline_hidden_xp");
    menu::CompleteRewardClaim();
    RestartSequence();
    if (const auto notifications = online::LocalNotificationManager::Instance())
        notifications->ScheduleOfflineEarningMaxedAt(now + Manager::MaxOfflineDuration());
}

void OfflineEarningPopup::TryOpenQuickEarning() {
    if (!QuickEarningUI::Available()) return app::ShowToast(Localize("_MSG_COME_BACK_TOMMOROW"));
    quickEarningUI->SetActive(true);
}

void OfflineEarningPopup::AddHours(int hours) {
    // Goes through the getter, which fills in a missing start first: a new player who gets two
    // hours here ends with four.
    Manager::SetLastEarnedTimeSaved(Manager::LastEarnedTimeSaved().AddHours(-hours));
}

} // namespace features
