#include "menu/chests/rewards/RewardSpriteMapping.h"

#include "engine/render/Sprite.h"

namespace menu {

Sprite RewardSpriteMapping::GetSpriteForReward(std::optional<std::string_view> text) const {
    if (!text) {
        Log::Info("Reward text is null, returning null sprite.");
        return {};
    }
    const auto found = std::find_if(mappings.rbegin(), mappings.rend(), [&](const MappingEntry& entry) {
        return !entry.rewardText.empty() && entry.mappedSprite && entry.rewardText == *text;
    });
    return found == mappings.rend() ? Sprite() : found->mappedSprite;
}

} // namespace menu
