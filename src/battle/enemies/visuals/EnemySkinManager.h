#pragma once

#include "battle/enemies/visuals/SkinWearer.h"
#include "data/design/enemies/SkinSet.h"

#include <set>

namespace battle {

/// The levels at which each enemy type has appeared since the game started, so that their skins are built ahead.
namespace EnemySkinPreloader {
void RegisterLevel(EnemyType type, int level);
void RegisterLevels(EnemyType type, const std::vector<int>& levels);
const std::set<int>& GetRegisteredLevels(EnemyType type);
} // namespace EnemySkinPreloader

/// Dresses an enemy for its level. `SkinApplied` is raised also when the same skin is applied again.
class EnemySkinManager : public SkinWearer {
public:
    void ApplySkinForLevel(int level);
    void PreloadLevels(const std::set<int>& levels);

    const EnemySkinSet& SkinSet() const { return skinSet; }
    void SetSkinSet(EnemySkinSet value) { skinSet = std::move(value); }

    void OnCreated() override;
    void OnDisabled() override;

private:
    void ApplySkinTemplate(const Prefab& skin);
    void ResetSkinTransform(Transform& skin) const;

    EnemySkinSet skinSet;
    std::vector<int> preloadLevels;
    FIELDS(visualRoot, skinSet, preloadLevels)

    Quat _visualRootDefaultRotation = kNoRotation;
    Vec3 _visualRootDefaultScale{1};
    std::set<int> _preloadedLevels;
};

} // namespace battle
