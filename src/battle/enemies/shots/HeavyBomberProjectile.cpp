/*
 * Flies a bomb in an arc to a target that may move, and strikes the area where the flight ends.
 * Init fixes the flight time, Fly raises the progress from 0 towards 1, and OnEnd swaps the bomb
 * for its impact effect, strikes and returns the object to the pool after the afterglow.
 */
#include "battle/enemies/shots/HeavyBomberProjectile.h"

#include "battle/damage/Hitbox.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

namespace {
constexpr float kShortestFlight = 0.1f;
constexpr float kAfterglowSeconds = 1;
} // namespace

REGISTER_COMPONENT(HeavyBomberProjectile)

void HeavyBomberProjectile::Init(const BaseProjectileData& data) {
    const auto& shot = data.As<HeavyBomberProjectileData>();
    startPosition = shot.startPosition;
    Load(startPosition, shot.target);
    // A speed or range of zero or less leaves the present value in place.
    if (shot.speed > 0) speed = shot.speed;
    if (shot.damageRange > 0) damageRadius = shot.damageRange;

    hitbox->Init(shot.damage, damageRadius, 0, shot.sourceClass, shot.damageSource, shot.source);
    hitbox->SetAutoFire(false);
    // Off during the flight. Blast enables it just for the strike.
    hitbox->SetEnabled(false);
    ShowVfx(false);
    view->SetActive(true);

    progress = 0;
    const float distance = shot.target ? Distance(startPosition, shot.target->Position()) : 0;
    // 12 units at speed 6 take 2 seconds. The minimum keeps Fly from dividing by zero when the
    // distance is zero or there is no target.
    timeToHit = std::max(distance / speed, kShortestFlight);
}

void HeavyBomberProjectile::Fly() {
    if (!target.IsAvailable()) return OnEnd();

    progress += Time::kFixedStep / timeToHit;
    const Vec3 goal = target.Position();
    // The goal is read anew each step, so the arc bends after a moving target. The sine adds
    // nothing at either end and the full arcHeight halfway: with height 2, progress 0.25 adds
    // 1.41.
    const Vec3 position = Lerp(startPosition, goal, progress) + kUp * (std::sin(progress * kPi) * arcHeight);
    GetTransform()->SetPosition(position);
    Face(goal - position);
    if (progress >= 1 || Distance(position, goal) < reachDistance) OnEnd();
}

void HeavyBomberProjectile::OnEnd() {
    // Without a loaded shot there is nothing to land, so no strike or second return is started.
    if (!IsLoaded()) return;
    Land();
    view->SetActive(false);
    GetTransform()->SetRotation(kNoRotation);
    ShowVfx(true);
    impactParticle->SetActive(true);
    impactParticle->Play();
    Blast();
    StartRoutine(After(kAfterglowSeconds, [this] { ReturnToPool(); }));
}

void HeavyBomberProjectile::Blast() {
    hitbox->SetEnabled(true);
    hitbox->SetDamageEnabled(true);
    hitbox->SetIsAreaAttacker(true);
    hitbox->ForceTileAreaAttack(GetTransform()->Position());
    hitbox->SetEnabled(false);
}

} // namespace battle
