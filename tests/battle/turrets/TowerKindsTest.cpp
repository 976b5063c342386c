/*
 * Plays the rows of the kKinds table through three checks: that the tower hits its own victims at
 * the expected amount and rate, that it does its special job, and that it harms nobody while it is
 * still held. SetUp puts up one tower of the row's kind, after swapping in the classic components
 * where the row has them. The tests then set enemies on road cells, let the battle run, and judge
 * the collected hits or the state of enemies and towers.
 */
#include "TowerFixture.h"
#include "battle/enemies/movement/IgniteStatus.h"
#include "battle/turrets/troops/BaseTroop.h"

namespace battle {
namespace {

using namespace support::TowerField;
using enum TurretType;

constexpr double kWatchSeconds = 12;

/// What a kind does besides, or in place of, its plain hits.
enum class Job { Plain, Splash, Slow, Stun, Push, Ignite, Focus, Block, Buff };

// One row of the table. The fields are filled by position, so a row that sets the cell must also
// spell out the job and the hits before it.
struct Kind {
    TurretType type;
    TargetType victims;
    Job job = Job::Plain;
    /// The hits on one victim in each interval.
    float hitsPerInterval = 1;
    int cell = kCorner;
    /// For the kinds whose own template is composable: the classic tower, and its weapon.
    std::string classic = {};
};

// GoogleTest finds this by argument-dependent lookup, so it must stay in the namespace of Kind.
// Failures then name the tower and do not dump the row's bytes.
void PrintTo(const Kind& kind, std::ostream* out) {
    *out << EnumName(kind.type);
}

// Both strings land right after an opening angle bracket, so each starts with a tag name and may
// go on with attributes. The weapon text must also close its own tag, and may add objects after
// it, as the Laser row does with its beam.
std::string Classic(TurretType type, const std::string& tower, const std::string& weapon) {
    return fmt::format(R"(<{} style="tower" turretType="{}" weapon="#weapon"/>
        <Object id="weapon"><{}</Object><Particles id="fx" playOnEnable="false"/>)",
                       tower, type, weapon);
}

// Victims of None mean that neither enemy may be hit at all. The rows with a Classic text repeat a
// kind, so both builds must pass the same checks; the classic SkyGuard counts two hits in each
// interval and lists two fire points.
const Kind kKinds[] = {
    {Cannon, TargetType::Ground},
    {Spike, TargetType::Ground, Job::Slow, 1, kCorner + 1},
    {Tesla, TargetType::Ground_Air, Job::Splash},
    {Mortar, TargetType::Ground, Job::Splash, 1, kCorner + 1},
    {Vulcan, TargetType::Ground_Air},
    {SkyGuard, TargetType::Air},
    {FrostGun, TargetType::Ground_Air, Job::Slow},
    {Laser, TargetType::Ground_Air, Job::Focus},
    {Garrison, TargetType::Ground, Job::Block, 3},
    {Bowling, TargetType::Ground, Job::Stun, 1, kCorner + 1},
    {DroneLauncher, TargetType::Ground_Air, Job::Block, 2},
    {FireWorks, TargetType::Ground_Air, Job::Splash, 1, kCorner + 1},
    {Mines, TargetType::Ground, Job::Splash, 1, kCorner + 1},
    {WindBlower, TargetType::None, Job::Push, 1, kCorner + 1},
    {Support, TargetType::None, Job::Buff},
    {FlameThrower, TargetType::Ground, Job::Ignite},
    {Boomerang, TargetType::Air, Job::Splash, 2, kCorner + 1},

    {Vulcan, TargetType::Ground_Air, Job::Plain, 1, kCorner,
     Classic(Vulcan, "TurretVulkan", R"(VulkanWeapon style="turningWeapon" targetType="Ground_Air" particle="#fx"/>)")},
    {SkyGuard, TargetType::Air, Job::Plain, 2, kCorner,
     Classic(SkyGuard, "TurretSkyground", R"(SkygrounndWeapon style="turningWeapon" targetType="Air" fireParticle="#fx">
         <skyguardFirePoints><item firePoints="#look.muzzle0 #look.head0"/></skyguardFirePoints></SkygrounndWeapon>)")},
    {FrostGun, TargetType::Ground_Air, Job::Slow, 1, kCorner,
     Classic(FrostGun, "TurretFrostGun", R"(FrostGunWeapon style="turningWeapon" targetType="Ground_Air"/>)")},
    {Laser, TargetType::Ground_Air, Job::Focus, 1, kCorner,
     Classic(Laser, "TurretLaser", R"(LaserWeapon style="turningWeapon" targetType="Ground_Air" projectile="#beam"/>
         <Object id="beam"><LineRenderer/><TeslaProjectile laser="#beam"/></Object>)")},
    {FlameThrower, TargetType::Ground, Job::Ignite, 1, kCorner,
     Classic(FlameThrower, "TurretFlameThrower",
             R"(FlameThrowerWeapon style="turningWeapon" targetType="Ground" flameVfx="#fx"/>)")},
    {WindBlower, TargetType::None, Job::Push, 1, kCorner + 1,
     Classic(
         WindBlower, R"(WindBlowerTurret rangeView="#fx")",
         R"(WindBlowerWeapon targetType="Ground_Air" targetLayer="Enemy" firePoint="#weapon" stunDuration=".5"/>)")},
};

class TowerKindsTest : public TowerFixture, public testing::WithParamInterface<Kind> {
protected:
    // The refit has to come before the tower is placed, since it changes the template from which
    // the kind is built.
    void SetUp() override {
        TowerFixture::SetUp();
        if (!kind.classic.empty()) Refit(kind.type, kind.classic);
        tower = driver.PlaceTower(kind.type, SpotFor(kind.type));
    }

    float Stat(StatTypes type) const { return tower->StatValueOf(type); }

    void ExpectSteadyHits(std::vector<DamageResolvedEvent> dealt) {
        // An amount counts when it is the stat or its double: with a stat of 10, hits of 10 and 20
        // pass and 15 fails.
        const auto is = [](const DamageResolvedEvent& hit, float amount) {
            return std::abs(hit.SentDamage - amount) < 0.01f || std::abs(hit.SentDamage - 2 * amount) < 0.01f;
        };
        // Burns are no attacks and would spoil the count below.
        std::erase_if(dealt, [&](const auto& hit) { return is(hit, Stat(StatTypes::IgniteDamage)); });
        for (const DamageResolvedEvent& hit : dealt) {
            EXPECT_EQ(hit.Source.TurretType, kind.type);
            const bool isFocused = is(hit, Stat(StatTypes::MediumDamage)) || is(hit, Stat(StatTypes::HighDamage));
            EXPECT_TRUE(is(hit, Stat(StatTypes::Damage)) || isFocused) << hit.SentDamage;
        }
        // Give or take the first attack's aim and flight, and intervals that are rounded up to whole steps.
        const double attacks =
            kWatchSeconds * Time::Scale() / (Stat(StatTypes::AttackRate) + Stat(StatTypes::Cooldown));
        // With 12 attacks due, the tolerance is 1 + 12 * 0.1 = 2.2 attacks, or 4.6 for the kinds
        // whose helpers first have to get to the victim.
        const double walkingOut = kind.job == Job::Block ? 0.3 : 0.1;
        EXPECT_NEAR(dealt.size() / kind.hitsPerInterval, attacks, 1 + attacks * walkingOut);
        // When only about one attack is due, the tolerance alone would let zero hits pass.
        EXPECT_FALSE(dealt.empty());
    }

    const Kind& kind = GetParam();
    Ref<BaseTurret> tower;
};

TEST_P(TowerKindsTest, HitsItsOwnVictimsAtItsAmountAndRate) {
    for (const EnemyType type : {EnemyType::Infantry, EnemyType::AirStriker}) {
        SCOPED_TRACE(EnumName(type));
        const Ref<BaseEnemy> near = Dummy(type, kind.cell);
        const Ref<BaseEnemy> far = Dummy(type, kCorner + 4);
        far->GetTransform()->SetPosition(far->GetTransform()->Position() + Vec3(20, 0, 20));
        near->Sleep(kWatchSeconds);
        Wait(kWatchSeconds);

        // The values are compared as bit masks: Ground_Air overlaps with both enemies and None
        // with neither.
        if (static_cast<int>(kind.victims) & static_cast<int>(near->GetTargetType())) {
            ExpectSteadyHits(HitsOn(near));
        } else {
            EXPECT_TRUE(HitsOn(near).empty());
        }
        EXPECT_TRUE(HitsOn(far).empty());
        near->InstantDieForReal();
        far->InstantDieForReal();
        // Gives shots and burns that are still under way time to end before the notes are cleared
        // for the next enemy.
        Wait(6);
        hits.clear();
    }
}

TEST_P(TowerKindsTest, DoesItsOwnJob) {
    const EnemyType type = kind.victims == TargetType::Air ? EnemyType::AirStriker : EnemyType::Infantry;
    const Ref<BaseEnemy> first = Dummy(type, kind.cell);
    const Vec3 start = first->GetTransform()->Position();
    const auto soon = [&](const std::function<bool()>& condition) { return WaitUntil(condition, kWatchSeconds); };

    switch (kind.job) {
    case Job::Plain:
    case Job::Splash: {
        const Ref<BaseEnemy> second = Dummy(type, kind.cell);
        // Never the nearer of the two.
        second->GetTransform()->SetPosition(start + 0.1f * Normalized(start - tower->Position()));
        Wait(kWatchSeconds);
        // For a Splash kind both must be hit; for a Plain one, which fires at one victim at a
        // time, at least one must be spared throughout.
        EXPECT_EQ(!HitsOn(first).empty() && !HitsOn(second).empty(), kind.job == Job::Splash);
        break;
    }
    case Job::Slow:
        EXPECT_TRUE(soon([&] { return first->IsSlowed(); }));
        break;
    case Job::Stun:
        EXPECT_TRUE(soon([&] { return first->IsStunned(); }));
        break;
    case Job::Push:
        EXPECT_TRUE(soon([&] { return Distance(first->GetTransform()->Position(), start) > 0.3f; }));
        break;
    case Job::Ignite:
        EXPECT_TRUE(soon([&] { return first->GetComponent<IgniteStatus>()->IsBurning(); }));
        break;
    case Job::Focus:
        Wait(5);
        ASSERT_FALSE(hits.empty());
        // The last hit is 5.6 times the first, say 56 after 10. The assertion above keeps front
        // and back from being read on an empty list.
        EXPECT_NEAR(hits.back().SentDamage / hits.front().SentDamage, 5.6f, 0.01f);
        break;
    case Job::Block: {
        first->InstantDieForReal();
        const Ref<BaseEnemy> walker = Dummy(type, kCorner + 4);
        walker->Mover()->SetSpeed(0.5f);
        if (kind.type == DroneLauncher) {
            EXPECT_TRUE(soon([&] { return !HitsOn(walker).empty(); }));
        } else {
            EXPECT_TRUE(soon([&] { return walker->Target() && walker->Target()->GetComponent<BaseTroop>(); }));
        }
        break;
    }
    case Job::Buff: {
        const Ref<BaseTurret> gun = driver.PlaceTower(Cannon, LookOut() - Along());
        // Read from the kind's data, because the live stat already holds the buff. The support's
        // stat is a percentage: 20 with 25 gives 25.
        const float plain = StatValue(gun->TurretData().stats, StatTypes::Damage);
        EXPECT_FLOAT_EQ(gun->StatValueOf(StatTypes::Damage), plain + plain * Stat(StatTypes::Damage) / 100);
        break;
    }
    }
}

TEST_P(TowerKindsTest, IsHarmlessInTheHand) {
    // The tower from SetUp must go first, or its hits would be counted and its spot would be
    // taken.
    tower->Owner()->Destroy();
    Step();
    const Ref<BaseEnemy> enemy =
        Dummy(kind.victims == TargetType::Air ? EnemyType::AirStriker : EnemyType::Infantry, kind.cell);
    driver.Hold(EnumName(kind.type), SpotFor(kind.type));
    Manager().SetState(GameState::Play);
    Wait(7);
    EXPECT_TRUE(HitsOn(enemy).empty());
}

// Test names must be unique and a kind may have two rows, hence the suffix: Vulcan and
// VulcanClassic.
INSTANTIATE_TEST_SUITE_P(, TowerKindsTest, testing::ValuesIn(kKinds), [](const testing::TestParamInfo<Kind>& row) {
    return EnumName(row.param.type) + (row.param.classic.empty() ? "" : "Classic");
});

} // namespace
} // namespace battle
