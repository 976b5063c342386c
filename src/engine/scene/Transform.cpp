/*
 * Keeps an object's local pose and works out its world pose only when it is read. The setters
 * store a value and call MarkStale, which tells the watchers and spreads to the children; the next
 * read through World() calls Refresh, which brings the parent up to date first and then combines
 * the two. MarkStale relies on this order: a fresh pose has a fresh parent, so below a stale one
 * there is nothing left to mark.
 */
#include "engine/scene/Transform.h"

#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(Transform)
REGISTER_ELEMENT(Object, Transform)
REGISTER_ELEMENT(Scene, Transform)

void Transform::PlaceAt(Vec3 localPosition) {
    if (position == localPosition) return;
    position = localPosition;
    MarkStale();
}

void Transform::SetLocalPosition(Vec3 value) {
    PlaceAt(value);
    // Runs even when the value equals the current position and PlaceAt changed nothing.
    OnLocalPositionSet();
}

void Transform::SetLocalRotation(Quat value) {
    if (rotation == value) return;
    rotation = value;
    MarkStale();
}

void Transform::SetLocalScale(Vec3 value) {
    if (scale == value) return;
    scale = value;
    MarkStale();
}

void Transform::SetPosition(Vec3 value) {
    SetLocalPosition(parent ? parent->InverseTransformPoint(value) : value);
}

void Transform::SetRotation(Quat value) {
    // For a unit quaternion the conjugate is the inverse, so this takes the parent's turn out of
    // the world rotation.
    SetLocalRotation(parent ? glm::conjugate(parent->Rotation()) * value : value);
}

void Transform::LookAt(Vec3 point, Vec3 up) {
    const Vec3 direction = Normalized(point - Position());
    if (direction != Vec3(0)) SetRotation(LookRotation(direction, up));
}

Vec3 Transform::TransformPoint(Vec3 local) const {
    return LocalToWorld() * Vec4(local, 1);
}

Vec3 Transform::InverseTransformPoint(Vec3 worldPoint) const {
    // Most parents only group or scale their children, all the way up.
    const WorldPose& pose = World();
    // An upright pose has no zero scale, so the division holds. With the origin at x = 10 and a
    // scale of 2, world x = 12 gives (12 - 10) / 2 = 1.
    if (pose.isUpright) return (worldPoint - Vec3(pose.matrix[3])) / pose.scale;
    const Vec3 inParent = parent ? parent->InverseTransformPoint(worldPoint) : worldPoint;
    Vec3 local = glm::conjugate(rotation) * (inParent - position);
    // A flattened axis has no way back; keeping the offset at least keeps the result finite.
    for (int axis = 0; axis < 3; ++axis)
        local[axis] /= scale[axis] != 0 ? scale[axis] : 1;
    return local;
}

void Transform::Refresh() const {
    const glm::mat3 axes = glm::mat3_cast(rotation);
    const Mat4 local(Vec4(axes[0] * scale.x, 0), Vec4(axes[1] * scale.y, 0), Vec4(axes[2] * scale.z, 0),
                     Vec4(position, 1));
    const bool isUpright = rotation == Quat(1, 0, 0, 0) && scale.x * scale.y * scale.z != 0;
    world = {local, rotation, scale, isUpright};
    if (parent) {
        const WorldPose& above = parent->World();
        // Set on the parent, so that its next MarkStale goes down to its children and reaches this
        // one.
        parent->hasFreshChild = true;
        world.scale = above.scale * scale;
        if (above.isUpright) {
            // Without a turn above, the products come down to this.
            const Vec4 stretch(above.scale, 1);
            for (int axis = 0; axis < 3; ++axis)
                world.matrix[axis] *= stretch;
            world.matrix[3] = Vec4(position * above.scale + Vec3(above.matrix[3]), 1);
        } else {
            world.matrix = above.matrix * local;
            world.rotation = above.rotation * rotation;
            world.isUpright = false;
        }
    }
    stale = false;
}

void Transform::MarkStale() {
    if (stale) return;
    stale = true;
    for (PoseWatcher* watcher : watchers)
        watcher->OnPoseChanged();
    // Clearing the flag lets later moves skip the children until one of them has been refreshed
    // again.
    if (!std::exchange(hasFreshChild, false)) return;
    for (const auto& child : Owner()->ChildList())
        child->GetTransform()->MarkStale();
}

} // namespace engine
