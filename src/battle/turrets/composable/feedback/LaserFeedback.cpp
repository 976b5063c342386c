#include "battle/turrets/composable/feedback/LaserFeedback.h"

#include "battle/turrets/composable/effects/EffectParts.h"
#include "engine/particles/ParticleSystem.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(LaserFeedback)

void LaserFeedback::OnPlayAttack(int viewStep, Ref<Transform> source) {
    recoiling = Settled(AtTier(recoilParts, viewStep));
    if (recoiling)
        TweenUtils::DOPunchPosition(recoiling, recoiling->Right() * recoilDistance, recoilDuration,
                                    {.ease = Ease::Linear});
    if (!muzzleParticle || !source) return;
    muzzleParticle->GetTransform()->SetPosition(source->Position());
    if (!muzzleParticle->IsEmitting()) muzzleParticle->Play();
}

void LaserFeedback::OnStopAttack() {
    Settled(std::exchange(recoiling, {}));
    if (muzzleParticle && muzzleParticle->IsEmitting()) muzzleParticle->Stop();
}

} // namespace battle
