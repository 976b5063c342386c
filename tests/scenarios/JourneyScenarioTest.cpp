#include "support/GameTest.h"
#include "support/Journey.h"

namespace {

using JourneyScenario = support::GameTest;

TEST_F(JourneyScenario, ANewPlayerFightsAndOpensChestsInEveryWay) {
    const support::JourneyReport journey = support::Journey(*this).Play(5);

    EXPECT_GE(journey.wins, 1);
    EXPECT_LT(journey.wins, journey.battles);
    EXPECT_EQ(journey.resumed, 1);
    EXPECT_GE(journey.pagesVisited, 2);
    EXPECT_GE(journey.chestsWaitedFor, 1);
    EXPECT_GE(journey.chestsBought, 1);
    EXPECT_GE(journey.chestsSpedUp, 1);
}

} // namespace
