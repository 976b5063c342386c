#include "features/rewards/login/DailyRewardManager.h"

#include "analytics/AnalyticManager.h"
#include "app/NavigationManager.h"
#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/quests/QuestDataCollector.h"
#include "features/rewards/login/DailyRewardButton.h"
#include "features/rewards/login/DailyRewardPopup.h"
#include "features/rewards/login/LoginCalendar.h"
#include "features/rewards/quests/MedalTrack.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/time/TimeUtils.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/deck/DeckManager.h"
#include "menu/frame/MenuGuide.h"

namespace features {
namespace {

using analytics::AnalyticManager;
using analytics::EventTypes;
using app::TimeManager;
using app::UIScreenName;

constexpr int kFirstChapter = 2;
constexpr double kGreetingDelaySeconds = 0.1;
constexpr double kAutoClaimShowSeconds = 2;

bool IsDormant() {
    return CurrentProgression().lastUnlockedChapter < kFirstChapter;
}

bool HasBegun(DateTime boundary) {
    return TimeUtils::IsTimePassed(boundary) || DailyRewardManager::StatsData().TotalLogins == 0;
}

} // namespace

REGISTER_COMPONENT(DailyRewardManager)

DailyRewardStats& DailyRewardManager::StatsData() {
    std::optional<DailyRewardStats>& stats = CurrentProfile().dailyRewardStats;
    if (!stats) {
        BetterDebug::LogWarning("[DailyReward] Saved stats were missing; creating a new stats record.");
        stats.emplace();
    }
    return *stats;
}

bool DailyRewardManager::IsRewardAvailable() {
    return !IsDormant() && LoginCalendar::IsRewardAvailable(StatsData());
}

void DailyRewardManager::ResetDayQuests() {
    MedalTrack(DataCollectionPeriod::Daily).Reset();
    AnalyticManager::LogEvent(EventTypes::DailyQuestReset);
}

void DailyRewardManager::ResetWeekQuests() {
    MedalTrack(DataCollectionPeriod::Weekly).Reset();
    AnalyticManager::LogEvent(EventTypes::WeeklyQuestReset);
}

void DailyRewardManager::OnFirstFrame() {
    if (IsDormant()) return;
    OnDataLoaded();
    // The first of all listeners has healed the boundaries by then.
    TimeManager::IsOnline().onChange.Subscribe(this, &DailyRewardManager::CheckStats);
    CheckStats();
}

void DailyRewardManager::OnAppFocus(bool hasFocus) {
    if (hasFocus) CheckStats();
}

void DailyRewardManager::CheckStats() {
    checks.Cancel();
    checks = Start(FollowCalendar());
}

Task<> DailyRewardManager::FollowCalendar() {
    while (!IsDormant()) {
        co_await While(TimeManager::IsSynchronising);
        // The week first, or its reset would wipe the login that the new day counts.
        CheckWeekState();
        CheckDayState();
        const DateTime next = std::min(StatsData().NextDailyRewardTime, StatsData().NextWeekTime);
        co_await RealSeconds((next - TimeManager::UtcNow()).TotalSeconds() + 1);
    }
}

void DailyRewardManager::CheckWeekState() {
    if (!HasBegun(StatsData().NextWeekTime)) return;
    Log::Info("Week Passed| New Week Trigered.");
    ResetWeekQuests();
    StatsData().NextWeekTime = LoginCalendar::GetNextWeekTime(TimeManager::UtcNow());
    OnNewWeek();
    Hub().SaveProfile();
}

void DailyRewardManager::CheckDayState() {
    if (!HasBegun(StatsData().NextDailyRewardTime)) return;
    Log::Info("Time Passed| New Login Trigered.");
    IsAutoClaimPopupOpen = ClaimRewards();
    ResetDayQuests();
    LoginCalendar::Shipped().CountLogin(StatsData(), TimeManager::UtcNow());
    OnNewLogin();
    QuestDataCollector::Report(QuestDataType::UserData, QuestDataKeyConstants::Login, 1, false);
    Hub().SaveProfile();
    Start(GreetNewDay());
}

Task<> DailyRewardManager::GreetNewDay() {
    co_await RealSeconds(kGreetingDelaySeconds);
    co_await While([] { return app::NavigationManager::Instance()->IsSplashActive(); });
    if (const auto collection = menu::CollectionTabUI::Instance()) collection->DeckManager()->CancelSelectionSwap();
    ShowPopup(QuestsPopupPreset::FirstLogin);
}

bool DailyRewardManager::ClaimRewards() {
    return std::ranges::any_of(DayRewardButtons, [](Ref<DailyRewardButton> day) { return day && day->Claim(); });
}

Task<> DailyRewardManager::OpenPopup(QuestsPopupPreset preset) {
    if (IsDormant()) co_return;
    const auto guides = menu::MenuGuide::Instance();
    if (!guides || guides->IsTutorialActive()) co_return;
    const Ref<app::NavigationManager> navigation = app::NavigationManager::Instance();
    const auto showsResult = [navigation] { return navigation->IsOpenPopup(UIScreenName::DailyRewardResult); };
    if (std::exchange(IsAutoClaimPopupOpen, false) && showsResult()) co_await RealSeconds(kAutoClaimShowSeconds);
    if (showsResult()) navigation->CloseTopPopup();

    // A calendar that is already listed keeps its place.
    const auto mode = navigation->IsOpenAnyPopup() ? app::PopupMode::Queue : app::PopupMode::ForceShow;
    navigation->ShowPopup<DailyRewardPopup>(UIScreenName::DailyRewardPopup, {}, mode)->SetupView(preset);
}

} // namespace features
