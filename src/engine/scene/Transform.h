#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Is told when a transform's world pose goes stale. It is told again only after that pose has been read.
class PoseWatcher {
public:
    virtual void OnPoseChanged() = 0;
    virtual void OnLayerChanged() {}

protected:
    ~PoseWatcher() = default;
};

/// An object's position, rotation and scale, relative to its parent. Every scene object has exactly one.
class Transform : public Component {
public:
    Vec3 LocalPosition() const { return position; }
    Quat LocalRotation() const { return rotation; }
    Vec3 LocalScale() const { return scale; }
    Vec3 LocalEulerAngles() const { return engine::EulerAngles(rotation); }
    void SetLocalPosition(Vec3 value);
    void SetLocalRotation(Quat value);
    void SetLocalScale(Vec3 value);
    void SetLocalEulerAngles(Vec3 degrees) { SetLocalRotation(Euler(degrees)); }

    Vec3 Position() const { return LocalToWorld()[3]; }
    Quat Rotation() const { return World().rotation; }
    Vec3 EulerAngles() const { return engine::EulerAngles(Rotation()); }
    /// The product of the scales from the root down, which ignores skew.
    Vec3 WorldScale() const { return World().scale; }
    void SetPosition(Vec3 value);
    void SetRotation(Quat value);
    void SetEulerAngles(Vec3 degrees) { SetRotation(Euler(degrees)); }

    Vec3 Forward() const { return Rotation() * kForward; }
    Vec3 Right() const { return Rotation() * kRight; }
    Vec3 Up() const { return Rotation() * kUp; }
    void LookAt(Vec3 point, Vec3 up = kUp);
    /// Turns about the object's own axes.
    void Rotate(Vec3 degrees) { SetLocalRotation(glm::normalize(rotation * Euler(degrees))); }

    const Mat4& LocalToWorld() const { return World().matrix; }
    Vec3 TransformPoint(Vec3 local) const;
    Vec3 InverseTransformPoint(Vec3 world) const;
    Vec3 TransformDirection(Vec3 local) const { return Rotation() * local; }
    Vec3 InverseTransformDirection(Vec3 world) const { return glm::conjugate(Rotation()) * world; }

    Ref<Transform> Parent() const { return parent; }
    /// A watcher must stop watching before it is destroyed.
    void Watch(PoseWatcher* watcher) { watchers.push_back(watcher); }
    void Unwatch(PoseWatcher* watcher) { std::erase(watchers, watcher); }

    void OnBound() override { MarkStale(); }

protected:
    /// For a transform that works its position out itself: this does not call `OnLocalPositionSet`.
    void PlaceAt(Vec3 localPosition);
    virtual void OnLocalPositionSet() {}
    virtual void OnParentChanged() {}
    /// A child was added, removed, reordered, activated or deactivated.
    virtual void OnChildrenChanged() {}

private:
    friend class SceneObject;
    struct WorldPose {
        Mat4 matrix{1};
        Quat rotation{1, 0, 0, 0};
        Vec3 scale{1};
        /// Neither this nor anything above it is turned or flattened.
        bool isUpright = true;
    };

    const WorldPose& World() const {
        if (stale) Refresh();
        return world;
    }
    void Refresh() const;
    void MarkStale();

    Vec3 position{0};
    Quat rotation{1, 0, 0, 0};
    Vec3 scale{1};
    FIELDS(position, rotation, scale)

    Transform* parent = nullptr;
    mutable bool stale = true;
    /// Without it every child is stale already, so a unit that moves need not visit its many parts.
    mutable bool hasFreshChild = false;
    mutable WorldPose world;
    std::vector<PoseWatcher*> watchers;
};

} // namespace engine
