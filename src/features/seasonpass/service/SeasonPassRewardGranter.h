#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"
#include "features/seasonpass/service/SeasonPassActionResult.h"

namespace features {

class ISeasonPassRewardGranter {
public:
    virtual ~ISeasonPassRewardGranter() = default;
    /// Throws for a slot that cannot be granted.
    virtual void Validate(const SeasonPassRewardSlot& slot, const SeasonPassRewardCatalogSO& catalog) const = 0;
    /// Validates the slot, and then grants one of its chests, or all of anything else, in the very step that ends the
    /// task. The batch's `configuredRewards` say how much that was. The catalog must outlive the task.
    virtual Task<SeasonPassGrantBatch> GrantAsync(SeasonPassRewardSlot slot,
                                                  const SeasonPassRewardCatalogSO& catalog) = 0;
};

/// Grants one slot through the economy. Chests are opened at once and never take a chest slot.
class SeasonPassRewardGranter : public ISeasonPassRewardGranter {
public:
    void Validate(const SeasonPassRewardSlot& slot, const SeasonPassRewardCatalogSO& catalog) const override;
    Task<SeasonPassGrantBatch> GrantAsync(SeasonPassRewardSlot slot, const SeasonPassRewardCatalogSO& catalog) override;
};

} // namespace features
