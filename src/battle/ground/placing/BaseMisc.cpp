#include "battle/ground/placing/BaseMisc.h"

#include "engine/particles/ParticleSystem.h"

namespace battle {

REGISTER_COMPONENT(BaseMisc)

void BaseMisc::RemoveMisc() {
    if (placingParticle) placingParticle->Play();
    ShrinkAndDestroy();
}

void BaseMisc::ShrinkAndDestroy() {
    removal.Play(view).OnComplete(this, [this] { Owner()->Destroy(); });
}

void BaseMisc::OnDestroyed() {
    Destroyed(this);
    Destroyed.Clear();
}

} // namespace battle
