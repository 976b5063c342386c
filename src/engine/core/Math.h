#pragma once

#include <cmath>
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

// Space is left-handed with y up: yaw 0 faces +z and yaw 90 faces +x. Angles are in degrees.
namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Vec2i = glm::ivec2;
using Quat = glm::quat;
using Mat4 = glm::mat4;

inline constexpr float kPi = 3.14159265358979f;
inline constexpr float kDegToRad = kPi / 180.0f;
inline constexpr float kRadToDeg = 180.0f / kPi;
inline constexpr float kTinyLength = 1e-5f;
inline const Vec3 kUp{0, 1, 0};
inline const Vec3 kDown{0, -1, 0};
inline const Vec3 kRight{1, 0, 0};
inline const Vec3 kForward{0, 0, 1};
inline const Quat kNoRotation{1, 0, 0, 0};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    static Rect FromCorners(Vec2 min, Vec2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }
    Vec2 Min() const { return {x, y}; }
    Vec2 Max() const { return {x + width, y + height}; }
    Vec2 Size() const { return {width, height}; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vec2 point) const;
    bool Overlaps(const Rect& other) const;
    Rect Intersection(const Rect& other) const;
    bool operator==(const Rect&) const = default;
};

struct Ray {
    Vec3 origin;
    Vec3 direction{0, 0, 1};

    Vec3 PointAt(float distance) const { return origin + direction * distance; }
};

/// Halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
float Round(float value);
/// The conversions to int saturate, and give 0 for a NaN.
int RoundToInt(double value);
int FloorToInt(double value);
int CeilToInt(double value);
int TruncateToInt(double value);

inline float Clamp01(float value) {
    return value < 0 ? 0 : (value > 1 ? 1 : value);
}
template <class T>
T LerpUnclamped(const T& from, const T& to, float t) {
    return from + (to - from) * t;
}
template <class T>
T Lerp(const T& from, const T& to, float t) {
    return LerpUnclamped(from, to, Clamp01(t));
}
float InverseLerp(float from, float to, float value);
float SmoothStep(float from, float to, float t);
bool Approximately(float a, float b);
bool Approximately(Vec3 a, Vec3 b);
/// Wraps into [0, length).
float Repeat(float value, float length);
float PingPong(float value, float length);
/// The shortest signed turn from one angle to another.
float DeltaAngle(float from, float to);
float MoveTowards(float from, float to, float maxStep);
Vec3 MoveTowards(Vec3 from, Vec3 to, float maxStep);
/// A critically damped spring; `velocity` carries its state between calls.
float SmoothDamp(float from, float to, float& velocity, float smoothTime, float deltaTime);
Vec3 SmoothDamp(Vec3 from, Vec3 to, Vec3& velocity, float smoothTime, float deltaTime);

inline float SqrLength(Vec3 v) {
    return v.x * v.x + v.y * v.y + v.z * v.z;
}
inline float SqrDistance(Vec3 a, Vec3 b) {
    return SqrLength(a - b);
}
inline float Length(Vec3 v) {
    return std::sqrt(SqrLength(v));
}
inline float Distance(Vec3 a, Vec3 b) {
    return Length(a - b);
}
float Distance(Vec2 a, Vec2 b);
/// Zero for a vector too short to have a direction.
inline Vec3 Normalized(Vec3 v) {
    const float length = Length(v);
    return length > kTinyLength ? v / length : Vec3(0);
}
Vec2 Normalized(Vec2 v);
inline Vec3 WithY(Vec3 v, float y) {
    return {v.x, y, v.z};
}
float Angle(Vec3 a, Vec3 b);

/// Turns about z, then x, then y.
Quat Euler(Vec3 degrees);
Quat Euler(float x, float y, float z);
/// Each angle in [0, 360).
Vec3 EulerAngles(Quat rotation);
Quat AngleAxis(float degrees, Vec3 axis);
Quat LookRotation(Vec3 forward, Vec3 up = kUp);
Quat Slerp(Quat from, Quat to, float t);
Quat RotateTowards(Quat from, Quat to, float maxDegrees);
float Angle(Quat a, Quat b);

} // namespace engine
