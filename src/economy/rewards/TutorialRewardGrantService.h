#pragma once

#include "data/design/rewards/StartingRewards.h"
#include "data/enums/CurrencyType.h"
#include "data/rewards/DataRewardResult.h"
#include "foundation/services/ServiceProvider.h"

namespace economy {

class IRewardGrantService {
public:
    virtual ~IRewardGrantService() = default;

    virtual DataRewardResult PreviewCompletion() const = 0;
    virtual DataRewardResult PreviewChest() const = 0;
    /// The caller saves.
    virtual DataRewardResult GrantCompletion() = 0;
    virtual DataRewardResult GrantChest() = 0;
};

/// Previews or grants the tutorial's two reward bundles, as they are configured at that moment.
class TutorialRewardGrantService : public IRewardGrantService {
public:
    using Dependencies = Inject<TutorialRewardConfig>;

    explicit TutorialRewardGrantService(std::shared_ptr<TutorialRewardConfig> tutorialRewardConfig);

    DataRewardResult PreviewCompletion() const override;
    DataRewardResult PreviewChest() const override;
    DataRewardResult GrantCompletion() override;
    DataRewardResult GrantChest() override;

private:
    std::shared_ptr<const TutorialRewardConfig> _tutorialRewardConfig;
};

/// The registered service; throws when there is none.
IRewardGrantService& TutorialRewardService();

} // namespace economy
