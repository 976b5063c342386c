#include "playtest/Playtest.h"

#include "support/readers/MutantTrial.h"

namespace playtest {
namespace {

using namespace engine;
using support::Reader;

constexpr int kDefaultRounds = 20;

Json Mutants(support::Harness& game, const Arguments& arguments) {
    const std::optional<Reader> reader = ParseEnum<Reader>(arguments.Text("reader", "profile"));
    if (!reader) throw std::invalid_argument("--reader takes profile, account, run, preferences, remote or backend");
    const int first = arguments.Integer("first", 0);
    const int rounds = arguments.Integer("rounds", kDefaultRounds);

    support::MutantTrial trial(game);
    for (int round = first; round < first + rounds; ++round) {
        Log::Info(fmt::format("round {}", round));
        RunGuarded({}, [&] { trial.TryAny(*reader, round); });
    }
    Json report;
    report.Set("rounds", rounds);
    return report;
}

const Command kMutants({"mutants",
                        "Plays on mutated saves, preferences, remote values or backend answers",
                        {"reader", "first", "rounds"},
                        {},
                        Mutants});

} // namespace
} // namespace playtest
