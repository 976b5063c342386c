#pragma once

#include "engine/core/Random.h"
#include "support/Finger.h"

namespace support {

/// Plays visit after visit on a device whose date is often wrong, by hours to a year, with and without a network;
/// closed, suspended or running on in between. The player pays, and takes over another save, whatever the date. It
/// throws when the season's score or pass, a subscription, a login day or a day's quest is lost or paid twice, and when
/// anything stays locked once the time has been right for a week.
class ClockTrial {
public:
    /// Installs the player.
    ClockTrial(Harness& game, uint64_t seed);

    void Play(int visits);

private:
    void ShowWorld();
    void GoAway();
    void StayInTheBackground();
    void Launch(engine::TimeSpan away);
    void Arrive();
    void PlaySeason();
    void Shop();
    void Pay(const std::string& sku);
    void Deliver();
    void TakeOverAnotherSave();
    void ClaimLoginQuest();
    void TakeWhatIsFree();
    void CheckScore() const;
    void CheckWhatTheRightTimeShows();
    void CheckWhatWasBought();
    void ForfeitPointsBefore(const std::string& month);
    void CheckThatNothingIsLocked();
    engine::DateTime Now() const;

    Harness& game;
    Finger finger;
    engine::Rng random;
    /// How far the device's date is ahead.
    engine::TimeSpan error;
    bool isOffline = false;

    int pointsEarned = 0;
    /// Between two levels, at the end of a season, by right.
    int pointsForfeited = 0;
    int loginsBefore = 0;
    int orders = 0;
    /// What was bought while the game did not know the date runs from the first right one.
    std::string passMonth;
    engine::DateTime subscriptionEnd;
    bool isPassUndated = false;
    bool isSubscriptionUndated = false;
    /// Of the last visit, if the game knew the right time then.
    std::optional<engine::DateTime> lastRightTime;
    /// Whose points were not settled by the right time yet.
    std::set<std::string> openSeasons;
};

} // namespace support
