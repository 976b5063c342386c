#pragma once

#include "battle/damage/shots/BaseProjectileData.h"
#include "data/enums/DeckItemTypes.h"

namespace engine {
class MeshRenderer;
}

namespace battle {

/// The enemies to which one tesla has a live beam. None gets two.
class TeslaBeams {
public:
    /// Fires the beam, which may stretch a little past `attackRange`, unless its target has one or `most` are live.
    void Add(TeslaProjectileData beam, ProjectileType type, float attackRange, int most);
    /// A target that was destroyed meanwhile equals every other lapsed entry, so those go too.
    void Remove(Ref<Transform> target) { std::erase(targets, target); }
    /// The beams themselves run on.
    void Clear() { targets.clear(); }
    int Count() const { return static_cast<int>(targets.size()); }
    /// Lights these parts of the tower, where they exist, exactly while a beam is live.
    void Show(Ref<SceneObject> muzzle, Ref<MeshRenderer> orb) const;

private:
    std::vector<Ref<Transform>> targets;
};

} // namespace battle
