#include "playtest/Playtest.h"

#include "support/SaveTrial.h"

namespace playtest {
namespace {

constexpr int kDefaultPresses = 2000;

engine::Json Saves(support::Harness& game, const Arguments& arguments) {
    const int presses = arguments.Integer("presses", kDefaultPresses);
    support::SaveTrial(game, game.Options().seed).Play(presses);
    engine::Json report;
    report.Set("presses", presses);
    return report;
}

const Command
    kSaves({"saves", "Presses what the menu offers, and reads each save for a payment alone", {"presses"}, {}, Saves});

} // namespace
} // namespace playtest
