/*
 * Throws along a fixed lane rather than at a chosen enemy. Each frame goes from cheap tests to
 * costly ones: readiness, any flier at all, a usable stretch of road, then a sweep of the lane.
 * The direction found on the way serves the road test, the sweep and the throw alike.
 */
#include "battle/turrets/weapons/lanes/BoomerangWeapon.h"

#include "app/sound/SoundManager.h"
#include "battle/damage/Hurtbox.h"
#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/BoomerangPathing.h"
#include "battle/turrets/towers/TurretStats.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

namespace battle {

namespace {

constexpr float kScanHeight = 0.5f;
constexpr float kScanLength = 100;
constexpr size_t kScannedHits = 8;
constexpr float kUprightSqrLength = 0.1f;

bool Flies(const Ref<Hurtbox>& hurtbox) {
    return hurtbox && SharesKind(hurtbox->targetType, TargetType::Air);
}

} // namespace

REGISTER_COMPONENT(BoomerangWeapon)

void BoomerangWeapon::Initialize(const StatList& stats, ProjectileType /*projectile*/) {
    ReadCombatStats(stats);
    critChance = StatValue(stats, StatTypes::CritChance);
}

void BoomerangWeapon::OnFrame() {
    if (!IsOnDuty() || !CanPerformAction()) return;
    // Most waves have no fliers, and need no sweep.
    if (std::ranges::none_of(Hurtbox::AllHurtBoxes(), Flies)) return;
    const Vec3 direction = GetFireDirection();
    const std::optional<int> tileCount = BoomerangPathing::TryGetOutboundTileCount(parentTurret->Position(), direction);
    if (!tileCount || !DetectAirEnemiesInPath(direction)) return;
    // Comes before the launch, so it has run even if the launch then fails.
    MarkFired();
    Fire(direction, *tileCount);
}

Vec3 BoomerangWeapon::GetFireDirection() const {
    const Vec3 flat = WithY(parentTurret->GetTransform()->Forward(), 0);
    // A tower facing almost straight up or down leaves too short a flat vector to trust, so a
    // fixed direction is used.
    return SqrLength(flat) < kUprightSqrLength ? kForward : Normalized(flat);
}

bool BoomerangWeapon::DetectAirEnemiesInPath(Vec3 direction) const {
    // The box takes half sizes: a size of 1 at height 0.5 covers heights 0 to 1, whatever the
    // height of the fire point.
    const Shape box = Shape::Box(WithY(FirePosition(), kScanHeight), detectionBoxSize / 2.0f, LookRotation(direction));
    const std::vector<RaycastHit> hits = Physics::SweepAll(box, direction, kScanLength, targetLayer);
    // Looks at no more than the first eight hits, and the minimum keeps the span inside a shorter
    // list. Colliders without a hurtbox are passed over by `Flies`.
    return std::ranges::any_of(std::span(hits).first(std::min(hits.size(), kScannedHits)),
                               [](const RaycastHit& hit) { return Flies(hit.collider->GetComponent<Hurtbox>()); });
}

void BoomerangWeapon::Fire(Vec3 direction, int tileCount) {
    attackPulse.Play(AtTier(headParts, upgradeLevel));
    BoomerangProjectileData throwing;
    throwing.startPosition = FirePosition();
    throwing.direction = direction;
    throwing.tileCount = tileCount;
    throwing.speed = projectileSpeed;
    // Plain damage goes along with the critical chance, as nothing is rolled here.
    throwing.damage = Damage();
    throwing.radius = hitRadius;
    throwing.critChance = critChance;
    throwing.sourceClassType = classType;
    // The pulse has played by now, but the attack feedback and the sound wait for a real launch.
    if (!Launch(projectileType, throwing)) return;
    Action();
    app::PlaySfx(EClipType::BoomerangFire);
}

} // namespace battle
