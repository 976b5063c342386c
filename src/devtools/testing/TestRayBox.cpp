/*
 * Each frame casts an oriented box from the object's own pose along its right axis, and draws a
 * line from the same start over the same reach, so the line marks the path of the box's centre.
 */
#include "devtools/testing/TestRayBox.h"

#include "engine/physics/Physics.h"
#include "engine/render/world/LineRenderer.h"

namespace devtools {

namespace {
const Vec3 kHalfSize{0.5f, 0.5f, 2.5f};
constexpr float kReach = 10;
} // namespace

REGISTER_COMPONENT(TestRayBox)

void TestRayBox::OnFrame() {
    const Transform& pose = *GetTransform();
    const Shape box = Shape::Box(pose.Position(), kHalfSize, pose.Rotation());
    if (const auto hit = Physics::Sweep(box, pose.Right(), kReach, LayerMask::Everything()))
        Log::Info("Hit: " + hit->collider->Owner()->Name());
    ray->SetPosition(0, pose.Position());
    ray->SetPosition(1, pose.Position() + pose.Right() * kReach);
}

} // namespace devtools
