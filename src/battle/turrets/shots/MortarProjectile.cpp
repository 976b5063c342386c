/*
 * Flies a shell by coroutine to a point fixed in Action, with the hitbox off until it lands. Init
 * readies a reused shell, and OnEnd shows the blast and sends it back to the pool after a delay.
 */
#include "battle/turrets/shots/MortarProjectile.h"

#include "app/sound/SoundManager.h"
#include "battle/damage/Hitbox.h"
#include "battle/damage/shots/BaseProjectileData.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

namespace {
constexpr float kArcHeight = 2;
constexpr float kReturnDelay = 0.6f;
} // namespace

REGISTER_COMPONENT(MortarProjectile)

void MortarProjectile::Init(const BaseProjectileData& data) {
    const auto& shell = data.As<MortarProjectileData>();
    // A routine left from the last use, such as the delayed return, would otherwise act on the new
    // shot.
    StopAllRoutines();
    hasEnded = false;
    target = shell.target;
    GetTransform()->SetPosition(shell.startPosition);

    hitbox->Init(shell.damage.damage, shell.damageRadius, 0, shell.sourceClass, shell.damageSource, shell.source);
    hitbox->SetIsCritical(shell.damage.isCrit);
    hitbox->SetAutoFire(false);
    hitbox->SetEnabled(false);
    // Reuse would otherwise add a second subscription.
    hitbox->OnHit.Unsubscribe(this);
    if (isOnHitCallEnd) hitbox->OnHit.Subscribe(this, &MortarProjectile::OnEnd);
    ShowVfx(true);
}

void MortarProjectile::Action() {
    if (trailParticle) trailParticle->SetActive(true);
    // Without a target the shell strikes where it stands.
    StartRoutine(Fly(target ? target->Position() : GetTransform()->Position()));
}

Task<> MortarProjectile::Fly(Vec3 aimPoint) {
    const Vec3 start = GetTransform()->Position();
    const float duration = Distance(start, aimPoint) / speed;
    // A zero distance skips the loop, and with it the division by a zero duration.
    for (float elapsed = 0; elapsed < duration;) {
        elapsed += Time::Delta();
        const float t = elapsed / duration;
        // The sine adds height to the straight line: 2 units at t = 0.5, none at the start.
        GetTransform()->SetPosition(Lerp(start, aimPoint, t) + kUp * (std::sin(t * kPi) * kArcHeight));
        co_await FixedStep();
    }
    hitbox->SetEnabled(true);
    hitbox->ForceAttack();
    co_await NextFrame();
    OnEnd();
}

void MortarProjectile::OnEnd() {
    // Both a hit and the end of Fly can lead here; only the first call counts.
    if (std::exchange(hasEnded, true)) return;
    app::PlaySfx(EClipType::MortarExplode);
    target = {};
    PlayImpact();
    if (impactParticle) impactParticle->Play();
    ShowVfx(false);
    if (trailParticle) trailParticle->SetActive(false);
    StartRoutine(After(kReturnDelay, [this] { ReturnToPool(); }));
}

} // namespace battle
