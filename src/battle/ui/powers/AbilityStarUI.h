#pragma once

#include "foundation/Prelude.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// One upgrade star on an ability's button.
class AbilityStarUI : public Component {
public:
    void ShowFixed();
    /// Sparkles, and stays lit a second later.
    void ShowEarn();

private:
    Ref<SceneObject> fixedVfx;
    Ref<ParticleSystem> earnVfx;
    FIELDS(fixedVfx, earnVfx)
};

} // namespace battle
