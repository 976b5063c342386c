/*
 * Finds targets around an attacker and damages them, either on its own clock or when told to. Each
 * collector clears the last result, filters hurtboxes, stores killables beside their distances and
 * sets the near target. An attack then copies that list, raises OnHit, restarts the clock and
 * deals damage, perhaps after a delay. The copy matters because event listeners can start new
 * queries on the same hitbox. Init must supply damage, reach and source before attacks mean
 * anything.
 */
#include "battle/damage/Hitbox.h"

#include "battle/damage/Hurtbox.h"
#include "battle/damage/TilePathDistance.h"
#include "battle/roads/PathManager.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

namespace battle {

namespace {
constexpr size_t kMaxColliders = 250;
constexpr float kArmedTime = 1;

/// One buffer serves all hitboxes: nothing runs between filling it and reading it.
RunState<std::array<Ref<Collider>, kMaxColliders>> hitBuffer;

// An index of 0 or less accepts every path, and so does a map with at most one path.
bool StandsOnPath(const Hurtbox& hurtbox, int pathIndex) {
    // The hall fills one cell and has one hurtbox, at the end of every path.
    if (pathIndex <= 0 || hurtbox.Killable()->IsMainHall()) return true;
    const Ref<PathManager> paths = PathManager::Instance();
    if (!paths || paths->PathCount() <= 1) return true;
    return paths->GetIndexOfPathWithPosition(hurtbox.GetTransform()->Position()) == pathIndex;
}
} // namespace

REGISTER_COMPONENT(Hitbox)

void Hitbox::Init(float damage, float reach, float secondsBetweenAttacks, ClassType sourceClass,
                  Ref<SceneObject> attacker) {
    Init(damage, reach, secondsBetweenAttacks, sourceClass, DamageSourceInfo::None, attacker);
}

void Hitbox::Init(float damage, float reach, float secondsBetweenAttacks, ClassType sourceClass,
                  const DamageSourceInfo& source, Ref<SceneObject> attacker) {
    damageAmount = damage;
    radius = reach;
    fireRate = secondsBetweenAttacks;
    sourceClassType = sourceClass;
    damageSource = source;
    sourceObject = attacker;
    nearTarget = nullptr;
    // The clock starts at 1, not 0: a fire rate of 3 waits about 2 seconds for its first attack,
    // and later ones wait the full 3.
    time = kArmedTime;
    isAtacking = true;
    damageEnabled = true;
}

void Hitbox::SetAutoFire(bool value) {
    autoFire = value;
    SetFixedStepping(value);
}

void Hitbox::OnFixedStep() {
    if (!isAtacking || !autoFire) return;
    // Checked before the clock advances, so an armed hitbox attacks on this very step.
    if (fireRate <= time) ForceAttack();
    time += Time::Delta();
}

void Hitbox::ForceAttack() {
    const Targets& targets = GetNearTargets();
    // The targets found here only decide whether to start the delay. The sphere is searched again
    // when it ends, so units that moved in or out are treated by their new position.
    if (dmgDelay > 0 && !targets.empty()) {
        StartRoutine(AttackAfterDelay(std::nullopt));
    } else {
        ExecuteAttack(targets);
    }
}

void Hitbox::ForceTileAttack(std::span<const Vec3> path, Vec3 origin, int pathIndex) {
    const Targets& targets = GetNearTargetsByTileDistance(path, origin, pathIndex);
    if (dmgDelay > 0 && !targets.empty()) {
        // Here the choice is fixed before the wait, because the routine receives neither the path
        // nor the origin. The list is copied, as the next query would clear the original.
        StartRoutine(AttackAfterDelay(std::vector<ActiveRef<IKillable>>(targets.begin(), targets.end())));
    } else {
        ExecuteAttack(targets);
    }
}

void Hitbox::ForceTileAreaAttack(Vec3 origin) {
    // This attack strikes at once, whatever dmgDelay is.
    ExecuteAttack(GetNearTargetsByTileRadius(origin));
}

// The caller has chosen the colliders, so no range or type filter applies, and every living
// killable is hit even without isAreaAttacker. OnHit follows the damage here, once per call.
void Hitbox::SendDamage(std::span<const Ref<Collider>> colliders) {
    for (const Ref<Collider>& collider : colliders) {
        if (collider) ApplyDamage(collider->GetComponent<IKillable>());
    }
    OnHit();
}

const Hitbox::Targets& Hitbox::GetNearTargets() {
    if (!BeginQuery()) return cachedKillables;
    const Vec3 origin = GetTransform()->Position();
    for (const Ref<Collider>& collider : Physics::Overlap(Shape::Sphere(origin, radius), hurtboxLayer, *hitBuffer)) {
        if (collider->Owner() == Owner()) continue;
        const Ref<Hurtbox> hurtbox = collider->GetComponent<Hurtbox>();
        // MayHit must come first: it rules out a missing killable, which the road check and
        // AddTarget use without testing.
        if (!hurtbox || !MayHit(*hurtbox) || !IsWithinRoadReach(*hurtbox)) continue;
        // Squared distances order the targets just as true ones would. They are compared only
        // within this query, never with the radius.
        AddTarget(hurtbox->Killable(), SqrDistance(origin, hurtbox->Killable()->GetTransform()->Position()));
    }
    // An area attacker damages the whole list, so order does not matter to it; its NearTarget is
    // then merely the first one found.
    if (!isAreaAttacker) SortTargets();
    return EndQuery();
}

const Hitbox::Targets& Hitbox::GetNearTargetsByTileRadius(Vec3 origin) {
    if (!BeginQuery()) return cachedKillables;
    Hurtbox::CollectInTileRange(origin, radius, cachedTileHurtboxes, hurtboxLayer);
    for (const Ref<Hurtbox>& hurtbox : cachedTileHurtboxes) {
        const float distance = TilePathDistance::ManhattanDistance(origin, hurtbox->GetTransform()->Position());
        // The collected hurtboxes are candidates; this distance check makes the final decision,
        // and a target exactly at the radius is included.
        if (distance <= radius && MayHit(*hurtbox)) AddTarget(hurtbox->Killable(), distance);
    }
    SortTargets();
    return EndQuery();
}

const Hitbox::Targets& Hitbox::GetNearTargetsByTileDistance(std::span<const Vec3> path, Vec3 origin, int pathIndex) {
    if (!BeginQuery()) return cachedKillables;
    Hurtbox::CollectInTileRange(origin, radius, cachedTileHurtboxes, hurtboxLayer);
    for (const Ref<Hurtbox>& hurtbox : cachedTileHurtboxes) {
        if (!MayHit(*hurtbox)) continue;
        // The hall is measured to the end of the path rather than to its own position. Other
        // targets are measured forward from the origin.
        const float distance =
            hurtbox->Killable()->IsMainHall()
                ? TilePathDistance::CalculateToPathEnd(path, origin)
                : TilePathDistance::CalculateForward(path, origin, hurtbox->GetTransform()->Position());
        // Infinity is tested separately so that even an unlimited radius cannot accept such a
        // target.
        if (std::isinf(distance) || distance > radius) continue;
        if (StandsOnPath(*hurtbox, pathIndex)) AddTarget(hurtbox->Killable(), distance);
    }
    SortTargets();
    return EndQuery();
}

// Clears the results even when disabled, so the callers' early return hands out an empty list and
// not the previous targets.
bool Hitbox::BeginQuery() {
    nearTarget = nullptr;
    cachedKillables.clear();
    cachedTileDistances.clear();
    return IsEnabled();
}

const Hitbox::Targets& Hitbox::EndQuery() {
    // Must follow sorting, because the front element becomes the near target.
    if (!cachedKillables.empty()) nearTarget = cachedKillables.front();
    return cachedKillables;
}

bool Hitbox::MayHit(const Hurtbox& hurtbox) const {
    if (hurtbox.DisableHurtBox() || !hurtbox.IsTargetable()) return false;
    if (!SharesKind(hurtbox.targetType, detectTargetType)) return false;
    const Ref<IKillable> unit = hurtbox.Killable();
    if (!unit || unit->IsDead() || !unit->GetTransform()) return false;
    // The attacker is excluded both as the hurtbox's owner and as the unit's object, since the two
    // may differ. Without a source object nobody is excluded here.
    return !sourceObject || (sourceObject != hurtbox.Owner() && sourceObject != unit->GetTransform()->Owner());
}

bool Hitbox::IsWithinRoadReach(const Hurtbox& hurtbox) const {
    if (!distanceBasedRoad || hurtbox.Killable()->IsMainHall()) return true;
    const Vec3 target = hurtbox.GetTransform()->Position();
    return PathManager::Instance()->CalculateDistanceBetweenPoints(GetTransform()->Position(), target) <= radius;
}

void Hitbox::AddTarget(Ref<IKillable> target, float distance) {
    // A unit with several hurtboxes is listed once, at its smallest distance: 4 followed by 2
    // leaves 2. An area attack therefore hits it only once.
    const auto listed = std::ranges::find(cachedKillables, target);
    if (listed != cachedKillables.end()) {
        float& known = cachedTileDistances[listed - cachedKillables.begin()];
        known = std::min(known, distance);
        return;
    }
    cachedKillables.push_back(target);
    cachedTileDistances.push_back(distance);
}

// A selection sort that swaps both lists together, since a target and its distance are linked only
// by index. Distances 5, 2, 3 become 2, 5, 3 and then 2, 3, 5. Writing i + 1 < size keeps an empty
// list from underflowing.
void Hitbox::SortTargets() {
    const auto distances = cachedTileDistances.begin();
    for (size_t i = 0; i + 1 < cachedKillables.size(); ++i) {
        const size_t nearest = std::min_element(distances + i, cachedTileDistances.end()) - distances;
        std::swap(cachedTileDistances[i], cachedTileDistances[nearest]);
        std::swap(cachedKillables[i], cachedKillables[nearest]);
    }
}

void Hitbox::AnnounceAttack() {
    OnHit();
    time = 0;
}

void Hitbox::ExecuteAttack(const Targets& targets) {
    if (targets.empty()) {
        // Finding nobody also restarts the clock, so an automatic hitbox looks again only after
        // another fireRate seconds.
        time = 0;
        return;
    }
    // Copied before OnHit is raised, because targets usually refers to cachedKillables, which a
    // listener's query would clear.
    struck = targets;
    AnnounceAttack();
    PerformDamage();
}

Task<> Hitbox::AttackAfterDelay(std::optional<std::vector<ActiveRef<IKillable>>> targets) {
    // The attack is announced before the wait, so dmgDelay postpones the damage but does not
    // lengthen the interval between attacks.
    AnnounceAttack();
    if (!damageEnabled) co_return;
    co_await Seconds(dmgDelay);
    // A reference that no longer yields a target is passed over by ApplyDamage, so the next one in
    // the list can take the hit.
    if (targets) {
        struck.clear();
        for (const ActiveRef<IKillable>& target : *targets)
            struck.push_back(target.Lock());
    } else {
        struck = GetNearTargets();
    }
    PerformDamage();
}

void Hitbox::PerformDamage() {
    // Checked again here, as damage may have been switched off during the delay.
    if (!damageEnabled) return;
    if (impact) impact->Play();
    // By index: a death may make this very hitbox attack again.
    for (size_t i = 0; i < struck.size(); ++i) {
        // A single-target attack ends at the first living target. If the nearest has died
        // meanwhile, the hit goes to the next one.
        if (ApplyDamage(struck[i]) && !isAreaAttacker) return;
    }
}

// True means that a living target was given the hit, not that it lost health.
bool Hitbox::ApplyDamage(Ref<IKillable> target) const {
    if (!target || target->IsDead()) return false;
    target->TakeDamage({damageAmount, sourceClassType, isCrit, target->GetTransform()->Position(), damageSource});
    return true;
}

} // namespace battle
