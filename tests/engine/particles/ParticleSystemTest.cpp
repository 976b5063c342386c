/*
 * Plays particle systems built from XML and counts what they report: one callback for each
 * particle that ends and one when a system is finished. The tests cover how many particles are
 * emitted, how stopping and pausing work, and where particles are drawn.
 */
#include "support/EngineTest.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/render/DrawList.h"

namespace engine {
namespace {

class ParticleSystemTest : public support::EngineTest {
protected:
    Ref<ParticleSystem> Make(const std::string& xml) {
        const Ref<ParticleSystem> system = Build(xml)->GetComponent<ParticleSystem>();
        // The counters belong to the fixture, so several systems in one test add to the same
        // totals.
        system->OnParticleEnded.Subscribe(&listener, [this] { ++ended; });
        system->OnFinished.Subscribe(&listener, [this] { ++finished; });
        return system;
    }

    Object listener;
    int ended = 0;
    int finished = 0;
};

TEST_F(ParticleSystemTest, EmitsExactlyWhatIsAskedAndFinishesOnce) {
    // The odd times are deliberate tests of rounding: .403 s is no whole number of frames and .001
    // s is shorter than one, yet the full count must come out. With a rate of 10 and a burst of 2,
    // the 12 implies a default duration of one second.
    const std::pair<std::string, int> cases[] = {
        {R"(burst="7")", 7},
        {R"(count="13" duration=".403")", 13},
        {R"(count="20" duration=".001" delay=".3")", 20},
        {R"(rate="10" burst="2")", 12},
        {R"(burst="50" maxParticles="8")", 8},
    };
    for (const auto& [attributes, expected] : cases) {
        // Cleared before the system exists, because it may emit as soon as it is built.
        ended = finished = 0;
        const auto system = Make("<Particles lifetime='.2 .4' " + attributes + "/>");
        Wait(2);
        EXPECT_EQ(ended, expected) << attributes;
        EXPECT_EQ(finished, 1) << attributes;
        EXPECT_FALSE(system->IsPlaying());
    }
}

TEST_F(ParticleSystemTest, StoppingReachesTheChildrenAndLetsTheLivingFinish) {
    const auto system = Make(R"(<Particles playOnEnable="false">
        <Particles playOnEnable="false" loop="true" rate="20" lifetime=".5"/></Particles>)");
    system->Play();
    Wait(3);
    system->Stop();
    Wait(0.3);
    // The child's particles live for 0.5 s, so some are left 0.3 s after the stop and none after
    // 0.6 s.
    EXPECT_TRUE(system->IsPlaying());
    Wait(0.3);
    EXPECT_FALSE(system->IsPlaying());
}

TEST_F(ParticleSystemTest, OnlyUnscaledParticlesRunWhilePausedAndDisablingDropsThemSilently) {
    // Set before the systems are built, so that no particle of the first one ages at all.
    Time::SetScale(0);
    const auto paused = Make(R"(<Particles burst="3"/>)");
    Make(R"(<Particles burst="2" unscaledTime="true"/>)");
    Wait(2);
    EXPECT_EQ(paused->ParticleCount(), 3);

    paused->SetActive(false);
    Time::SetScale(1);
    Wait(2);
    // Only the unscaled pair is counted: the three dropped by deactivation report neither their
    // end nor a finish.
    EXPECT_EQ(ended, 2);
    EXPECT_EQ(finished, 1);
}

TEST_F(ParticleSystemTest, ParticlesReachTheAttractorAsTheyEnd) {
    const auto system =
        Make(R"(<Particles burst="5" speed="300" startSize="2" attractor="#target" pullOverLife="0 0; .9 1">
        <Object id="target" position="400 700 0"/></Particles>)");
    // After the pull has reached its full value at .9 of the life, but before the particles
    // vanish.
    Wait(0.95);
    DrawList list;
    system->PaintFlat(list, Color::White());

    // Five particles with four corners each. At size 2 a corner lies 1.41 from the centre, which
    // the limit of 2 below allows for.
    ASSERT_EQ(list.Vertices().size(), 20u);
    for (const DrawList::Vertex& vertex : list.Vertices())
        EXPECT_LT(Distance(vertex.position, Vec3(400, 700, 0)), 2);
}

} // namespace
} // namespace engine
