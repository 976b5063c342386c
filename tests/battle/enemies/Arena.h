/*
 * Provides the battle in which enemies and bosses are tested, with helpers to spawn units, block a
 * road and wait for damage to the hall. SetUp installs the map before the battle starts, then
 * adjusts the hall and records removals in kills and emptyFields, which the tests compare at the
 * end. ExpectEffectsToWork runs a unit through slow, stun, push and burn in turn, each given time
 * to run out before the next. Waits are in real seconds, so a span of game time must be divided by
 * the time scale.
 */
#pragma once

#include "Dummy.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/movement/IgniteStatus.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "support/BattleDriver.h"
#include "support/EngineTest.h"

namespace battle {

/// A real battle at double speed with no waves: two straight roads lead to a hall that neither shoots nor falls.
class Arena : public support::EngineTest {
protected:
    static constexpr float kEndlessHealth = 1e6f;

    void SetUp() override {
        driver.Start({.chapter = 2, .edit = [] {
                          LevelLayout layout;
                          layout.map = {"o..........", "...........", "...........",
                                        ".####H====.", "...........", "..........."};
                          layout.OnDeserialized();
                          AppData::Instance()->GetChapters().at(2)->layoutConfig.levelLayouts = {layout};
                      }});
        Hall().UpdateDate(kEndlessHealth, 0, 1000);
        // Disabling the component stops its own behaviour, but its health can still drop, which
        // WaitForHallDamage depends on.
        Hall().SetEnabled(false);
        Time::SetScale(2);
        const auto note = [this](const std::string& name) { kills.push_back(name); };
        // Enemies and bosses report to the same list, so kills keeps the order in which they fell.
        Field().OnEnemyRemoved.Subscribe(&Field(), note);
        Field().OnBossRemoved.Subscribe(&Field(), note);
        Field().OnEnemyRemovedAction.Subscribe(&Field(), [this] { ++emptyFields; });
    }

    static EnemyManager& Field() { return *EnemyManager::Instance(); }
    static MainHall& Hall() { return *PathManager::Instance()->MainHall(); }
    /// Two cells from the hall.
    static Vec3 PointOnPath(int path) {
        const std::vector<Vec3> points = PathManager::Instance()->GetPointsPath(path);
        // Steps back 1.5 from the end of the path towards its start; this lands on the road
        // because the road is straight.
        return points.back() + Normalized(points.front() - points.back()) * 1.5f;
    }
    static Ref<Dummy> Block(int path, TargetType stops = TargetType::Ground_Air) {
        // With a million health the blocker outlasts a test, so a test that wants the road free
        // must destroy it.
        const Ref<Dummy> blocker = Dummy::Place(PointOnPath(path), kEndlessHealth);
        blocker->hurtbox->targetType = stops;
        return blocker;
    }

    static Ref<BaseEnemy> Spawn(EnemyType type, int path = 1, int level = 1, bool isEpic = false) {
        return SpawnManager::Instance()->SpawnEnemy({}, type, level, path, isEpic);
    }
    static Ref<BaseBoss> SpawnBoss(BossType type, int path = 1) { return support::BattleDriver::SpawnBoss(type, path); }
    static void Kill(IKillable& unit) { unit.TakeDamage({1e9f, ClassType::None, false, {}}); }

    bool WaitForHallDamage() {
        // Measured from the moment of the call, so calling it twice in a row proves that the
        // damage goes on.
        const int before = Hall().Health();
        return WaitUntil([&] { return Hall().Health() < before; });
    }

    /// For a unit that has just entered path 1.
    template <class Unit>
    void ExpectEffectsToWork(Unit& unit) {
        // Height is dropped so that fliers and walkers are measured alike. On a straight road a
        // shrinking gap is progress, and a push gives a negative advance.
        const auto gap = [&] { return Distance(WithY(unit.GetTransform()->Position(), 0), Hall().Position()); };
        const auto advanceIn = [&](double gameSeconds) {
            const float before = gap();
            // Takes game seconds: at scale 2, 0.4 of them are a real wait of 0.2.
            Wait(gameSeconds / Time::Scale());
            return before - gap();
        };
        BaseMover& mover = *unit.Mover();
        // Some units stand still at first, so the pace is measured once movement has begun.
        ASSERT_TRUE(WaitUntil([&] { return advanceIn(0.1) > 0; }));
        const float pace = advanceIn(0.4);
        mover.SlowDown(50, 0.4f);
        EXPECT_NEAR(advanceIn(0.4), pace / 2, pace / 8);
        // Together with the 0.4 before, this outlasts the slow, so that it cannot blur the stun
        // test; the 0.2 further down does the same for the stun.
        advanceIn(0.1);
        mover.Stun(0.5f);
        EXPECT_EQ(advanceIn(0.4), 0);
        advanceIn(0.2);
        mover.KnockBack(Hall().Position(), 0.4f, 0.5f);
        EXPECT_NEAR(advanceIn(0.4), -0.5f, 0.07f);
        // Two ticks of 5 fall within the 2.2 seconds and make 10. The sum holds if the unit has
        // lost no health earlier.
        unit.template GetComponent<IgniteStatus>()->Apply(&unit, 5, 2, 0, ClassType::None);
        EXPECT_GT(advanceIn(2.2), 0);
        EXPECT_NEAR(unit.MaxHealth() - unit.CurrentHealth(), 10, 0.01f);
    }

    support::BattleDriver driver{*this};
    std::vector<std::string> kills;
    int emptyFields = 0;
};

} // namespace battle
