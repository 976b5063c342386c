#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"
#include "features/seasonpass/service/SeasonPassActionResult.h"

namespace features {

class ISeasonPassRewardGranter {
public:
    virtual ~ISeasonPassRewardGranter() = default;
    /// Throws, before it grants anything, for a slot that cannot be granted. The catalog must outlive the task.
    virtual Task<SeasonPassGrantBatch> GrantAsync(SeasonPassRewardSlot slot,
                                                  const SeasonPassRewardCatalogSO& catalog) = 0;
};

/// Grants one slot through the economy. Chests are opened at once and never take a chest slot.
class SeasonPassRewardGranter : public ISeasonPassRewardGranter {
public:
    Task<SeasonPassGrantBatch> GrantAsync(SeasonPassRewardSlot slot, const SeasonPassRewardCatalogSO& catalog) override;
};

} // namespace features
