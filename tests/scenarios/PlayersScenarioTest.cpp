#include "support/GameTest.h"
#include "support/PlayersTrial.h"

namespace {

class PlayersScenario : public support::GameTest, public testing::WithParamInterface<int> {};

TEST_P(PlayersScenario, EachKeepsHisSaveAndHisPurchasesOnASharedPhone) {
    support::PlayersTrial(*this, GetParam()).Play(10);
}

INSTANTIATE_TEST_SUITE_P(Seeds, PlayersScenario, testing::Range(1, 7));

} // namespace
