/*
 * Tests movement without a battle: a walker follows a short path while slows, stuns and pushes
 * come and go. Walk drives it by hand, one engine step and one Move per frame, so times and
 * distances can be worked out exactly. Slow and stun share a state and reset it when their timers
 * end, and much of what is checked here follows from that.
 */
#include "battle/enemies/movement/BaseMover.h"
#include "battle/enemies/movement/FormationPath.h"
#include "support/EngineTest.h"

namespace battle {
namespace {

class MoverTest : public support::EngineTest {
protected:
    MoverTest() {
        mover->SetSpeed(2);
        // The path has points at x 0, 2, 4 and 20 and then turns aside for 4, which makes it 24
        // long.
        mover->SetPaths({{0, 0, 0}, {2, 0, 0}, {4, 0, 0}, {20, 0, 0}, {20, 0, 4}}, {}, 0);
    }

    void Walk(double seconds) {
        for (int i = 0; i < RoundToInt(seconds / kFrameSeconds); ++i) {
            Step();
            mover->Move();
        }
    }
    float X() const { return mover->GetTransform()->Position().x; }

    Ref<BaseMover> mover = SceneObject::Create("Walker")->AddComponent<SimpleMover>();
};

TEST_F(MoverTest, StopsAtTheLastPointEvenWithLongSteps) {
    mover->SetSpeed(23);
    // 69 units of travel on a path of 24, in long steps that must not carry the walker past the
    // end.
    Walk(3);
    EXPECT_LT(Distance(mover->GetTransform()->Position(), Vec3(20, 0, 4)), 0.05f);
    EXPECT_FALSE(mover->IsMoving());
    // At the end of the path a push is refused, so the state stays Walk.
    mover->KnockBack({}, 1, 1);
    EXPECT_EQ(mover->MovingType(), MovingType::Walk);
}

TEST_F(MoverTest, TheFirstSlowStands) {
    mover->SlowDown(40, 1);
    mover->SlowDown(80, 5);
    // 40 percent off 2 is 1.2, and the later slow of 80 is ignored. Running raises the base to 3,
    // so 1.8 remains until the first slow ends after one second.
    EXPECT_FLOAT_EQ(mover->Speed(), 1.2f);
    mover->SetRunningState(true);
    EXPECT_FLOAT_EQ(mover->Speed(), 1.8f);
    Walk(1.1);
    EXPECT_FLOAT_EQ(mover->Speed(), 3);
}

TEST_F(MoverTest, SlowAndStunShareOneState) {
    mover->Stun(1);
    mover->SlowDown(50, 5);
    Walk(0.9);
    EXPECT_EQ(mover->MovingType(), MovingType::Slowed);
    EXPECT_EQ(X(), 0);
    Walk(0.2);
    EXPECT_EQ(mover->Speed(), 2) << "the stun's end drops the slow";

    mover->Stun(60);
    // The slow from above was set for 5 seconds and is still counting; its end falls at 5.1
    // seconds at the latest and resets the state, though the walker still cannot move.
    Walk(4);
    EXPECT_EQ(mover->MovingType(), MovingType::Walk) << "the slow's end cuts the stun short";
    EXPECT_FALSE(mover->CanMove());
}

TEST_F(MoverTest, APushGoesAwayFromItsSourceAndRestoresWhatItInterrupted) {
    // 5 units along, beyond the point at 4. The push of 2 takes it back across that point to about
    // 3, so the index must drop to 2.
    Walk(2.5);
    const float start = X();
    // With speed 0 the pushes are the sole cause of movement, so the second one, from behind,
    // returns it to where it began.
    mover->SlowDown(100, 10);
    mover->KnockBack({9, 0, 0}, 0.5f, 2);
    EXPECT_EQ(mover->Speed(), 0);
    Walk(0.6);
    EXPECT_NEAR(X(), start - 2, 0.01f);
    EXPECT_EQ(mover->IndexOfPath(), 2);
    EXPECT_EQ(mover->MovingType(), MovingType::Slowed);
    mover->KnockBack({0, 0, 0}, 0.5f, 2);
    Walk(0.6);
    EXPECT_NEAR(X(), start, 0.01f);
}

TEST_F(MoverTest, ARespawnDropsPendingTimers) {
    mover->SlowDown(50, 1);
    // Otherwise the timer of the slow would fire after one second and end the stun early.
    mover->ResetForSpawn();
    mover->Stun(3);
    Walk(2);
    EXPECT_EQ(mover->MovingType(), MovingType::Stunned);
}

TEST(FormationPathTest, RunsParallelWithMitredCornersPastRepeatedPoints) {
    const auto lane = BuildFormationPath({{0, 0, 0}, {0, 0, 1}, {0, 0, 1}, {1, 0, 1}, {0, 0, 1}}, 0.25f);
    // Heading along z shifts the lane to x 0.25, heading along x to z 0.75, and both meet in the
    // corner. The repeated point gives the same corner again, and after the turn back the lane
    // lies on the other side, at 1.25.
    const Vec3 expected[] = {{0.25f, 0, 0}, {0.25f, 0, 0.75f}, {0.25f, 0, 0.75f}, {1, 0, 1.25f}, {0, 0, 1.25f}};
    for (size_t i = 0; i < lane.size(); ++i)
        EXPECT_LT(Distance(lane[i], expected[i]), 1e-5f) << i;
}

} // namespace
} // namespace battle
