/*
 * Checks the conventions of space: how angles turn, how poses combine under parents, and what
 * rays, sweeps and overlaps find. Scenes are built from small XML texts with round numbers, so
 * that each expected distance can be worked out by hand. Physics is queried right after a change,
 * without a step in between.
 */
#include "support/EngineTest.h"

#include "engine/physics/Physics.h"

#include <fmt/core.h>

using namespace engine;

namespace {

class Space : public support::EngineTest {};

MATCHER_P(IsNear, expected, "") {
    return Distance(arg, expected) < 0.01f;
}

TEST_F(Space, YawTurnsFromZTowardsX) {
    EXPECT_THAT(Euler(0, 90, 0) * kForward, IsNear(kRight));
    EXPECT_THAT(EulerAngles(Euler(20, 250, 40)), IsNear(Vec3(20, 250, 40)));
    // Angles are given from 0 to 360, so facing left is 270 and not -90.
    EXPECT_THAT(EulerAngles(LookRotation({-1, 0, 0})), IsNear(Vec3(0, 270, 0)));
    EXPECT_THAT(EulerAngles(RotateTowards(kNoRotation, Euler(0, 90, 0), 30)), IsNear(Vec3(0, 30, 0)));
    // Halves go to the even neighbour: 2.5 to 2 and -3.5 to -4.
    EXPECT_EQ(RoundToInt(2.5), 2);
    EXPECT_EQ(RoundToInt(-3.5), -4);
}

TEST_F(Space, ReparentingKeepsTheWorldPose) {
    const auto parent = Build(R"(<Object position="1 2 3" rotation="0 90 0" scale="2"/>)");
    const auto child = Build(R"(<Object position="5 0 0"/>)");
    child->SetParent(parent);
    EXPECT_THAT(child->GetTransform()->Position(), IsNear(Vec3(5, 0, 0)));
    // Under a parent of scale 2 the child keeps its world size of 1, so its local scale has to
    // become 0.5.
    EXPECT_THAT(child->GetTransform()->WorldScale(), IsNear(Vec3(1)));
    parent->GetTransform()->SetPosition({1, 3, 3});
    // The parent rose from 2 to 3, and the child rises with it from 0 to 1.
    EXPECT_THAT(child->GetTransform()->Position(), IsNear(Vec3(5, 1, 0)));
}

TEST_F(Space, APointFindsItsWayBackThroughScaledAndTurnedParents) {
    // In the last the turns cancel out, and yet the space is skewed.
    for (const auto& [outerYaw, innerYaw] : {std::pair(0, 0), {0, 30}, {30, 0}, {30, -30}}) {
        const auto outer = Build(fmt::format(R"(<Object position="1 2 3" rotation="0 {} 0" scale="2 1 4">
            <Object position="-1 0 2" rotation="0 {} 0" scale="1 3 .5"/></Object>)",
                                             outerYaw, innerYaw));
        const Ref<Transform> inner = outer->Children().front()->GetTransform();
        // Uneven scales combined with turns skew the space, which a single position, rotation and
        // scale cannot express. The way back must therefore undo each parent in turn or invert the
        // full matrix.
        EXPECT_THAT(inner->InverseTransformPoint(inner->TransformPoint({1, 2, 3})), IsNear(Vec3(1, 2, 3)));
    }
}

TEST_F(Space, QueriesSeeMovesAndLayerChangesAtOnce) {
    const auto box = Build(R"(<Object position="0 0 5"><BoxCollider/></Object>)");
    const auto ball = Build(R"(<Object position="0 0 3" scale="2"><SphereCollider/></Object>)");
    const LayerMask layers = LayerMask::Of({"Default"});
    const auto hits = Physics::RaycastAll({{}, kForward}, 10, layers);
    ASSERT_EQ(hits.size(), 2u);
    // The ball's radius of 0.5 is doubled by its scale, so it begins at 3 - 1 = 2; the box begins
    // at 5 - 0.5 = 4.5.
    EXPECT_FLOAT_EQ(hits[0].distance, 2);
    EXPECT_FLOAT_EQ(hits[1].distance, 4.5f);
    // A ray that starts inside the ball does not hit it and goes on to the box.
    EXPECT_EQ(Physics::Raycast({{0, 0, 3}, kForward}, 10, layers)->collider->Owner(), box);

    ball->SetLayer(Layer::Named("Ignore Raycast"));
    box->GetTransform()->SetPosition({2, 0, 5});
    EXPECT_FALSE(Physics::Raycast({{}, kForward}, 10, layers));
    box->SetActive(false);
    // The inactive box is gone from the results, while the ball is still found because this mask
    // includes its new layer.
    EXPECT_EQ(Physics::Overlap(Shape::Sphere({}, 50), LayerMask::Everything()).size(), 1u);
}

TEST_F(Space, SweepsAndOverlapsTellNeighbouringCellsApart) {
    Build(R"(<Object><BoxCollider size="1 0.2 1"/></Object>)");
    const LayerMask all = LayerMask::Everything();
    // Half extents of 0.49 leave a gap of 0.01 to a neighbour one unit away, since 0.5 + 0.49 is
    // 0.99.
    const auto probeAt = [](float x, float y) { return Shape::Box({x, y, 0}, Vec3(0.49f), kNoRotation); };
    // 3 less the probe's 0.49 and the slab's half height of 0.1.
    EXPECT_NEAR(Physics::Sweep(probeAt(0, 3), kDown, 100, all).value().distance, 2.41f, 0.01f);
    EXPECT_FALSE(Physics::Sweep(probeAt(1, 3), kDown, 100, all));
    EXPECT_NEAR(Physics::Sweep(Shape::Sphere({3, 0, 0}, 1), -kRight, 100, all).value().distance, 1.5f, 0.01f);
    // Sweep passes over what it overlaps at the start, whereas SweepAll reports it.
    EXPECT_FALSE(Physics::Sweep(probeAt(0, 0), kDown, 1, all));
    EXPECT_EQ(Physics::SweepAll(probeAt(0, 0), kDown, 1, all).size(), 1u);
    EXPECT_TRUE(Physics::Overlap(probeAt(1, 0), all).empty());
    // Turned by 45 degrees, the corner reaches 0.49 * 1.414 = 0.69 to the side, past the gap and
    // into the slab.
    EXPECT_EQ(Physics::Overlap(Shape::Box({1, 0, 0}, Vec3(0.49f), Euler(0, 45, 0)), all).size(), 1u);
}

} // namespace
