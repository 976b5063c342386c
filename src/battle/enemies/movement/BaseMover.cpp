/*
 * Walks a transform along waypoints, and bends that walk with slows, stuns and knock-backs.
 * SetPaths puts the mover at its start and aims it at the next point; each call of Move then
 * turns, steps and advances indexOfPath. The effects work through movingType and canMove, which
 * Speed and IsAbleToMove read. Slow and stun end by timers, a knock-back inside Move once its
 * distance is spent.
 */
#include "battle/enemies/movement/BaseMover.h"

namespace battle {

namespace {
constexpr float kWaypointTolerance = 0.1f;
constexpr float kTurnMultiplier = 20;
constexpr float kTiny = 0.0001f;

// Clamping the share to the range 0 to 1 measures to the nearer end when the point lies beyond the
// segment.
float SqrDistanceToSegment(Vec3 point, Vec3 start, Vec3 end) {
    const Vec3 step = end - start;
    const float sqrLength = SqrLength(step);
    const float share = sqrLength > 0 ? Clamp01(glm::dot(point - start, step) / sqrLength) : 0;
    return SqrDistance(point, start + step * share);
}
} // namespace

REGISTER_COMPONENT(BaseMover)
REGISTER_COMPONENT(SimpleMover)
REGISTER_COMPONENT(FlyingMover)

float BaseMover::Speed() const {
    if (movingType == MovingType::Stunned || movingType == MovingType::Knocked) return 0;
    const float full = isRunning ? speed + runningAdditionalSpeed : speed;
    // The slow also cuts the running bonus: speed 2 with 1 added and a 50 percent slow gives 1.5.
    return movingType == MovingType::Slowed ? full * (1 - percentDecreaseSpeed / 100) : full;
}

float BaseMover::GetMovingHeight() const {
    // A ground mover keeps the height it has: WaypointAt adds the offset that is taken off here.
    return GetMoverType() == MoverType::Flying ? height : GetTransform()->Position().y - offset.y;
}

bool BaseMover::IsAbleToMove() const {
    return canMove && movingType != MovingType::Stunned && indexOfPath >= 0 && indexOfPath <= LastIndex();
}

void BaseMover::ResetForSpawn() {
    // A timer left from an earlier life would otherwise end a slow or stun of the new one too
    // soon.
    for (const TaskHandle& timer : timers)
        timer.Cancel();
    timers.clear();
    isRunning = false;
    movingType = MovingType::Walk;
    isMoving = true;
    canMove = true;
    percentDecreaseSpeed = 0;
    knockbackDistanceRemaining = 0;
    knockbackSpeed = 0;
    roadLeftAfterKnockBack = kNeverKnockedBack;
}

void BaseMover::SetPaths(const std::vector<Vec3>& points, Vec3 pathOffset, int startIndex) {
    if (points.empty()) return;
    paths = points;
    offset = pathOffset;
    distanceOffset = Length(offset);
    isMoving = true;
    movingType = MovingType::Walk;

    const int start = std::clamp(startIndex, 0, LastIndex());
    // The index names the point ahead. With a start at the last point it lies past the end, and
    // IsAbleToMove then refuses.
    indexOfPath = start + 1;
    // Placed twice on purpose: a ground mover reads its height from its own position, so the
    // road's height must be in place before WaypointAt is asked. The second call brings a flying
    // one to its height.
    GetTransform()->SetPosition(paths[start] + offset);
    GetTransform()->SetPosition(WaypointAt(start));
    FaceAlongPath(start);
}

void BaseMover::OverrideData(const BaseMover& other) {
    // The point behind the other mover is its goal minus one, and SetPaths adds the one again:
    // goal 3 gives start 2 and goal 3.
    SetPaths(other.paths, other.offset, other.indexOfPath - 1);
    isMoving = true;
    targetType = other.targetType;
}

void BaseMover::FaceAlongPath(int start) {
    for (int next = start + 1; next <= LastIndex(); ++next) {
        const Vec3 heading = WithY(paths[next] - paths[start], 0);
        // A point at the same place, or straight above or below, gives no heading, so the next one
        // is tried.
        if (SqrLength(heading) < kTiny) continue;
        GetTransform()->SetRotation(LookRotation(heading));
        return;
    }
}

Vec3 BaseMover::WaypointAt(int index) const {
    return WithY(paths[index] + offset, GetMovingHeight() + offset.y);
}

void BaseMover::Move() {
    // Comes first because the end of a knock-back restores canMove, which lets the walk resume in
    // the same frame.
    if (movingType == MovingType::Knocked) AdvanceKnockBack();
    if (!IsAbleToMove()) return;

    const Vec3 position = GetTransform()->Position();
    const Vec3 way = WaypointAt(indexOfPath) - position;
    const bool isLast = indexOfPath == LastIndex();
    const float distance = Length(way);
    // Points on the way count as reached from further off, by the length of the offset; the last
    // one has its own tolerance.
    if (distance < (isLast ? FinalArrivalTolerance : distanceOffset + kWaypointTolerance)) {
        if (isLast) {
            isMoving = false;
            return;
        }
        // This frame still heads for the old point, as the way was worked out before; the next
        // frame takes the new one.
        ++indexOfPath;
    }
    const Vec3 direction = Normalized(way);
    // Turning reads the pose; done first, it spares working the pose out twice.
    LookDirection(direction, kTurnMultiplier);
    // A long frame must not carry a boss past its point, and back, for ever.
    GetTransform()->SetPosition(position + direction * std::min(Speed() * Time::Delta(), distance));
}

void BaseMover::LookDirection(Vec3 direction, float speedMultiplier) {
    // Turning scales with speed, so a stunned mover does not turn. At speed 2 a frame of 0.02
    // seconds covers 0.02 * 2 * 20 = 0.8 of the turn.
    const float share = Clamp01(Time::Delta() * Speed() * speedMultiplier);
    if (share == 0 || direction == Vec3(0)) return;
    const Quat facing = GetTransform()->LocalRotation();
    if (Approximately(facing * kForward, direction)) return;
    GetTransform()->SetRotation(Slerp(GetTransform()->Rotation(), LookRotation(direction), share));
}

void BaseMover::SlowDown(float percentDecrease, float duration) {
    // A slow during another is ignored: it neither adds to the first nor prolongs it.
    if (movingType == MovingType::Slowed) return;
    movingType = MovingType::Slowed;
    percentDecreaseSpeed = percentDecrease;
    StartTimer(EndSlowAfter(duration));
}

void BaseMover::Stun(float duration) {
    if (movingType == MovingType::Stunned) return;
    movingType = MovingType::Stunned;
    StopMoving();
    // Cut to whole milliseconds: 0.0257 seconds become 0.025.
    const int milliseconds = TruncateToInt(duration * 1000);
    StartTimer(EndStunAfter(static_cast<float>(milliseconds) / 1000));
}

void BaseMover::StartTimer(Task<> timer) {
    // Finished timers are dropped here, so the list does not grow with each effect.
    std::erase_if(timers, [](const TaskHandle& handle) { return !handle.IsRunning(); });
    timers.push_back(Start(std::move(timer)));
}

Task<> BaseMover::EndSlowAfter(float seconds) {
    co_await Seconds(seconds);
    percentDecreaseSpeed = 0;
    movingType = MovingType::Walk;
}

Task<> BaseMover::EndStunAfter(float seconds) {
    co_await Seconds(seconds);
    movingType = MovingType::Walk;
    StartMoving();
}

void BaseMover::KnockBack(Vec3 from, float duration, float pushForce) {
    // On the last leg, or past the end, a mover is not knocked back.
    if (duration <= 0 || indexOfPath >= LastIndex()) return;
    const Vec3 facing = WithY(GetTransform()->Forward(), 0);
    if (SqrLength(facing) < kTiny) return;

    const Vec3 toSource = from - GetTransform()->Position();
    // A source behind pushes the mover forward, along its facing. One in front, or at the mover's
    // own place, pushes it back.
    const bool isFromBehind = Length(toSource) >= kTiny && glm::dot(facing, toSource) < 0;
    knockbackDirection = Normalized(isFromBehind ? facing : -facing);
    // A second knock must not save the state again: it would store Knocked and a false canMove,
    // and the mover would stay stuck after FinishKnockBack.
    if (movingType != MovingType::Knocked) {
        prevMovingType = std::exchange(movingType, MovingType::Knocked);
        prevCanMove = std::exchange(canMove, false);
        prevIsMoving = std::exchange(isMoving, false);
    }
    roadLeftAfterKnockBack = RoadLeft() + pushForce;
    knockbackDistanceRemaining = pushForce;
    // pushForce is a distance: 3 units in 0.5 seconds make a speed of 6.
    knockbackSpeed = pushForce / std::max(duration, kTiny);
}

float BaseMover::RoadLeft() const {
    float left = 0;
    Vec3 from = GetTransform()->Position();
    for (int index = indexOfPath; index <= LastIndex(); ++index) {
        const Vec3 to = WaypointAt(index);
        left += Distance(from, to);
        from = to;
    }
    return left;
}

void BaseMover::AdvanceKnockBack() {
    if (knockbackDistanceRemaining > 0) {
        // The last step is cut to what is left, so the push covers the same distance at any frame
        // rate.
        const float step = std::min(knockbackSpeed * Time::Delta(), knockbackDistanceRemaining);
        GetTransform()->SetPosition(GetTransform()->Position() + knockbackDirection * step);
        knockbackDistanceRemaining -= step;
    }
    if (knockbackDistanceRemaining <= 0) FinishKnockBack();
}

void BaseMover::FinishKnockBack() {
    if (paths.size() >= 2) {
        // A push can carry the mover onto another segment, so the goal is found anew. Segment 2
        // joins points 2 and 3, which makes 3 the goal.
        indexOfPath = std::min(FindClosestPathSegmentIndex(GetTransform()->Position()) + 1, LastIndex());
        distanceOffset = Length(offset);
    }
    movingType = prevMovingType;
    canMove = prevCanMove;
    isMoving = prevIsMoving;
}

int BaseMover::FindClosestPathSegmentIndex(Vec3 position) const {
    int closest = 0;
    float closestSqrDistance = std::numeric_limits<float>::max();
    for (int i = 0; i < LastIndex(); ++i) {
        const float sqrDistance = SqrDistanceToSegment(position, paths[i] + offset, paths[i + 1] + offset);
        // On a tie the earlier segment stays. A path with fewer than two points gives 0.
        if (sqrDistance >= closestSqrDistance) continue;
        closestSqrDistance = sqrDistance;
        closest = i;
    }
    return closest;
}

} // namespace battle
