/*
 * Sends a player through many visits while the device's clock jumps ahead and back, and keeps its
 * own account of the logins, points, pass and subscription that are due by the right time. GoAway
 * moves the clock; Arrive waits until the game has settled on a time, checks, and then plays, buys
 * and claims. `error` is the device's lead over the right time: Now subtracts it, and ShowWorld
 * hands its opposite to the date service. Checks that need a date wait for a visit at which the
 * game trusts its time.
 */
#include "support/ClockTrial.h"

#include "app/time/TimeManager.h"
#include "boot/AppRootLoader.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/rewards/SeasonPassCalendar.h"
#include "data/design/rewards/SeasonPassConfigSO.h"
#include "data/store/SubscriptionManager.h"
#include "economy/grants/PurchaseLedger.h"
#include "features/rewards/login/DailyRewardManager.h"
#include "features/rewards/offline/OfflineEarningManager.h"
#include "features/rewards/quests/QuestManager.h"
#include "features/rewards/quests/QuestView.h"
#include "features/rewards/spinner/LuckySpinRules.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "menu/shop/currency/DailyCoins.h"
#include "menu/shop/daily/DailyGems.h"
#include "menu/shop/roulette/RouletteWheel.h"
#include "sandbox/online/DeviceDate.h"
#include "support/Harness.h"
#include "support/MenuPlayer.h"
#include "support/Require.h"

