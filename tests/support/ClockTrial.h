#pragma once

#include "engine/core/Random.h"
#include "support/Finger.h"

namespace support {

/// Plays visit after visit on a device whose date is often wrong, by hours to a year, with and without a network,
/// suspended or closed in between. It throws when the season's score or pass, a login day or a day's quest is lost or
/// paid twice, and when anything stays locked once the time has been right for a week.
class ClockTrial {
public:
    /// Installs the player.
    ClockTrial(Harness& game, uint64_t seed);

    void Play(int visits);

private:
    void ShowWorld();
    void GoAway();
    void Launch(engine::TimeSpan away);
    void Arrive();
    void PlaySeason();
    void ClaimLoginQuest();
    void TakeWhatIsFree();
    void CheckScore() const;
    void CheckWhatTheRightTimeShows();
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
    std::string passMonth;
    /// Of the last visit, if the game knew the right time then.
    std::optional<engine::DateTime> lastRightTime;
    /// Whose points were not settled by the right time yet.
    std::set<std::string> openSeasons;
};

} // namespace support
