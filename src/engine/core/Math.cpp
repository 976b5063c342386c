/*
 * Implements the geometry, rounding, easing and rotation helpers. They keep no state; `SmoothDamp`
 * leaves its velocity with the caller. Integer conversions all end in `TruncateToInt`, and angle
 * wrapping relies on `Repeat`.
 */
#include "engine/core/Math.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

namespace {
// Solves the spring exactly for the step instead of adding up small moves, so two half steps land
// where one full step does, apart from rounding. The least smooth time avoids a division by zero.
template <class T>
T Damp(T from, T to, T& velocity, float smoothTime, float deltaTime) {
    const float omega = 2 / std::max(smoothTime, 1e-4f);
    const float decay = std::exp(-omega * deltaTime);
    const T offset = from - to;
    const T push = (velocity + offset * omega) * deltaTime;
    velocity = (velocity - push * omega) * decay;
    return to + (offset + push) * decay;
}
} // namespace

// The far edges are outside, so a point on the border of two adjoining rectangles belongs to just
// one.
bool Rect::Contains(Vec2 point) const {
    return point.x >= x && point.x < x + width && point.y >= y && point.y < y + height;
}

bool Rect::Overlaps(const Rect& other) const {
    return other.x + other.width > x && other.x < x + width && other.y + other.height > y && other.y < y + height;
}

Rect Rect::Intersection(const Rect& other) const {
    const Vec2 min = glm::max(Min(), other.Min());
    // Rectangles that do not meet give zero size, not a negative one: spans 0 to 10 and 20 to 30
    // give width 0 at 20.
    return FromCorners(min, glm::max(min, glm::min(Max(), other.Max())));
}

float Round(float value) {
    return std::nearbyint(value);
}

int TruncateToInt(double value) {
    if (std::isnan(value)) return 0;
    using Limits = std::numeric_limits<int>;
    // Clamped first, since casting a double outside the range of int is undefined.
    return int(std::clamp<double>(value, Limits::min(), Limits::max()));
}

int RoundToInt(double value) {
    return TruncateToInt(std::nearbyint(value));
}

int FloorToInt(double value) {
    return TruncateToInt(std::floor(value));
}

int CeilToInt(double value) {
    return TruncateToInt(std::ceil(value));
}

float InverseLerp(float from, float to, float value) {
    // Also works downwards: from 10 to 0, the value 2.5 gives 0.75.
    return from == to ? 0 : Clamp01((value - from) / (to - from));
}

float SmoothStep(float from, float to, float t) {
    t = Clamp01(t);
    return LerpUnclamped(from, to, t * t * (3 - 2 * t));
}

bool Approximately(float a, float b) {
    // The tolerance scales with the larger value, so nothing but 0 is close to 0.
    return std::abs(a - b) <= 1e-6f * std::max(std::abs(a), std::abs(b));
}

bool Approximately(Vec3 a, Vec3 b) {
    return SqrDistance(a, b) < kTinyLength * kTinyLength;
}

float Repeat(float value, float length) {
    // For a length of 360, -30 gives 330. A tiny negative value can round up to the length itself,
    // which the next line turns into 0.
    const float wrapped = value - std::floor(value / length) * length;
    return wrapped > 0 && wrapped < length ? wrapped : 0;
}

float PingPong(float value, float length) {
    // With length 3, the value 4 has turned back and gives 2.
    return length - std::abs(Repeat(value, length * 2) - length);
}

float DeltaAngle(float from, float to) {
    // From 350 to 10 gives 20, and from 10 to 350 gives 340, which becomes -20. A half turn stays
    // at 180.
    const float turn = Repeat(to - from, 360);
    return turn > 180 ? turn - 360 : turn;
}

float MoveTowards(float from, float to, float maxStep) {
    if (std::abs(to - from) <= maxStep) return to;
    return to > from ? from + maxStep : from - maxStep;
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float maxStep) {
    const float distance = Distance(from, to);
    if (distance == 0 || distance <= maxStep) return to;
    return from + (to - from) * (maxStep / distance);
}

