/*
 * Plays a number of visits by players who share a device, seeded from the harness options, and
 * reports that number.
 */
#include "playtest/Playtest.h"

#include "support/PlayersTrial.h"

namespace playtest {
namespace {

constexpr int kDefaultVisits = 60;

engine::Json Players(support::Harness& game, const Arguments& arguments) {
    const int visits = arguments.Integer("visits", kDefaultVisits);
    support::PlayersTrial(game, game.Options().seed).Play(visits);
    engine::Json report;
    // The number asked for; the trial hands nothing back to this report.
    report.Set("visits", visits);
    return report;
}

const Command kPlayers({"players",
                        "Lets three players share a phone, and follows the saves and purchases of each",
                        {{"visits", "How many, 60 by default"}},
                        {},
                        Players});

} // namespace
} // namespace playtest
