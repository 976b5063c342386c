#pragma once

#include "menu/frame/bars/CurrencyCaptureSession.h"

namespace menu {

/// Keeps the menu header's counters from jumping ahead of the popup that presents a reward. It is an application
/// service, and holds nothing.
class RewardPresentationCoordinator {
public:
    static RewardPresentationCoordinator& Instance();

    CurrencyCaptureSession BeginCurrencyCapture() const;
    /// Runs the grant under a capture, and stores its items and the held counters in the presentation. An error
    /// releases the counters and passes on.
    RewardItems GrantAndAttach(ChestRewardDTO& presentation, const std::function<RewardItems()>& grantRewards) const;
    /// For rewards granted without a capture: holds each counter at its balance less those rewards.
    void PrepareFromGrantedRewards(ChestRewardDTO& presentation) const;

    /// Lets the counters that the presentation still holds show their targets at once.
    static void ReleaseCurrencyPresentations(ChestRewardDTO& presentation);
    /// `None` for a reward that no counter of the header shows.
    static CurrencyType GetHeaderCurrencyType(RewardType rewardType);
};

} // namespace menu