float SmoothDamp(float from, float to, float& velocity, float smoothTime, float deltaTime) {
    return Damp(from, to, velocity, smoothTime, deltaTime);
}

Vec3 SmoothDamp(Vec3 from, Vec3 to, Vec3& velocity, float smoothTime, float deltaTime) {
    return Damp(from, to, velocity, smoothTime, deltaTime);
}

float Distance(Vec2 a, Vec2 b) {
    return glm::length(a - b);
}

Vec2 Normalized(Vec2 v) {
    return Normalized(Vec3(v, 0));
}

float Angle(Vec3 a, Vec3 b) {
    // Sine and cosine carry the same scale, so neither vector needs unit length. Near 0 and 180
    // degrees this is more exact than an arc cosine.
    return std::atan2(Length(glm::cross(a, b)), glm::dot(a, b)) * kRadToDeg;
}

Quat AngleAxis(float degrees, Vec3 axis) {
    const Vec3 unit = Normalized(axis);
    return unit == Vec3(0) ? kNoRotation : glm::angleAxis(degrees * kDegToRad, unit);
}

Quat Euler(Vec3 degrees) {
    const Vec3 radians = degrees * kDegToRad;
    // Most limbs swing about this one axis.
    if (radians.y == 0 && radians.z == 0) return glm::angleAxis(radians.x, kRight);
    const auto about = [](Vec3 axis, float angle) {
        return angle == 0 ? Quat(1, 0, 0, 0) : glm::angleAxis(angle, axis);
    };
    // The rightmost factor turns first.
    return about(kUp, radians.y) * about(kRight, radians.x) * about(kForward, radians.z);
}

Quat Euler(float x, float y, float z) {
    return Euler(Vec3(x, y, z));
}

// Reads the angles off the turned axes. Pitch stays within 90 degrees of level, so the angles may
// differ from those given to `Euler`: (100, 0, 0) comes back as about (80, 180, 180).
Vec3 EulerAngles(Quat rotation) {
    const glm::mat3 axes = glm::mat3_cast(rotation);
    const float level = std::hypot(axes[2].x, axes[2].z);
    Vec3 radians(std::atan2(-axes[2].y, level), std::atan2(axes[2].x, axes[2].z), std::atan2(axes[0].y, axes[1].y));
    // Looking straight up or down, yaw and roll are the same turn.
    if (level < 1e-4f) radians = {radians.x, std::atan2(-axes[0].z, axes[0].x), 0};
    const Vec3 degrees = radians * kRadToDeg;
    return {Repeat(degrees.x, 360), Repeat(degrees.y, 360), Repeat(degrees.z, 360)};
}

Quat LookRotation(Vec3 forward, Vec3 up) {
    const Vec3 z = Normalized(forward);
    if (z == Vec3(0)) return kNoRotation;
    Vec3 x = Normalized(glm::cross(up, z));
    // When `up` gives no sideways axis, as when looking straight along it, another one is chosen.
    if (x == Vec3(0)) x = std::abs(z.y) > 0.5f ? kRight : Normalized(glm::cross(kUp, z));
    return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

Quat Slerp(Quat from, Quat to, float t) {
    return glm::normalize(glm::slerp(from, to, Clamp01(t)));
}

float Angle(Quat a, Quat b) {
    const Quat turn = glm::conjugate(a) * b;
    // A quaternion and its negative are the same rotation; the absolute value picks the shorter
    // turn, at most 180 degrees.
    return 2 * std::atan2(Length({turn.x, turn.y, turn.z}), std::abs(turn.w)) * kRadToDeg;
}

Quat RotateTowards(Quat from, Quat to, float maxDegrees) {
    const float angle = Angle(from, to);
    // With 90 degrees to go and a limit of 30, this goes a third of the way.
    return angle <= maxDegrees ? to : Slerp(from, to, maxDegrees / angle);
}

} // namespace engine
