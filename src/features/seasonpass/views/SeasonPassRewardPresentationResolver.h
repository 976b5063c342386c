#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"

namespace features {

/// What a view shows for one reward slot.
struct SeasonPassRewardPresentation {
    Sprite Icon;
    engine::Color Color;
    std::string Name;
    bool IsConfigured = false;
};

/// Finds a reward's picture, colour and name in the catalog and in the shop's and the chests' design.
namespace SeasonPassRewardPresentationResolver {
SeasonPassRewardPresentation Resolve(const SeasonPassConfigSO& config, const SeasonPassRewardSlot* slot,
                                     SeasonPassTrack track);
Sprite ResolveChestSprite(ChestType type);
} // namespace SeasonPassRewardPresentationResolver

} // namespace features
