/*
 * Moves a shot in a straight level line while a separate routine checks for road beneath it. Load
 * sets the course and starts that routine, Action lets the shot move, and OnEnd stops both and
 * returns it to the pool.
 */
#include "battle/turrets/shots/rolling/RollingShot.h"

#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

namespace {
constexpr float kFirstCheckDelay = 0.05f;
constexpr float kCheckInterval = 0.1f;
} // namespace

REGISTER_COMPONENT(RollingShot)

void RollingShot::Load(const RollingProjectileData& shot) {
    GetTransform()->SetPosition(shot.startPosition);
    stunDuration = shot.duration;
    // The aim is rounded to whole coordinates: from (3,0,0), a target at (3.4,0,5.6) becomes
    // (3,0,6), and the shot runs along (0,0,1).
    const Vec3 tile(Round(shot.targetPosition.x), Round(shot.targetPosition.y), Round(shot.targetPosition.z));
    moveDirection = Normalized(WithY(Normalized(tile - shot.startPosition), 0));
    Face(moveDirection);
    isActive = true;

    if (trailParticleTemplate && !trailInstance) {
        trailInstance = trailParticleTemplate.Instantiate<ParticleSystem>(Owner());
        trailInstance->Play();
    }
    // A check left from an earlier flight could end this one.
    groundCheck.Cancel();
    groundCheck = StartRoutine(CheckHitGround());
}

void RollingShot::OnFixedStep() {
    if (!isActive || !isFired) return;
    GetTransform()->SetPosition(GetTransform()->Position() + moveDirection * (speed * Time::kFixedStep));
    Sweep();
}

Task<> RollingShot::CheckHitGround() {
    co_await Seconds(kFirstCheckDelay);
    // The first test comes 0.15 seconds after Load, and later ones every 0.1.
    do {
        co_await Seconds(kCheckInterval);
    } while (IsOnRoad());
    OnEnd();
}

bool RollingShot::IsOnRoad() const {
    // Without a path manager nothing counts as road, so the first check ends the shot.
    if (!PathManager::Instance()) return false;
    for (const Ref<Road>& road : PathManager::Instance()->AllRoads()) {
        if (!road) continue;
        for (const Ref<Transform>& point : road->RoadObjects()) {
            if (DistanceTo(point->Position()) <= MAX_DISTANCE) return true;
        }
    }
    return false;
}

void RollingShot::OnEnd() {
    LeaveTrail();
    PlayImpact();
    isFired = false;
    isActive = false;
    groundCheck.Cancel();
    ReturnToPool();
}

void RollingShot::LeaveTrail() {
    if (!trailInstance) return;
    trailInstance->Stop();
    // Detached, so particles already in the air can fade out while the shot goes back to the pool.
    trailInstance->Owner()->SetParent({});
    trailInstance->Owner()->DestroyAfter(trailInstance->TotalSeconds());
    trailInstance = {};
}

} // namespace battle
