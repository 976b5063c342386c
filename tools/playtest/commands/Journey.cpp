/*
 * Plays a new install through a given number of battles and copies the journey's own counts into
 * the report.
 */
#include "playtest/Playtest.h"

#include "support/Journey.h"

namespace playtest {
namespace {

using engine::Json;

constexpr int kDefaultBattles = 5;

Json Journey(support::Harness& game, const Arguments& arguments) {
    // The namespace is needed here, because this function has the same name as the class it uses.
    const support::JourneyReport journey = support::Journey(game).Play(arguments.Integer("battles", kDefaultBattles));
    Json report;
    // Taken from the journey and not from the argument, so it tells what was played.
    report.Set("battles", journey.battles);
    report.Set("wins", journey.wins);
    report.Set("resumed", journey.resumed);
    report.Set("pages", journey.pagesVisited);
    report.Set("chests_waited_for", journey.chestsWaitedFor);
    report.Set("chests_sped_up", journey.chestsSpedUp);
    report.Set("chests_bought", journey.chestsBought);
    return report;
}

const Command kJourney({"journey",
                        "Plays a new install: consent, tutorial, menu, battles, rewards",
                        {{"battles", "How many, 5 by default"}},
                        {},
                        Journey});

} // namespace
} // namespace playtest
