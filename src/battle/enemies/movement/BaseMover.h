#pragma once

#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"

namespace battle {

ENUM(MovingType, None = 0, Walk = 1, Slowed = 2, Stunned = 3, Knocked = 4)
ENUM(MoverType, None = 0, Grounded = 1, Flying = 2)

/// Carries an enemy or boss along a list of points. Slow, stun and knock-back share one state, so the later effect
/// replaces the earlier, and whichever timer ends first sets the unit walking again.
class BaseMover : public Component {
public:
    /// Places the mover on the start point, heading for the next. An empty list changes nothing.
    virtual void SetPaths(const std::vector<Vec3>& points, Vec3 pathOffset, int startIndex);
    /// Takes over another mover's way, from the point that it last passed.
    void OverrideData(const BaseMover& other);
    /// Advances by the caller's step: a fixed step or a frame.
    virtual void Move();
    virtual void SetRunningState(bool running) { isRunning = running; }
    virtual void StopMoving() { canMove = false; }
    virtual void StartMoving() { canMove = true; }
    virtual MoverType GetMoverType() const = 0;
    void ResetForSpawn();

    /// Both are ignored while the same effect lasts.
    void SlowDown(float percentDecrease, float duration);
    void Stun(float duration);
    /// Pushes `pushForce` units along the unit's own facing, away from `from`.
    void KnockBack(Vec3 from, float duration, float pushForce);
    /// Measured along the road, since a push off a bend may drop the unit on an earlier stretch. Endless before the
    /// first.
    float GroundGainedSinceKnockBack() const { return roadLeftAfterKnockBack - RoadLeft(); }

    /// With the running bonus and the effects.
    float Speed() const;
    void SetSpeed(float value) { speed = baseSpeed = value; }
    float BaseSpeed() const { return baseSpeed; }
    battle::MovingType MovingType() const { return movingType; }
    data::TargetType TargetType() const { return targetType; }
    void SetTargetType(data::TargetType value) { targetType = value; }
    Vec3 Offset() const { return offset; }
    void SetOffset(Vec3 value) { offset = value; }
    const std::vector<Vec3>& Paths() const { return paths; }
    /// The point that it is heading for.
    int IndexOfPath() const { return indexOfPath; }
    void IncreaseIndex() { ++indexOfPath; }
    bool CanMove() const { return canMove; }
    bool IsMoving() const { return isMoving; }
    void SetMovingState(bool moving) { isMoving = moving; }

    float GetMovingHeight() const;
    bool IsAbleToMove() const;
    int FindClosestPathSegmentIndex(Vec3 position) const;
    void LookDirection(Vec3 direction, float speedMultiplier);

private:
    static constexpr float kNeverKnockedBack = std::numeric_limits<float>::infinity();

    static constexpr float FinalArrivalTolerance = 0.05f;

    int LastIndex() const { return static_cast<int>(paths.size()) - 1; }
    Vec3 WaypointAt(int index) const;
    float RoadLeft() const;
    void FaceAlongPath(int start);
    void StartTimer(Task<> timer);
    Task<> EndSlowAfter(float seconds);
    Task<> EndStunAfter(float seconds);
    void AdvanceKnockBack();
    void FinishKnockBack();

    /// The flight height of a flying mover.
    float height = 0.74f;
    data::TargetType targetType = data::TargetType::Ground;
    float runningAdditionalSpeed = 1;
    FIELDS(height, targetType, runningAdditionalSpeed)

    std::vector<Vec3> paths;
    int indexOfPath = 0;
    Vec3 offset{0};
    float distanceOffset = 0;
    float speed = 0;
    float baseSpeed = 0;
    bool isMoving = false;
    bool canMove = true;
    bool isRunning = false;
    battle::MovingType movingType = battle::MovingType::None;
    float percentDecreaseSpeed = 0;
    std::vector<TaskHandle> timers;

    Vec3 knockbackDirection{0};
    float knockbackDistanceRemaining = 0;
    float knockbackSpeed = 0;
    float roadLeftAfterKnockBack = kNeverKnockedBack;
    battle::MovingType prevMovingType = battle::MovingType::None;
    bool prevCanMove = false;
    bool prevIsMoving = false;
};

class SimpleMover : public BaseMover {
public:
    MoverType GetMoverType() const override { return MoverType::Grounded; }
};

class FlyingMover : public BaseMover {
public:
    MoverType GetMoverType() const override { return MoverType::Flying; }
};

} // namespace battle
