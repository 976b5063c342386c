/*
 * Flies a blade along a level line to an end point and back, damaging what comes within its
 * radius. Init computes the line and clears the state of the last flight, and Action releases it.
 * Each fixed step then sweeps for victims, moves and spins, in that order, so hits are tested
 * where the blade stands before it moves.
 */
#include "battle/turrets/shots/rolling/BoomerangProjectile.h"

#include "battle/turrets/composable/targets/HurtboxTargetScanner.h"
#include "engine/particles/ParticleSystem.h"

#include <algorithm>

namespace battle {

namespace {
constexpr float kNoDirectionSqr = 0.1f;
constexpr float kNoAxisSqr = 0.001f;
constexpr float kArrivedSqr = 1e-4f;
constexpr float kOvershoot = 0.5f;
constexpr float kSpeedFactor = 5;
constexpr float kDefaultSpeed = 2;
constexpr float kDefaultRadius = 0.5f;
} // namespace

REGISTER_COMPONENT(BoomerangProjectile)

void BoomerangProjectile::Init(const BaseProjectileData& data) {
    const auto& shot = data.As<BoomerangProjectileData>();
    const Vec3 direction = WithY(shot.direction, 0);
    // A level direction shorter than about 0.32, whose square is below 0.1, is too short to trust,
    // so the blade's own forward is used.
    moveDirection = Normalized(SqrLength(direction) < kNoDirectionSqr ? GetTransform()->Forward() : direction);
    startPosition = shot.startPosition;
    // Three tiles give a reach of 3.5 units; zero or fewer count as one tile and give 1.5.
    endPosition = startPosition + moveDirection * (static_cast<float>(std::max(shot.tileCount, 1)) + kOvershoot);
    // A given speed of 2 becomes 10 units a second, while an unset one becomes 2, since the
    // default is not multiplied.
    speed = shot.speed > 0 ? shot.speed * kSpeedFactor : kDefaultSpeed;
    radius = shot.radius > 0 ? shot.radius : kDefaultRadius;
    damage = shot.damage;
    critChance = shot.critChance;
    sourceClassType = shot.sourceClassType;
    damageSource = shot.damageSource;
    targetType = shot.targetType != TargetType::None ? shot.targetType : defaultTargetType;

    GetTransform()->SetPosition(startPosition);
    Face(moveDirection);
    isReturning = false;
    isActive = true;
    isFired = false;
    hitTargets.clear();
    lastHitVfxTime = 0;
}

void BoomerangProjectile::OnFixedStep() {
    if (!isActive || !isFired) return;
    // Close enough to home ends the flight before another sweep can hit anything.
    if (isReturning && Distance(GetTransform()->Position(), startPosition) <= ReturnStopDistance) return OnEnd();
    Sweep();
    Move();
    // Move may have ended the flight, and then the object is already on its way to the pool or
    // destroyed.
    if (isActive) Spin();
}

void BoomerangProjectile::Sweep() {
    const size_t hitBefore = hitTargets.size();
    HurtboxTargetScanner::CollectAround(GetTransform()->Position(), targetLayer, targetType, inReach, 0, radius);
    for (const Ref<Hurtbox>& hurtbox : inReach) {
        // An earlier hit may have taken it off the field.
        const ActiveRef<Hurtbox> victim(hurtbox);
        if (!victim || hurtbox->Killable()->IsDead() || std::ranges::count(hitTargets, victim) > 0) continue;
        hitTargets.push_back(victim);
        // Rolled inside the loop, so one sweep can be critical for one victim and not for the
        // next.
        const CalculateDamage::Roll roll = CalculateDamage::ApplyCritical(damage, critChance);
        const Vec3 point = hurtbox->GetTransform()->Position();
        hurtbox->Killable()->TakeDamage({roll.damage, sourceClassType, roll.isCrit, point, damageSource});
    }
    // However many were hit, a sweep plays the effect once, and not within 0.1 seconds of the
    // last.
    if (hitTargets.size() == hitBefore || !hitVfx || Time::Now() - lastHitVfxTime < HitVfxCooldown) return;
    lastHitVfxTime = Time::Now();
    hitVfx->Play();
}

void BoomerangProjectile::Move() {
    const Vec3 goal = isReturning ? startPosition : endPosition;
    const Vec3 position = MoveTowards(GetTransform()->Position(), goal, speed * Time::kFixedStep);
    GetTransform()->SetPosition(position);
    if (SqrDistance(position, goal) > kArrivedSqr) return;
    if (isReturning) return OnEnd();
    isReturning = true;
    // Emptied at the turn, so those hit on the way out can be hit again on the way back.
    hitTargets.clear();
    Face(-moveDirection);
}

void BoomerangProjectile::Spin() {
    if (SqrLength(spinAxis) < kNoAxisSqr) return;
    const float degrees = (isReturning ? -spinSpeed : spinSpeed) * Time::kFixedStep;
    // Each turn adds to the present rotation, and the way back spins in the opposite sense.
    GetTransform()->SetLocalRotation(GetTransform()->LocalRotation() * AngleAxis(degrees, Normalized(spinAxis)));
}

void BoomerangProjectile::OnEnd() {
    isActive = false;
    isFired = false;
    isReturning = false;
    // A blade that did not come from a pool has nowhere to return to, so its object is destroyed.
    if (IsPooled()) return ReturnToPool();
    Owner()->Destroy();
}

} // namespace battle
