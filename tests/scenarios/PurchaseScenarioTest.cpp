#include "support/PurchaseTrial.h"
#include "support/StoreChoice.h"

#include "support/EngineTest.h"

namespace {

using Trial = std::tuple<std::string, int>;

class PurchaseScenario : public support::EngineTest, public testing::WithParamInterface<Trial> {};

TEST_P(PurchaseScenario, WhatIsPaidForIsGrantedOnceWhateverFails) {
    const auto& [store, seed] = GetParam();
    support::PurchaseTrial(*this, store, seed).Play(60);
}

TEST_P(PurchaseScenario, EitherDeviceOfAPlayerEndsWithWhatWasPaidForOnBoth) {
    const auto& [store, seed] = GetParam();
    support::PurchaseTrial(*this, store, seed, 2).Play(60);
}

INSTANTIATE_TEST_SUITE_P(Seeds, PurchaseScenario,
                         testing::Combine(testing::ValuesIn(support::kStoreNames), testing::Range(1, 4)));

} // namespace
