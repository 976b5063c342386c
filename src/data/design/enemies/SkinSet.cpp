/*
 * Picks the model for a level, with one template serving troop and enemy sets alike. A range that
 * contains the level wins, then the nearest one below it.
 */
#include "data/design/enemies/SkinSet.h"

#include "foundation/logging/BetterDebug.h"

#include <algorithm>

namespace data {

namespace {

template <class SkinSet>
Prefab FindSkin(const SkinSet& set, std::string_view kind, int level) {
    std::vector<LevelRangeSkin> skins = set.levelSkins;
    std::erase_if(skins, [](const LevelRangeSkin& skin) { return !skin.skinTemplate; });
    // In order of minimum, the first match among overlapping ranges is the one that starts lowest,
    // and equal minimums keep their listed order.
    std::ranges::stable_sort(skins, {}, &LevelRangeSkin::minLevel);

    // Also serves levels below every range. With ranges 1-5 and 10-15, level 0 gets the first
    // skin, and level 7 keeps it.
    Prefab nearestBelow = skins.empty() ? set.fallbackSkin : skins.front().skinTemplate;
    for (const LevelRangeSkin& skin : skins) {
        if (skin.Contains(level)) return skin.skinTemplate;
        if (skin.LastLevel() <= level) nearestBelow = skin.skinTemplate;
    }
    if (!nearestBelow)
        BetterDebug::LogWarning(fmt::format("[{}] No skin found for level {} on set {}.", kind, level, set.name));
    return nearestBelow;
}

} // namespace

Prefab TroopSkinSet::GetSkinTemplateForLevel(int level) const {
    return FindSkin(*this, "TroopSkinSet", level);
}

Prefab EnemySkinSet::GetSkinTemplateForLevel(int level) const {
    return FindSkin(*this, "EnemySkinSet", level);
}

} // namespace data