namespace support {

using namespace engine;
using namespace data;
using app::TimeManager;
using features::SeasonPassService;

namespace {

constexpr int kMostPoints = 90;
constexpr const char* kPlayOffline = "choice/cancel";
constexpr const char* kPointReward = "points";
constexpr const char* kSubscription = "sub_silver";

SeasonPassProfileState& Season() {
    return CurrentProfile().seasonPassState;
}

/// Every level pays as many spin tickets as it costs points, so that each point can be followed.
void PayInPoints(SeasonPassConfigSO& config) {
    config.rewardCatalog.rewards.push_back({.id = kPointReward, .rewardType = RewardType::SpinnerTicket});
    config.extraReward.enabled = false;
    for (SeasonPassLevelConfig& level : config.levels) {
        // If levels 1 and 2 need 100 and 250 points in all, level 2 costs 150 and pays 150
        // tickets.
        const int cost =
            config.GetCumulativeScoreRequired(level.level) - config.GetCumulativeScoreRequired(level.level - 1);
        level.freeReward = SeasonPassRewardSlot{kPointReward, cost};
        // The other two tracks pay coins, which CheckScore does not count, so a bought pass leaves
        // the sum of points alone.
        level.epicReward = level.legendaryReward = SeasonPassRewardSlot{"coin", 1};
    }
}

// A claimed level has paid out its own cost, so the rest of the score is still unpaid: a score of
// 260 with levels of 100 and 150 claimed leaves 10.
int UnpaidPoints(const SeasonPassConfigSO& config, const SeasonPassProfileState& season) {
    int claimed = 0;
    for (const int level : season.claimedFreeLevels)
        claimed += config.GetReward(level, SeasonPassTrack::Free)->amount;
    return season.totalScore - claimed;
}

std::string MonthOf(DateTime date) {
    return data::SeasonPassCalendar::GetPeriod(date).Key;
}

} // namespace

ClockTrial::ClockTrial(Harness& game, uint64_t seed) : game(game), finger(game), random(seed) {
    InstallPlayer(game, {.lastUnlockedChapter = 5});
    // The installed player already has a login, which must not count as a new day at the first
    // visit.
    loginsBefore = features::DailyRewardManager::StatsData().TotalLogins;
}

// With the device three hours ahead and showing 15:00, the right time is 12:00.
DateTime ClockTrial::Now() const {
    return Time::DeviceUtcNow() - error;
}

// The first visit is part of the count and takes place even for 0. The check at the end adds two
// more launches.
void ClockTrial::Play(int visits) {
    Launch({});
    Arrive();
    for (int visit = 1; visit < visits; ++visit) {
        GoAway();
        Arrive();
    }
    CheckThatNothingIsLocked();
}

// Has to follow each change of `error` and each restart. The offset undoes the error, so the
// service tells the right date whatever the device shows, though only after 1 to 39 frames.
void ClockTrial::ShowWorld() {
    auto& dateService = sandbox::As<sandbox::DeviceDate>(game.Device().date);
    dateService.offsetSeconds = int64_t(-error.TotalSeconds());
    dateService.failing = isOffline;
    dateService.delayFrames = random.Range(1, 40);
}

void ClockTrial::GoAway() {
    const TimeSpan aways[] = {TimeSpan::FromMinutes(random.Range(1, 600)), TimeSpan::FromHours(random.Range(1, 60)),
                              TimeSpan::FromDays(random.Range(1, 40))};
    // A zone set by hand shifts the date by whole hours.
    const TimeSpan errors[] = {{},
                               {},
                               TimeSpan::FromHours(random.Range(-12, 15)),
                               TimeSpan::FromDays(random.Range(-60, 61)),
                               TimeSpan::FromDays(random.Range(-400, 400))};
    const TimeSpan away = aways[random.Range(0, int(std::size(aways)))];
    const TimeSpan newError = errors[random.Range(0, int(std::size(errors)))];
    const bool isSuspended = random.Range(0, 2) == 0;
    isOffline = random.Range(0, 3) == 0;
    // What the device's clock moves by, which can be negative. After 10 hours away, with the error
    // going from 2 hours to -3, the device has moved on by only 5.
    const TimeSpan jump = away + newError - error;
    error = newError;
    Log::Info(fmt::format("clock trial: {} for {:.1f} hours, the device {:.1f} hours ahead, {}",
                          isSuspended ? "suspended" : "closed", away.TotalHours(), error.TotalHours(),
                          isOffline ? "offline" : "online"));
    // A closed game starts anew; a suspended one lives on and has the date changed under it.
    if (!isSuspended) return Launch(jump);

    Application::SetFocused(false);
    game.Step();
    // Date and service change while the game is out of focus, so that it meets both on its return.
    Time::SetVirtualDate(Time::DeviceUtcNow() + jump);
    ShowWorld();
    if (random.Range(0, 2) == 0) StayInTheBackground();
    Application::SetFocused(true);
}

/// As on a desktop, or when the player looks in for a moment, and the server has no time to answer.
void ClockTrial::StayInTheBackground() {
    game.Wait(random.Range(0, 3));
    if (random.Range(0, 2) == 0) return;
    Application::SetFocused(true);
    // These 1 to 19 frames can be fewer than the date service takes to answer, so focus may be
    // lost again with the request still open.
    game.Step(random.Range(1, 20));
    Application::SetFocused(false);
    game.Wait(random.Range(0, 3));
}

void ClockTrial::Launch(TimeSpan away) {
    game.Restart(away);
    ShowWorld();
    boot::AppRootLoader::EnsureLoaded();
    // The design is loaded ahead of the start-up, so that the levels already pay in points when
    // the season starts.
    PayInPoints(*AppData::Instance()->seasonPassConfig);
    support::Launch(game);
}

void ClockTrial::Arrive() {
    // Presses the way to play offline whenever it is offered; without that, a visit with a failing
    // date service could wait for an answer in vain.
    const auto hasAnswered = [this] {
        if (Finger::CanPress(kPlayOffline)) finger.Tap(kPlayOffline);
        return !TimeManager::IsSynchronising();
    };
    Require(game.WaitUntil(hasAnswered), "the clock is never settled");
    game.Wait(2);
    MenuPlayer(game).Settle();
    // Must come before ClaimLoginQuest, which moves `loginsBefore` up to the present count and
    // would hide the new days.
    CheckWhatTheRightTimeShows();
    ClaimLoginQuest();
    PlaySeason();
    Shop();
    TakeWhatIsFree();
    CheckScore();
    // Kept until a trusted date shows that the season's month is over and its last points may be
    // gone.
    openSeasons.insert(*Season().seasonKey);
}

void ClockTrial::PlaySeason() {
    SeasonPassService& pass = *SeasonPassService::Current();
    const int points = random.Range(1, kMostPoints);
    game.Await(pass.AddScoreAsync(points));
    pointsEarned += points;
    // Claims only half of the time, so that some seasons end with reached levels unclaimed.
    if (random.Range(0, 2) == 0) game.Await(pass.ClaimAllAvailableAsync());
}

void ClockTrial::Shop() {
    // What is bought without a trusted time has no date to count from. The flag makes
    // CheckWhatWasBought date it at the next visit with a trusted one.
    const bool isUndated = !TimeManager::IsTrusted();
    // No pass is bought while one is owned, waits for its date, or was already bought for this
    // month, so `passMonth` need only follow one pass at a time.
    const bool mayHavePass = Season().epicPassOwned || isPassUndated || passMonth == MonthOf(Now());
    if (random.Range(0, 4) == 0 && !mayHavePass) {
        Pay(AppData::Instance()->seasonPassConfig->GetOffer(SeasonPassTrack::Epic).productId);
        passMonth = MonthOf(Now());
        isPassUndated = isUndated;
    }
    if (random.Range(0, 4) == 0 && !SubscriptionManager::HaveSubscribe(kSubscription)) {
        Pay(kSubscription);
        subscriptionEnd = Now() + SubscriptionManager::SubscriptionDuration;
        isSubscriptionUndated = isUndated;
    }
    if (random.Range(0, 4) == 0) TakeOverAnotherSave();
}

void ClockTrial::Pay(const std::string& sku) {
    // The counter gives each purchase an order of its own, so that buying the same product again
    // is a new purchase.
    economy::PurchaseLedger::Record(fmt::format("order {}", ++orders), sku);
    Deliver();
}

void ClockTrial::Deliver() {
    economy::PurchaseLedger::DeliverOwed();
    // Follows the delivery, so that the season starts with what was just delivered; the save comes
    // last and holds both.
    Require(game.Await(SeasonPassService::Current()->InitializeAsync()).TookEffect(), "the season does not start");
    Require(Hub().TrySaveNow(), "the purchase is not saved");
}

/// From the player's other device, which is as far, but has nothing of what was bought on this one.
void ClockTrial::TakeOverAnotherSave() {
    // Removes the purchases from the profile but leaves `passMonth` and `subscriptionEnd` as they
    // are, so the next check demands that Deliver has brought everything back.
    CurrentProfile().purchases.clear();
    CurrentProfile().paidPasses.clear();
    Season().undatedPasses.clear();
    Season().epicPassOwned = false;
    for (SeasonPassProfileState& ended : Season().endedSeasons)
        ended.epicPassOwned = false;
    Deliver();
}

void ClockTrial::ClaimLoginQuest() {
    const int logins = features::DailyRewardManager::StatsData().TotalLogins;
    // The exchange moves the count on, so each new day is seen once.
    const int newDays = logins - std::exchange(loginsBefore, logins);
    int claims = 0;
    for (const auto& row : features::QuestManager::Instance()->GetUnclaimedQuests()) {
        if (row->Owner()->Name() != "DailyLogin") continue;
        row->Claim();
        // Has to equal what the quest adds to the season's score, or CheckScore fails.
        pointsEarned += 10;
        ++claims;
    }
    // However many days were counted, the quest can be claimed once: no new day allows no claim,
    // and one or three call for exactly one.
    Require(claims == std::min(newDays, 1), fmt::format("{} login quests for {} new days", claims, newDays));
}

// Uses up offers that come back with time, while the clock may be wrong. CheckThatNothingIsLocked
// later demands that they are free again, so an offer added here needs its check there.
void ClockTrial::TakeWhatIsFree() {
    using namespace menu;
    DailyGems::Claim(DailyGems::Refresh(), 1);
    DailyGems::StartWaitBetweenAds();
    DailyCoins::Claim(DailyCoins::Refresh(), {RewardType::Coin, 1});
    RouletteWheel::Load()->SpinForAd();
    features::OfflineEarningManager::FetchQuickEarning();
    CurrentProfile().QuickEarningClaimedCount = 3;
    if (features::LuckySpinRules::FetchDailyAdDateTime())
        CurrentProfile().luckySpinSkuDailyBuy[LuckySpinConfig::Shipped().luckySpinShopData.at(0).sku] = 1;
    if (features::OfflineEarningManager::HaveAnyToEarn())
        features::OfflineEarningManager::SetLastEarnedTimeSaved(TimeManager::UtcNow());
    Hub().SaveProfile();
}

// Adds the tickets paid out to the points that the present and ended seasons still owe. More than
// was earned means that points were paid twice. With 500 earned and 99 that may be forfeited, a
// sum from 401 to 500 passes.
void ClockTrial::CheckScore() const {
    const SeasonPassConfigSO& config = SeasonPassService::Current()->Config();
    int points = int(Hub().GetCurrencyBalance(CurrencyType::SpinnerTicket)) + UnpaidPoints(config, Season());
    for (const SeasonPassRewardRecord& owed : Season().deferredSeasonEndRewards) {
        if (owed.rewardId == kPointReward) points += owed.amount;
    }
    for (const SeasonPassProfileState& ended : Season().endedSeasons)
        points += UnpaidPoints(config, ended);
    Require(points <= pointsEarned, fmt::format("{} points were paid for {} earned", points, pointsEarned));
    Require(
        points >= pointsEarned - pointsForfeited,
        fmt::format("of {} points, {} are left, and at most {} may be gone", pointsEarned, points, pointsForfeited));
}

void ClockTrial::CheckWhatTheRightTimeShows() {
    const DateTime now = Now();
    if (!TimeManager::IsTrusted()) {
        // The logins counted without a trusted time cannot be foretold, so the next trusted visit
        // has no earlier time to compare with and skips their check.
        lastRightTime.reset();
        return;
    }
    const std::string month = MonthOf(now);
    Require(Season().seasonKey == month, fmt::format("{} is not the season of {}", *Season().seasonKey, month));
    CheckWhatWasBought();
    ForfeitPointsBefore(month);

    const int newDays = features::DailyRewardManager::StatsData().TotalLogins - loginsBefore;
    if (lastRightTime) {
        // At most one login is due between two trusted visits, whether an hour or a month lies
        // between them; on the same date there is none.
        const int due = lastRightTime->Date() < now.Date() ? 1 : 0;
        Require(newDays == due, fmt::format("{} logins were counted from {} to {}", newDays, lastRightTime->ToString(),
                                            now.ToString()));
    }
    lastRightTime = now;
}

void ClockTrial::CheckWhatWasBought() {
    const DateTime now = Now();
    // An undated pass counts for the month in which the time is first trusted again, and an
    // undated subscription runs its full length from that moment.
    if (std::exchange(isPassUndated, false)) passMonth = MonthOf(now);
    // Holds in both directions: the pass must be there in its month and gone in another.
    Require(Season().epicPassOwned == (passMonth == MonthOf(now)),
            fmt::format("the pass of {} is wrong in {}", passMonth, MonthOf(now)));
    if (std::exchange(isSubscriptionUndated, false)) subscriptionEnd = now + SubscriptionManager::SubscriptionDuration;
    Require(SubscriptionManager::HaveSubscribe(kSubscription) == (now < subscriptionEnd),
            fmt::format("the subscription until {} is wrong on {}", subscriptionEnd.ToString(), now.ToString()));
}

/// What a season has left between two levels ends with its month.
void ClockTrial::ForfeitPointsBefore(const std::string& month) {
    constexpr int kMostBetweenLevels = 99;
    // The exchange empties the list, so a season is charged only once; the present one is entered
    // again at the end of Arrive. The keys are compared as text.
    for (const std::string& season : std::exchange(openSeasons, {})) {
        if (season < month) pointsForfeited += kMostBetweenLevels;
    }
}

void ClockTrial::CheckThatNothingIsLocked() {
    using namespace menu;
    // Puts the clock right: a device that was 5 hours ahead is launched with a jump of -5 hours.
    const TimeSpan wrong = std::exchange(error, {});
    isOffline = false;
    Launch(-wrong);
    Arrive();
    // After eight days with the right time, each daily or weekly wait must be over. Arrive is not
    // called again, because it would take the free offers before they are checked.
    Launch(TimeSpan::FromDays(8));
    MenuPlayer(game).Settle();
    const UserProfile& profile = CurrentProfile();
    Require(DailyGems::Refresh() == DailyGemState::Free, "no free gems");
    Require(DailyCoins::Refresh() == DailyCoinState::Free, "no free coins");
    Require(!RouletteWheel::IsAdSpinInCooldown(), "no free spin of the shop's wheel");
    Require(features::LuckySpinRules::FetchDailyAdDateTime(), "no free spin ticket");
    Require(features::OfflineEarningManager::TimePassed() > TimeSpan::FromDays(7), "no offline earnings");
    Require(profile.QuickEarningClaimedCount == 0, "no quick earnings");
    Require(profile.QuestResources.WeeklyMedal == 0, "no new week");
}

} // namespace support
