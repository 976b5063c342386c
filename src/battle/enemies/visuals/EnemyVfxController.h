/*
 * Declares the component that pairs effect types with particle systems and switches them by type,
 * with stun handled apart.
 */
#pragma once

#include "battle/damage/IKillable.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// Shows and hides the particles of one enemy's status effects.
class EnemyVfxController : public Component {
public:
    struct Entry {
        EnemyVfxType type = EnemyVfxType::None;
        Ref<ParticleSystem> effect;
        FIELDS(type, effect)
    };

    void Show(EnemyVfxType type);
    void Hide(EnemyVfxType type);
    bool IsShowing(EnemyVfxType type) const;
    void ShowStun(bool isStunned);
    void HideAllVfx();

private:
    Ref<ParticleSystem> Find(EnemyVfxType type) const;

    // Searched from the front, so order matters only for a repeated type.
    std::vector<Entry> vfxs;
    // May be unset; ShowStun then does nothing.
    OptionalRef<SceneObject> stunEffect;
    FIELDS(vfxs, stunEffect)
};

} // namespace battle
