#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace menu {

/// Spare: maps the texts of rewards to pictures.
struct RewardSpriteMapping {
    struct MappingEntry {
        std::string rewardText;
        Sprite mappedSprite;
        FIELDS(rewardText, mappedSprite)
    };

    std::vector<MappingEntry> mappings;
    FIELDS(mappings)

    /// The last complete entry with exactly that text; empty without one.
    Sprite GetSpriteForReward(std::optional<std::string_view> text) const;
};

} // namespace menu
