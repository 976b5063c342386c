/*
 * Moves points between the world and the viewer's axes, and builds the matrices for drawing
 * without perspective. The dot products are only right while the three axes are perpendicular and
 * of unit length.
 */
#include "engine/render/View.h"

namespace engine {
namespace {

constexpr float kLowestSun = 0.3f;

} // namespace

void View::SetRotation(const Quat& rotation) {
    right = rotation * kRight;
    up = rotation * kUp;
    forward = rotation * kForward;
}

Vec3 View::ToViewSpace(const Vec3& point) const {
    const Vec3 offset = point - position;
    return {glm::dot(offset, right), glm::dot(offset, up), glm::dot(offset, forward)};
}

Vec3 View::ToWorld(const Vec3& viewPoint) const {
    return position + right * viewPoint.x + up * viewPoint.y + forward * viewPoint.z;
}

Mat4 View::ViewProjection() const {
    // With rows 0.5 to 1 and a half height of 4, the middle lies 2 up and the half size is 2, so
    // heights 0 to 4 fill the picture.
    const Vec3 middle = ToWorld({MiddleOfRows(), (nearClip + farClip) / 2});
    const Vec2 half = HalfSizeOfRows();
    // Maps the middle to 0 and the edges to -1 and 1. GLM stores columns, hence the transpose.
    const auto row = [&](const Vec3& axis, float reach) { return Vec4(axis, -glm::dot(axis, middle)) / reach; };
    return glm::transpose(
        Mat4(row(right, half.x), row(up, half.y), row(forward, (farClip - nearClip) / 2), Vec4(0, 0, 0, 1)));
}

Mat4 View::Facing(const Vec3& point, Vec2 scale) const {
    return {Vec4(right * scale.x, 0), Vec4(up * scale.y, 0), Vec4(forward, 0), Vec4(point, 1)};
}

bool View::Sees(const Vec3& center, float radius) const {
    const Vec3 point = ToViewSpace(center);
    const Vec2 away = glm::abs(Vec2(point) - MiddleOfRows()) - HalfSizeOfRows();
    return away.x <= radius && away.y <= radius && point.z >= nearClip - radius && point.z <= farClip + radius;
}

Vec3 View::ToLight() const {
    // Light travelling level along (1, 0, 0) gives (-1, 0.3, 0) before normalizing.
    if (lightDirection) return glm::normalize(WithY(-*lightDirection, std::max(-lightDirection->y, kLowestSun)));
    const Vec3 behind = glm::cross(kUp, right);
    return glm::normalize(kUp * 0.78f - right * 0.55f + behind * 0.32f);
}

} // namespace engine
