/*
 * Holds two commands that play a seeded trial and report how many steps were asked for: one
 * presses through the menu, the other pays and is paid in battles. They share the default count
 * but no state, as each builds its own trial.
 */
#include "playtest/Playtest.h"

#include "support/BattleSaveTrial.h"
#include "support/SaveTrial.h"

namespace playtest {
namespace {

// Also the default for the moves of BattleSaves, so a change here lengthens or shortens both
// commands.
constexpr int kDefaultPresses = 2000;

engine::Json Saves(support::Harness& game, const Arguments& arguments) {
    const int presses = arguments.Integer("presses", kDefaultPresses);
    support::SaveTrial(game, game.Options().seed).Play(presses);
    engine::Json report;
    report.Set("presses", presses);
    return report;
}

engine::Json BattleSaves(support::Harness& game, const Arguments& arguments) {
    const int moves = arguments.Integer("moves", kDefaultPresses);
    support::BattleSaveTrial(game, game.Options().seed).Play(moves);
    engine::Json report;
    report.Set("moves", moves);
    return report;
}

const Command kSaves({"saves",
                      "Presses what the menu offers, and reads each save for a payment alone",
                      {{"presses", "How many, 2000 by default"}},
                      {},
                      Saves});
const Command kBattleSaves({"battle-saves",
                            "Pays and is paid in battles, and looks at what a killed game finds again",
                            {{"moves", "How many, 2000 by default"}},
                            {},
                            BattleSaves});

} // namespace
} // namespace playtest
