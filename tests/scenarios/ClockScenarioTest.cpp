#include "support/ClockTrial.h"
#include "support/GameTest.h"

namespace {

class ClockScenario : public support::GameTest, public testing::WithParamInterface<int> {};

TEST_P(ClockScenario, AWrongDateTakesNothingAwayAndPaysNothingTwice) {
    support::ClockTrial(*this, GetParam()).Play(8);
}

INSTANTIATE_TEST_SUITE_P(Seeds, ClockScenario, testing::Range(1, 7));

} // namespace
