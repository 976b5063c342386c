/*
 * Tweens an axe out and back while fixed steps spin it. Init sets it up once, and each SetTarget
 * then starts a throw that ends in ComeToRest.
 */
#include "battle/turrets/shots/rolling/AxeProjectile.h"

#include "battle/damage/Hitbox.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kHitInterval = 0.5f;
}

REGISTER_COMPONENT(AxeProjectile)

void AxeProjectile::Init(const BaseProjectileData& data) {
    const auto& shot = data.As<AxeProjectileData>();
    // The target is not read from the record here; SetTarget supplies it.
    startPoint = shot.startPoint;
    durationTime = shot.time;
    if (startPoint) GetTransform()->SetPosition(startPoint->Position());
    hitbox->Init(shot.damage, shot.range, kHitInterval);
    hitbox->OnHit.Unsubscribe(this);
    // The first hit calls OnEnd, which only turns the hitbox off until the next throw.
    hitbox->OnHit.Subscribe(this, &AxeProjectile::OnEnd);
    hitbox->SetEnabled(false);
}

void AxeProjectile::SetTarget(Ref<Transform> value) {
    target = value;
    Action();
}

void AxeProjectile::Action() {
    if (!target || !startPoint) return;
    isFired = true;
    hitbox->SetEnabled(true);
    const Vec3 home = startPoint->Position();
    flight.Stop();
    // Each leg takes half the time, so 1 second means 0.5 out and 0.5 back. The far point keeps
    // the height of home, which makes the flight level.
    flight = Sequence::Create(this)
                 .Chain(TweenUtils::DOMove(GetTransform(), WithY(target->Position(), home.y), durationTime / 2))
                 .Chain(TweenUtils::DOMove(GetTransform(), home, durationTime / 2))
                 .OnComplete([this] { ComeToRest(); });
}

void AxeProjectile::ComeToRest() {
    isFired = false;
    hitbox->SetEnabled(false);
    if (!startPoint) return;
    // The thrower may have moved or turned since home was read, so the axe snaps to its present
    // pose.
    GetTransform()->SetPosition(startPoint->Position());
    GetTransform()->SetRotation(startPoint->Rotation());
}

void AxeProjectile::OnEnd() {
    hitbox->SetEnabled(false);
}

void AxeProjectile::OnFixedStep() {
    if (isFired) GetTransform()->Rotate(rotationSpeed * Time::kFixedStep);
}

} // namespace battle
