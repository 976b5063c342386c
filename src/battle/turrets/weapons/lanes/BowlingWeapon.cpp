/*
 * Watches the road around the tower and launches one ball at a time. On duty and ready to act,
 * OnFrame sweeps a box from the fire point along the configured directions and takes the first
 * hurtbox found. The length of a sweep comes from the count of connected road cells in that
 * direction. MarkFired comes before the launch, and the door flaps after it.
 */
#include "battle/turrets/weapons/lanes/BowlingWeapon.h"

#include "app/sound/SoundManager.h"
#include "battle/damage/Hurtbox.h"
#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/turrets/towers/TurretStats.h"
#include "battle/turrets/weapons/WeaponRules.h"
#include "engine/physics/Physics.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
/// Just under the top of a road's collider.
constexpr float kRoadProbeHeight = 0.05f;
constexpr float kRoadStep = 1.1f;
constexpr float kLookOutHalfSize = 0.25f;
} // namespace

REGISTER_COMPONENT(BowlingWeapon)

void BowlingWeapon::Initialize(const StatList& stats, ProjectileType /*projectile*/) {
    ReadCombatStats(stats);
    stunDuration = StatValue(stats, StatTypes::Stun);
}

void BowlingWeapon::Action() {
    HandleActionFeedback();
    bodyPulse.Play(AtTier(bodies, upgradeLevel));
}

void BowlingWeapon::OnFrame() {
    if (!IsOnDuty() || !CanPerformAction()) return;
    const Ref<Hurtbox> target = DetectTargetsForFirePoints();
    if (!target) return;
    MarkFired();
    ShootFromFirePoints(*target);
}

Ref<Hurtbox> BowlingWeapon::DetectTargetsForFirePoints() const {
    // The box stays at the fire point's own height; the road count starts from the same spot, but
    // lowered to kRoadProbeHeight.
    const Shape box = Shape::Box(firePoint->Position(), Vec3(kLookOutHalfSize), firePoint->Rotation());
    for (const Vec3& direction : firePointDirections) {
        const int cells = DetectConnectedRoads(WithY(box.center, kRoadProbeHeight), direction, kRoadStep);
        // A direction without road is not swept at all. Otherwise the cell count becomes the sweep
        // length, so three cells give 3.
        if (cells == 0) continue;
        if (const Ref<Hurtbox> seen = SweepForTarget(box, direction, static_cast<float>(cells))) return seen;
    }
    return {};
}

int BowlingWeapon::DetectConnectedRoads(Vec3 origin, Vec3 direction, float stepLength) const {
    return CountRoadCells({origin, direction}, stepLength, roadLayer);
}

void BowlingWeapon::ShootFromFirePoints(const Hurtbox& target) {
    app::PlaySfx(EClipType::BowlingFire);
    BowlingProjectileData ball;
    ball.startPosition = firePoint->Position();
    ball.targetPosition = target.GetTransform()->Position();
    ball.damage = CalculateCrit().damage;
    // The ball's duration field carries the stun time read in Initialize.
    ball.duration = stunDuration;
    Launch(ProjectileType::Bowling, ball);
    FlapDoor();
}

void BowlingWeapon::FlapDoor() const {
    const Ref<Transform> door = AtTier(doorParents, upgradeLevel);
    if (!door) return;
    // A shot can come while the last flap still runs. Killing that tween and restoring full scale
    // makes the new one start from an open door; with two yoyo cycles it closes and opens again.
    TweenUtils::DOKill(door);
    door->SetLocalScale(Vec3(1));
    TweenUtils::DOScale(door, doorClosedScale, doorPulseDuration,
                        {.ease = doorPulseEase, .cycles = doorPulseLoops, .cycleMode = CycleMode::Yoyo});
}

} // namespace battle
