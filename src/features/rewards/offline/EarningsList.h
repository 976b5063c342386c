#pragma once

#include "data/enums/CurrencyType.h"
#include "foundation/Prelude.h"

namespace app {
class RewardView;
}

namespace features {

/// The row of tiles that shows what some minutes of offline earnings come to, and pays that. Four tiles show coins,
/// experience, greenprints and blueprints; with three the experience is left out, and paid unseen.
class EarningsList : public Component {
public:
    void SyncRewardsAmount(int totalMinutes);
    void Pay(int totalMinutes, SinkSourceReason reason, const std::string& hiddenXpSource);

private:
    std::vector<Ref<app::RewardView>> rewards;
    FIELDS(rewards)
};

} // namespace features
