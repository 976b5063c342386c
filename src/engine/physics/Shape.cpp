/*
 * Does the geometry behind the physics queries: closest points, overlaps, rays and sweeps between
 * spheres and oriented boxes. Cheap tests on bounding spheres come first and rule out distant
 * pairs. What remains goes to a closed formula for rays, to stepwise approach for sweeps against a
 * sphere, and to Bullet for box against box and for sweeps against a box. Directions must have
 * length 1 throughout, since distances are measured along them.
 */
#include "engine/physics/Shape.h"

#include <BulletCollision/CollisionDispatch/btCollisionWorld.h>
#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/CollisionShapes/btSphereShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

// Rays and spheres have exact formulas, which matters on a board whose cells touch; Bullet does the rest.
namespace engine {

namespace {
btVector3 ToBullet(Vec3 v) {
    return {v.x, v.y, v.z};
}

Vec3 FromBullet(const btVector3& v) {
    return {v.x(), v.y(), v.z()};
}

class BulletShape {
public:
    // Bullet's quaternion takes w last. It also takes the collision margin out of a box's core, so
    // a margin of 0 keeps the core at the full half extents.
    explicit BulletShape(const Shape& shape)
        : pose({shape.rotation.x, shape.rotation.y, shape.rotation.z, shape.rotation.w}, ToBullet(shape.center)),
          isBox(shape.isBox),
          box(ToBullet(shape.halfExtents)),
          sphere(shape.radius) {
        box.setMargin(0);
    }
    const btConvexShape* Get() const { return isBox ? static_cast<const btConvexShape*>(&box) : &sphere; }

