/*
 * Holds small variations on the base boss: an override changes the look of an attack or adds a
 * step before death, while targeting and damage stay with BaseBoss. Both Die overrides end in
 * BaseBoss::Die, one at once and one after a fall, since that call marks the boss dead and takes
 * it off the registry.
 */
#include "battle/enemies/bosses/BossKinds.h"

#include "battle/enemies/animation/WheelRotator.h"
#include "engine/particles/ParticleSystem.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
const Vec3 kAttackPunch{0.1f};
constexpr float kPunchSeconds = 0.3f;
constexpr float kFallSeconds = 0.3f;
const Vec3 kNoseDive{45, 0, 0};
constexpr float kNoseDiveSeconds = 0.2f;

// The two shares add up to the whole attack: at a FireRate of 1.3 the axe leaves after 0.3 seconds
// and flies for 1.
constexpr float kThrowShare = 3.0f / 13;
constexpr float kFlightShare = 10.0f / 13;
} // namespace

REGISTER_COMPONENT(LeviathanBoss)
REGISTER_COMPONENT(BeachSaberBoss)
REGISTER_COMPONENT(HavocBoss)
REGISTER_COMPONENT(JuggernautBoss)
REGISTER_COMPONENT(SantatronBoss)
REGISTER_COMPONENT(PumpkinHeadBoss)
REGISTER_COMPONENT(KhepriBoss)
REGISTER_COMPONENT(SkyLordBoss)
REGISTER_COMPONENT(StarbreakerBoss)

void PumpkinHeadBoss::ShowAttack() {
    if (CurrentTarget()) PlayAction(AnimationType::Attack, FireRate, [this] { PlayMuzzle(); });
}

void KhepriBoss::Die() {
    for (const Ref<WheelRotator>& wheel : wheelRotators) {
        if (wheel) wheel->Stop();
    }
    BaseBoss::Die();
}

void SkyLordBoss::ShowAttack() {
    if (!CurrentTarget()) return;
    // No PlayAction here, so the wait until the next attack is the one TryTileAttack sets.
    TweenUtils::DOPunchScale(meshTransform, kAttackPunch, kPunchSeconds, {.ease = Ease::OutBack});
    PlayMuzzle();
}

void SkyLordBoss::Die() {
    // IsDead stays false during the fall, so isFalling has to turn away further calls.
    if (IsDead() || std::exchange(isFalling, true)) return;
    Start(Fall());
}

Task<> SkyLordBoss::Fall() {
    shadow->SetActive(false);
    TweenUtils::DOLocalRotate(meshTransform, kNoseDive, kNoseDiveSeconds, {.ease = Ease::InQuad});
    co_await TweenUtils::DOMoveY(GetTransform(), 0, kFallSeconds, {.ease = Ease::InQuad});
    GetTransform()->SetPosition(WithY(GetTransform()->Position(), 0));
    BaseBoss::Die();
}

void StarbreakerBoss::ShowAttack() {
    // ThrowAxe uses animatorController unchecked, so the animator is tested here. A wait still
    // running means the last throw is not over.
    if (AttackTimer <= 0 && CurrentTarget() && CanUseAnimator()) StartRoutine(ThrowAxe());
}

Task<> StarbreakerBoss::ThrowAxe() {
    const bool hasThrowClip = animatorController->HasClip(AnimationType::Ability);
    PlayAction(hasThrowClip ? AnimationType::Ability : AnimationType::Attack, FireRate);
    co_await Seconds(FireRate * kThrowShare);

    const float flightSeconds = FireRate * kFlightShare;
    if (muzzle) {
        // The flying axe is authored as a round trip of one second.
        if (flightSeconds > 0) muzzle->simulationSpeed = 1 / flightSeconds;
        muzzle->StopAndClear();
        muzzle->Play();
    }
    // Hidden while the effect shows the axe in flight.
    axe->SetActive(false);
    co_await Seconds(flightSeconds);
    axe->SetActive(true);
}

} // namespace battle
