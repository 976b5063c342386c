/*
 * Runs a trial of visits under wrong dates, seeded from the harness's options.
 */
#include "playtest/Playtest.h"

#include "support/ClockTrial.h"

namespace playtest {
namespace {

constexpr int kDefaultVisits = 60;

engine::Json Clock(support::Harness& game, const Arguments& arguments) {
    const int visits = arguments.Integer("visits", kDefaultVisits);
    support::ClockTrial(game, game.Options().seed).Play(visits);
    engine::Json report;
    // This is the number asked for, not one that the trial has counted; the report takes nothing
    // from the trial itself.
    report.Set("visits", visits);
    return report;
}

const Command kClock({"clock",
                      "Plays visits under wrong dates, and follows what was earned",
                      {{"visits", "How many, 60 by default"}},
                      {},
                      Clock});

} // namespace
} // namespace playtest