    btTransform pose;

private:
    bool isBox;
    btBoxShape box;
    btSphereShape sphere;
};

// Finds where the ray passes closest to the centre and steps back by half the chord. With radius 1
// and the centre 5 straight ahead, the distance is 5 - 1 = 4. It is negative when the ray starts
// inside or beyond the sphere, which Raycast filters out.
std::optional<Shape::Contact> RaycastSphere(const Shape& sphere, const Ray& ray) {
    const Vec3 toCenter = sphere.center - ray.origin;
    const float along = glm::dot(toCenter, ray.direction);
    const float halfChordSquared = sphere.radius * sphere.radius - SqrLength(toCenter - ray.direction * along);
    if (halfChordSquared < 0) return std::nullopt;
    const float distance = along - std::sqrt(halfChordSquared);
    return Shape::Contact{distance, ray.PointAt(distance), Normalized(ray.PointAt(distance) - sphere.center)};
}

// Works in the box's own axes, where each pair of faces gives a stretch of the ray between them;
// the box is hit where all three stretches overlap. From x = -3 along +x with half extent 1, that
// stretch runs from 2 to 4.
std::optional<Shape::Contact> RaycastBox(const Shape& box, const Ray& ray) {
    const Vec3 origin = glm::conjugate(box.rotation) * (ray.origin - box.center);
    const Vec3 direction = glm::conjugate(box.rotation) * ray.direction;
    float enter = -INFINITY;
    float leave = INFINITY;
    Vec3 normal;
    for (int axis = 0; axis < 3; ++axis) {
        // A ray parallel to these faces never crosses them: it is between them all the way or
        // misses the box.
        if (std::abs(direction[axis]) < 1e-6f) {
            if (std::abs(origin[axis]) > box.halfExtents[axis]) return std::nullopt;
            continue;
        }
        const float nearFace = std::copysign(box.halfExtents[axis], -direction[axis]);
        const float toNearFace = (nearFace - origin[axis]) / direction[axis];
        // Must be narrowed before the check below skips the axis, or an exit through these faces
        // would be missed.
        leave = std::min(leave, (-nearFace - origin[axis]) / direction[axis]);
        if (toNearFace <= enter) continue;
        enter = toNearFace;
        normal = Vec3(0);
        normal[axis] = std::copysign(1.0f, -direction[axis]);
    }
    if (enter > leave) return std::nullopt;
    return Shape::Contact{enter, ray.PointAt(enter), box.rotation * normal};
}

/// The gap is convex along the way, so closing it at its present rate never passes the first touch.
std::optional<Shape::Contact> SweepAtSphere(const Shape& sphere, Shape moving, Vec3 direction, float maxDistance) {
    constexpr float kTouchingGap = 1e-4f;
    const Vec3 start = moving.center;
    for (float travelled = 0; travelled <= maxDistance;) {
        moving.center = start + direction * travelled;
        const Vec3 away = moving.ClosestPoint(sphere.center) - sphere.center;
        const Vec3 normal = Normalized(away);
        const float gap = Length(away) - sphere.radius;
        if (gap <= kTouchingGap) return Shape::Contact{travelled, sphere.center + normal * sphere.radius, normal};
        const float closingRate = -glm::dot(direction, normal);
        // By the same convexity, a gap that is not shrinking now will not shrink later.
        if (closingRate <= 0) break;
        // The smallest possible step still moves on, so the loop ends even when rounding swallows
        // the advance.
        travelled = std::max(travelled + gap / closingRate, std::nextafter(travelled, INFINITY));
    }
    return std::nullopt;
}
} // namespace

Shape Shape::Sphere(Vec3 center, float radius) {
    return {.center = center, .radius = radius};
}

Shape Shape::Box(Vec3 center, Vec3 halfExtents, Quat rotation) {
    // Mirrored scales give negative extents, hence the absolute values. Half extents (1, 2, 2)
    // give a bounding radius of 3.
    return {true, center, Length(halfExtents), glm::abs(halfExtents), rotation};
}

Vec3 Shape::ClosestPoint(Vec3 point) const {
    if (!isBox) return MoveTowards(center, point, radius);
    const Vec3 local = glm::conjugate(rotation) * (point - center);
    const Vec3 clamped = glm::clamp(local, -halfExtents, halfExtents);
    // An inside point is returned untouched, as rotating it there and back could shift it by a
    // rounding error.
    return clamped == local ? point : center + rotation * clamped;
}

bool Shape::Overlaps(const Shape& other) const {
    if (!IsNear(other, other.center)) return false;
    // For two spheres the bounding test above was already exact. A sphere against a box is turned
    // round below, so that the box is always the one asked for its closest point.
    if (!other.isBox) return !isBox || Distance(ClosestPoint(other.center), other.center) <= other.radius;
    if (!isBox) return other.Overlaps(*this);

    const BulletShape a(*this);
    const BulletShape b(other);
    btGjkEpaSolver2::sResults results;
    // Distance returns true when it finds the two apart.
    return !btGjkEpaSolver2::Distance(a.Get(), a.pose, b.Get(), b.pose, {1, 0, 0}, results);
}

std::optional<Shape::Contact> Shape::Raycast(const Ray& ray, float maxDistance) const {
    const auto contact = isBox ? RaycastBox(*this, ray) : RaycastSphere(*this, ray);
    return contact && contact->distance >= 0 && contact->distance <= maxDistance ? contact : std::nullopt;
}

std::optional<Shape::Contact> Shape::Sweep(const Shape& moving, Vec3 direction, float maxDistance) const {
    const float along = glm::dot(center - moving.center, direction);
    // Beyond this length the bounding spheres have parted again: with the centre 10 ahead and
    // radii 1 and 2, nothing can touch after 13. Zero or less means that the target lies behind.
    const float length = std::min(maxDistance, along + (radius + moving.radius));
    if (length <= 0 || !IsNearWayOf(moving, direction, maxDistance)) return std::nullopt;
    if (!isBox) return SweepAtSphere(*this, moving, direction, length);

    const BulletShape target(*this);
    const BulletShape swept(moving);
    btTransform end = swept.pose;
    end.getOrigin() += ToBullet(direction * length);
    btCollisionObject object;
    btCollisionWorld::ClosestConvexResultCallback result(swept.pose.getOrigin(), end.getOrigin());
    btCollisionWorld::objectQuerySingle(swept.Get(), swept.pose, end, &object, target.Get(), target.pose, result, 0);
    if (!result.hasHit()) return std::nullopt;
    // The fraction is of the shortened way, not of maxDistance.
    return Contact{result.m_closestHitFraction * length, FromBullet(result.m_hitPointWorld),
                   FromBullet(result.m_hitNormalWorld)};
}

} // namespace engine
