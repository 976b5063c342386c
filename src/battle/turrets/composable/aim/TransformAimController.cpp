/*
 * Swings a weapon's part towards its target and reports when the aim is close enough. The turn and
 * the check both measure through `DirectionTo`, so flat aiming leaves out height in each.
 */
#include "battle/turrets/composable/aim/TransformAimController.h"

namespace battle {

namespace {
// A squared length, so about 0.03 units of distance.
constexpr float kNoDirectionSqr = 0.001f;
}

REGISTER_COMPONENT(TransformAimController)
REGISTER_COMPONENT(NoAimController)

std::optional<Vec3> TransformAimController::DirectionTo(const Transform& part, const IKillable& target) const {
    Vec3 offset = target.GetTransform()->Position() - part.Position();
    if (mode == AimRotationMode::FlatYaw) offset.y = 0;
    if (SqrLength(offset) < kNoDirectionSqr) return std::nullopt;
    return Normalized(offset);
}

void TransformAimController::Tick(const WeaponContext& context, const IKillable& target) {
    const Ref<Transform> part = GetRotationPart(context);
    const std::optional<Vec3> direction = part ? DirectionTo(*part, target) : std::nullopt;
    if (!direction) return;
    const Quat wanted = LookRotation(*direction) * AngleAxis(yawOffset, kUp);
    // At speed 5 a frame of 0.02 s covers a tenth of the remaining turn. The clamp keeps a long
    // frame from overshooting.
    part->SetRotation(instantRotation ? wanted
                                      : Slerp(part->Rotation(), wanted, Clamp01(rotationSpeed * Time::Delta())));
}

bool TransformAimController::IsReady(const WeaponContext& context, const IKillable& target) const {
    if (!requireAimLock) return true;
    const Ref<Transform> part = GetRotationPart(context);
    if (!part) return false;
    const std::optional<Vec3> direction = DirectionTo(*part, target);
    // A target too close to have a direction counts as aimed at, since `Tick` cannot turn for it
    // either and the weapon would otherwise hold its fire.
    return !direction || Angle(AngleAxis(yawOffset, kUp) * *direction, part->Forward()) <= readyAngle;
}

} // namespace battle
