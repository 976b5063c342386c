#pragma once

#include "data/design/enemies/SkinSet.h"
#include "foundation/Prelude.h"

#include <set>

namespace engine {
class Animator;
}

namespace battle {

/// The levels at which each enemy type has appeared since the game started, so that their skins are built ahead.
namespace EnemySkinPreloader {
void RegisterLevel(EnemyType type, int level);
void RegisterLevels(EnemyType type, const std::vector<int>& levels);
const std::set<int>& GetRegisteredLevels(EnemyType type);
} // namespace EnemySkinPreloader

/// Dresses an enemy for its level. It keeps one copy of every skin that it has needed, and shows one of them.
class EnemySkinManager : public Component {
public:
    void ApplySkinForLevel(int level);
    void PreloadLevels(const std::set<int>& levels);
    void SetSkinActive(bool active);

    const EnemySkinSet& SkinSet() const { return skinSet; }
    void SetSkinSet(EnemySkinSet value) { skinSet = std::move(value); }
    Ref<SceneObject> CurrentSkinInstance() const { return _currentSkinInstance; }
    Ref<engine::Animator> Animator() const { return _currentAnimator; }
    Ref<SceneObject> VisualRoot() const { return visualRoot ? Ref<SceneObject>(visualRoot) : Owner(); }

    void OnCreated() override;
    void OnDisabled() override;

    /// Also when the same skin is applied again.
    Event<Ref<SceneObject>, Ref<engine::Animator>> SkinApplied;

private:
    void ApplySkinTemplate(const Prefab& skin);
    Ref<SceneObject> GetOrCreateSkinInstance(const Prefab& skin);
    void ResetSkinTransform(Transform& skin) const;
    void ClearSkin();

    OptionalRef<SceneObject> visualRoot;
    EnemySkinSet skinSet;
    std::vector<int> preloadLevels;
    FIELDS(visualRoot, skinSet, preloadLevels)

    Ref<SceneObject> _currentSkinInstance;
    Ref<engine::Animator> _currentAnimator;
    Quat _visualRootDefaultRotation = kNoRotation;
    Vec3 _visualRootDefaultScale{1};
    /// By template path.
    std::map<std::string, Ref<SceneObject>> _skinInstances;
    std::set<int> _preloadedLevels;
};

} // namespace battle
