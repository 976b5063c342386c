/*
 * Draws a line between two moving ends and lays it anew each frame. Init stores the ends and the
 * owner, Action shows the beam, and OnEnd hides it, tells the owner and returns it to the pool.
 */
#include "battle/turrets/shots/TeslaProjectile.h"

#include "engine/render/world/LineRenderer.h"

namespace battle {

namespace {
constexpr float kAimLift = 0.3f;
}

REGISTER_COMPONENT(TeslaProjectile)

void TeslaProjectile::Init(const BaseProjectileData& data) {
    const auto& beam = data.As<TeslaProjectileData>();
    // A laser does this every frame, mostly with the same target.
    if (target.GetTransform() != beam.Target) target = ShotTarget(beam.Target);
    targetTransform = beam.Target;
    startLocation = beam.StartPosition;
    parent = beam.Parent;
    range = beam.Range;
    laser->color = tint * beam.color;
    // Following pauses until Action, but the line stays enabled, so a live beam can be moved
    // without being switched off.
    isFire = false;
    hasEnded = false;
}

void TeslaProjectile::Action() {
    // Laid before it is enabled, so the line does not appear at its old place.
    if (!LayLine()) return OnEnd();
    isFire = true;
    laser->SetEnabled(true);
}

void TeslaProjectile::OnFrame() {
    if (!isFire) return;
    // LayLine must run first, because it writes the two points that the range is measured between.
    if (!LayLine() || Distance(laser->GetPosition(0), laser->GetPosition(1)) > range) OnEnd();
}

bool TeslaProjectile::LayLine() {
    if (!startLocation || !target.IsAvailable()) return false;
    const Vec3 nearEnd = startLocation->Position();
    const Vec3 farEnd = target.Position() + kUp * kAimLift;
    // What stays at the pool's parking place counts as out of view.
    GetTransform()->SetPosition(nearEnd);
    laser->SetPosition(0, nearEnd);
    laser->SetPosition(1, farEnd);
    if (impact) impact->SetPosition(nearEnd);
    if (tip) tip->SetPosition(farEnd);
    return true;
}

void TeslaProjectile::OnEnd() {
    if (std::exchange(hasEnded, true)) return;
    laser->SetEnabled(false);
    isFire = false;
    target = {};
    startLocation = {};
    // The fields are cleared and hasEnded is set before the owner is called, so a nested OnEnd
    // returns at once.
    const Ref<ITeslaBeamOwner> owner = std::exchange(parent, {});
    const Ref<Transform> oldTarget = std::exchange(targetTransform, {});
    if (owner) owner->OnBeamEnded(oldTarget);
    ReturnToPool();
}

} // namespace battle
