/*
 * Runs numbered rounds of mutated input against one reader and reports how many were played.
 * Without --sweep a round goes to TryAny; with it, to TrySweep, which also tells when no group is
 * left. One MutantTrial serves the whole command, so its settings hold for all rounds.
 */
#include "playtest/Playtest.h"

#include "support/readers/MutantTrial.h"

namespace playtest {
namespace {

using namespace engine;
using support::Reader;

constexpr int kDefaultRounds = 20;
constexpr int kMostGroups = 1000;

Json Mutants(support::Harness& game, const Arguments& arguments) {
    const std::optional<Reader> reader = ParseEnum<Reader>(arguments.Text("reader", "profile"));
    if (!reader)
        throw std::invalid_argument(
            "--reader takes profile, account, run, preferences, remote, backend, cloud, receipts or token");
    const int first = arguments.Integer("first", 0);
    const bool sweeps = arguments.Has("sweep");
    // A sweep ends by itself after the last group, so its default is only a ceiling.
    const int rounds = arguments.Integer("rounds", sweeps ? kMostGroups : kDefaultRounds);

    support::MutantTrial trial(game);
    if (arguments.Has("minutes")) trial.menuMinutes = arguments.Integer("minutes", 0);
    // Rounds keep their own number: --first 37 --rounds 1 plays round 37 alone.
    int round = first;
    for (; round < first + rounds; ++round) {
        Log::Info(fmt::format("round {}", round));
        bool isPastLastGroup = false;
        RunGuarded({}, [&] {
            if (!sweeps) return trial.TryAny(*reader, round);
            isPastLastGroup = !trial.TrySweep(*reader, arguments.Integer("sweep", 0), round);
        });
        if (isPastLastGroup) break;
    }
    Json report;
    // The round that found no group broke out before the increment and is not counted: from 0, a
    // break at round 12 reports 12.
    report.Set("rounds", round - first);
    return report;
}

const Command kMutants({"mutants",
                        "Plays on mutated saves, preferences, remote values or backend answers",
                        {{"reader", "profile, account, run, preferences, remote, backend, cloud, receipts or token"},
                         {"first", "The first round, to repeat a find"},
                         {"rounds", "How many, 20 by default"},
                         {"sweep", "Sets all the numbers of one record a round to this value"},
                         {"minutes", "In the menu, after each mutation"}},
                        {},
                        Mutants});

} // namespace
} // namespace playtest
