#include "support/BattleSaveTrial.h"
#include "support/GameTest.h"
#include "support/SaveTrial.h"

namespace {

class SaveScenario : public support::GameTest, public testing::WithParamInterface<int> {};

TEST_P(SaveScenario, EverySaveHoldsAPaymentWithItsGoodsOrNeither) {
    support::SaveTrial(*this, GetParam()).Play(300);
}

TEST_P(SaveScenario, AKilledBattleLosesNeitherMoneyNorGoodsNorRewards) {
    support::BattleSaveTrial(*this, GetParam()).Play(50);
}

INSTANTIATE_TEST_SUITE_P(Seeds, SaveScenario, testing::Range(1, 7));

} // namespace
