/*
 * Runs each launch as one tween sequence in the parent's local space, so the rocket keeps up with
 * a moving tower. Launch records the resting pose, Fly follows the curve, and Burst or OnDisabled
 * restores the pose through Rest.
 */
#include "battle/turrets/shots/FireWorkProjectile.h"

#include "app/sound/SoundManager.h"
#include "engine/particles/ParticleSystem.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kLastTurn = 0.99f;
constexpr float kNoTangentSqr = 0.01f;
} // namespace

REGISTER_COMPONENT(FireWorkProjectile)

void FireWorkProjectile::OnFirstFrame() {
    if (Vfx()) explosionParticle = Vfx()->GetComponent<ParticleSystem>();
}

// A tier that is hidden in mid-flight must not keep its rocket in the air.
void FireWorkProjectile::OnDisabled() {
    if (!moveTween.IsAlive()) return;
    // Stopping skips the remaining steps, so pose and scale are put back by hand.
    moveTween.Stop();
    Rest();
    GetTransform()->SetLocalScale(Vec3(1));
}

void FireWorkProjectile::Launch(float curveDirection) {
    // A second launch in mid-flight would record a point in the air as the resting place.
    if (!target || moveTween.IsAlive()) return;
    const Ref<Transform> rocket = GetTransform();
    startPosition = rocket->LocalPosition();
    startRotation = rocket->LocalRotation();
    const Vec3 end =
        rocket->Parent() ? rocket->Parent()->InverseTransformPoint(target->Position()) : target->Position();
    // The curve's control point. From (0,0,0) to (0,4,0) with modifier 2 and direction 1 it is
    // (2,4,0).
    const Vec3 bend = (startPosition + end) / 2.0f + Vec3(curveModifier * curveDirection, curveModifier, 0);
    // Only the climb counts: 4 units up at speed 1 take 4 seconds, however far sideways.
    const float seconds = std::abs(end.y - startPosition.y) / speed;

    const auto fly = [this, bend, end](float t) { Fly(bend, end, t); };
    moveTween = Sequence::Create(this)
                    .Chain(Tweens::Value(this, 0.0f, 1.0f, seconds, fly, {.ease = Ease::InOutSine}))
                    .ChainCallback([this] { Burst(); })
                    .Chain(TweenUtils::DOScale(rocket, 0.0f, scaleOutDuration, {.ease = scaleOutEase}))
                    .Chain(TweenUtils::DOScale(rocket, 1.0f, scaleInDuration, {.ease = scaleInEase}));
    app::PlaySfx(EClipType::FireWorksFire);
}

// A quadratic Bézier made of nested lerps. With the points above, t = 0.5 gives (1,2,0) and
// (1,4,0), so the rocket is at (1,3,0).
void FireWorkProjectile::Fly(Vec3 bend, Vec3 end, float t) {
    const Vec3 first = LerpUnclamped(startPosition, bend, t);
    const Vec3 second = LerpUnclamped(bend, end, t);
    GetTransform()->SetLocalPosition(LerpUnclamped(first, second, t));
    const Vec3 tangent = (second - first) * 2.0f;
    if (t < kLastTurn && SqrLength(tangent) > kNoTangentSqr)
        GetTransform()->SetLocalRotation(LookRotation(tangent, kForward));
}

void FireWorkProjectile::Burst() {
    // The impact comes before Rest, which moves the rocket away from the point of the burst.
    PlayImpact();
    Rest();
    if (explosionParticle) explosionParticle->Play();
}

void FireWorkProjectile::Rest() {
    GetTransform()->SetLocalPosition(startPosition);
    GetTransform()->SetLocalRotation(startRotation);
}

} // namespace battle
