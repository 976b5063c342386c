/*
 * Checks in running battles how the things on the board behave: the hall as it shoots, heals,
 * falls and rises, the towers with their shared levels and saved state, and the cards dealt for
 * them. The driver starts a battle and puts enemies and towers in place, then a test strikes,
 * upgrades or moves them and lets time pass before it reads health, colour or position.
 * TurretManager and DrawCardSystem keep their state through a test, so later checks often build on
 * earlier calls.
 */
#include "battle/board/LevelManager.h"
#include "battle/camera/CameraService.h"
#include "battle/cards/DrawCardItemView.h"
#include "battle/cards/DrawCardSystem.h"
#include "battle/cards/UsefulHand.h"
#include "battle/damage/DamageStatsService.h"
#include "battle/damage/Health.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/flow/savedrun/RunSnapshot.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/hall/MainHall.h"
#include "battle/hall/MainHallCosmeticProjectileRunner.h"
#include "battle/hall/MainHallCosmetics.h"
#include "battle/hall/MainHallDamageView.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "engine/render/Camera.h"
#include "engine/render/model/MeshRenderer.h"
#include "engine/ui/Image.h"
#include "support/BattleTest.h"
#include "support/TowerField.h"

namespace battle {

namespace {

// Hall() looks the hall up at each call instead of keeping it, so it also holds after a scene has
// been loaded anew.
class BoardInBattleTest : public support::BattleTest {
protected:
    static Ref<MainHall> Hall() { return LevelManager::Instance()->MainHall(); }
    static void StrikeHall(float amount) { Hall()->TakeDamage({amount, ClassType::None, false, Vec3(0)}); }
};

TEST_F(BoardInBattleTest, TheHallShootsOnlyAtTheLastTwoRoadsAndIsStruckInReturn) {
    driver.Start();
    const int full = Hall()->Health();
    const Ref<BaseEnemy> enemy = driver.SpawnEnemy(EnemyType::Infantry);
    const Ref<Health> health = enemy->GetComponent<Health>();
    // With so much health the enemy outlives the hall's shots and gets close enough to strike
    // back.
    health->Init(100'000);
    ASSERT_TRUE(WaitUntil([&] { return health->GetCurrentHealth() < health->GetMaxHealth(); }));
    // Read at the moment of the first wound, so the distance is that at which the hall opened
    // fire.
    EXPECT_LT(Distance(enemy->GetTransform()->Position(), Hall()->Position()), 2.6f);
    EXPECT_TRUE(WaitUntil([&] { return Hall()->Health() < full; }));
}

TEST_F(BoardInBattleTest, TheHallShootsAsOftenInAFasterGame) {
    driver.Start();
    // One point of damage a shot makes lost health equal to the number of shots, and the hall's
    // own health is large enough for it to last through both minutes.
    Hall()->UpdateDate(1e6f, 1, 1);
    const Ref<Health> enemy = driver.SpawnEnemy(EnemyType::Infantry)->GetComponent<Health>();
    enemy->Init(1000);
    ASSERT_TRUE(WaitUntil([&] { return enemy->GetCurrentHealth() < 1000; }));
    const auto shotsIn60Seconds = [&](float speed) {
        Time::SetScale(speed);
        const float before = enemy->GetCurrentHealth();
        // The wait is in real seconds: at speed 8, 60 / 8 = 7.5 of them make the same 60 game
        // seconds. The enemy loses about 120 of its 1000 health in both runs, so it survives.
        Wait(60 / speed);
        return before - enemy->GetCurrentHealth();
    };
    EXPECT_NEAR(shotsIn60Seconds(1), 60, 1);
    EXPECT_NEAR(shotsIn60Seconds(8), 60, 1);
}

TEST_F(BoardInBattleTest, TheHallFlashesWithEachChangeAndSparklesOnlyWhileItHeals) {
    driver.Start();
    Wait(2);
    const Ref<MeshRenderer> model = Hall()->View()->GetComponentInChildren<MeshRenderer>();
    const Ref<SceneObject> sparkles = Hall()->Owner()->Find("heal");
    EXPECT_EQ(model->flash, 0);
    Hall()->UpdateDate(5000, 0, 1000);
    EXPECT_GT(model->flash, 0);
    // Leaves health to win back. After 3 seconds the flash is over but the healing is not, so the
    // sparkles must show.
    StrikeHall(1000);
    Wait(3);
    EXPECT_EQ(model->flash, 0);
    EXPECT_TRUE(sparkles->IsActive());
    // Even a strike of one point breaks off the healing: the hall flashes again and the sparkles
    // stop.
    StrikeHall(1);
    Wait(0.1);
    EXPECT_GT(model->flash, 0);
    EXPECT_FALSE(sparkles->IsActive());
}

TEST_F(BoardInBattleTest, NothingFellsTheHallAfterTheVictory) {
    driver.Start();
    Manager().SetState(GameState::Win);
    // The same strike fells the hall in the next test; here the battle is already won, so some
    // health must remain.
    StrikeHall(1e6f);
    Wait(0.5);
    EXPECT_GT(Hall()->Health(), 0);
}

TEST_F(BoardInBattleTest, AFallenHallOffersARevivalAndIsSafeWhileItRises) {
    driver.Start();
    const int full = Hall()->Health();
    StrikeHall(1e6f);
    // The offer is looked for on both sides of its delay: at 2.9 seconds its button cannot be
    // pressed yet, at 3.7 it can.
    Wait(2.9);
    EXPECT_FALSE(support::Finger::CanPress("Revive/close"));
    EXPECT_EQ(Hall()->Owner()->FindDescendant("front")->GetComponent<Image>()->FillAmount(), 0);
    Wait(0.8);
    EXPECT_TRUE(support::Finger::CanPress("Revive/close"));

    Hub().OverrideCurrency(50, CurrencyType::Gem);
    finger.Tap("Revive/gems");
    // The protection after a revival is counted in game time. Five paused seconds must not use it
    // up, so the first strike does nothing; after 3.1 seconds of play the second one costs its
    // full 100.
    Manager().SetState(GameState::Pause);
    Wait(5);
    Manager().SetState(GameState::Play);
    StrikeHall(100);
    EXPECT_EQ(Hall()->Health(), full);
    Wait(3.1);
    StrikeHall(100);
    EXPECT_EQ(Hall()->Health(), full - 100);

    // With all revivals used, the next fall leads straight to Lose without an offer, and the
    // camera starts to move soon after.
    Manager().ReviveCounter = GameManager::ReviveAmount;
    StrikeHall(1e6f);
    Step(2);
    EXPECT_EQ(Manager().GameState(), GameState::Lose);
    const Vec3 camera = Camera::Main()->GetTransform()->Position();
    EXPECT_TRUE(WaitUntil([&] { return Distance(camera, Camera::Main()->GetTransform()->Position()) > 0.1f; }, 0.5));
}

TEST_F(BoardInBattleTest, TowersOfATypeShareALevelThatOutlastsThem) {
    driver.Start();
    const Ref<TurretManager> registry = TurretManager::Instance();
    const Ref<BaseTurret> first = driver.PlaceTower(TurretType::Cannon);
    // Six upgrades are asked for but the level stops at 5. The second tower is placed afterwards
    // and must start with the same damage as the first.
    for (int i = 0; i < 6; ++i)
        registry->UpgradeTurrets(TurretType::Cannon);
    const Ref<BaseTurret> second = driver.PlaceTower(TurretType::Cannon);
    EXPECT_EQ(first->UpgradeLevel(), 5);
    EXPECT_EQ(second->StatValueOf(StatTypes::Damage), first->StatValueOf(StatTypes::Damage));

    // Two calls to destroy may together take just one of the two towers, and the statistics must
    // then count one cannon, not none.
    registry->DestroyTurretsInRange(Hall()->GetTransform(), 100, 1);
    registry->DestroyTurret(first);
    EXPECT_THAT(registry->Turrets(), testing::ElementsAre(second));
    const auto entries = DamageStatsService::GetSnapshot().Entries;
    const auto cannon = std::ranges::find(entries, TurretType::Cannon, &DamageStatsEntry::TurretType);
    ASSERT_NE(cannon, entries.end());
    EXPECT_EQ(cannon->ActiveCount, 1);

    // Destroys the object without going through the registry, which must notice by the next frame.
    // The level belongs to the type and stays at 5 with no tower left.
    second->Owner()->Destroy();
    Step();
    EXPECT_TRUE(registry->Turrets().empty());
    EXPECT_EQ(registry->GetTurretCurrentLevel(TurretType::Cannon), 5);
}

TEST_F(BoardInBattleTest, OffersWalkThePlanAndTheFirstRefreshBringsOtherTowers) {
    driver.Start();
    const Ref<DrawCardSystem> draw = DrawCardSystem::Instance();
    draw->EnterNextStep();
    for (int offer = 0; offer < 3; ++offer) {
        EXPECT_EQ(draw->ActiveChunk().kind, EChunkType::Initial);
        // The first chunk has three offers, so the position in it goes 0, 1/3, 2/3. The step after
        // the third enters the Normal chunk and starts again at 0.
        EXPECT_FLOAT_EQ(draw->LerpPosition(), offer / 3.0f);
        // The suggestion must be drawn before the refresh, because the refresh avoids the cards
        // just offered.
        const CardKeys offered = draw->GetSuggestionCard();
        for (const std::string& key : draw->GetRefreshedCard()) {
            // An extra field may stand in for a road in any offer.
            if (key != "ExtraField") EXPECT_THAT(offered, testing::Not(testing::Contains(key)));
        }
        draw->EnterNextStep();
    }
    EXPECT_EQ(draw->Owner()->AddComponent<DrawCardItemView>()->ActiveChunk().kind, EChunkType::Normal);
    EXPECT_EQ(draw->LerpPosition(), 0);
}

TEST_F(BoardInBattleTest, EveryHandHelpsAndNothingInItIsWithoutAPlace) {
    driver.Start();
    // The board has no tower yet, so Move and Switch would have nothing to act on. Each is traded
    // for a tower, and the two must differ; the road card has a use and stays.
    const CardKeys tools = MadeUseful({"Straight", "Move", "Switch"});
    EXPECT_EQ(tools[0], "Straight");
    for (const std::string& tower : {tools[1], tools[2]})
        EXPECT_TRUE(ParseEnum<TurretType>(tower)) << tower << ", for there is no tower to move or upgrade";
    EXPECT_NE(tools[1], tools[2]);

    for (int offer = 0; offer < 10; ++offer) {
        DrawCardSystem::Instance()->GetSuggestionCard();
        // Cards traded in between the offer and its refresh count as offered, so the refresh must
        // avoid them too.
        const CardKeys traded = MadeUseful({"Move", "Switch"});
        for (const std::string& key : DrawCardSystem::Instance()->GetRefreshedCard())
            EXPECT_THAT(traded, testing::Not(testing::Contains(key))) << "the first refresh brings other cards";

        const CardKeys offered = DrawCardSystem::Instance()->GetSuggestionCard();
        DrawCardSystem::Instance()->GetRefreshedCard();
        // The other order: after a refresh, a traded card must not bring back one from the hand
        // that was refreshed away.
        EXPECT_THAT(offered, testing::Not(testing::Contains(MadeUseful({"Move"})[0]))) << "also where it is traded";
    }

    const auto hasTower = [](const std::string& key) { return ParseEnum<TurretType>(key).has_value(); };
    EXPECT_TRUE(std::ranges::any_of(MadeUseful({"Straight", "ExtraField", "ExtraRange"}), hasTower));

    EXPECT_TRUE(driver.Hold("ExtraField")->CanPlace()) << "it starts at an edge";
    // Puts the held field away, so that the towers below can be placed.
    Manager().CancelDeckItem();

    driver.PlaceTower(TurretType::Cannon);
    driver.PlaceTower(TurretType::Spike);
    EXPECT_NE(MadeUseful({"Switch"})[0], "Switch") << "a trap and a gun cannot change places";
    // A second cannon gives the first one a partner, and Switch becomes useful.
    driver.PlaceTower(TurretType::Cannon);
    EXPECT_EQ(MadeUseful({"Switch", "Cannon"})[0], "Switch");
}

TEST_F(BoardInBattleTest, ASupportsBuffDoesNotBecomeTheBaseOfATowerType) {
    driver.Start();
    const Vec3 cell = support::TowerField::LookOut() + kRight;
    // The support stands beside the cell of the later cannon, with a fixed rotation. IsBuffed
    // below makes sure that its buff does reach the cannon.
    driver.HoldTower(TurretType::Support, cell - kRight)->GetTransform()->SetRotation(kNoRotation);
    Manager().PlaceDeckItem({}, true);
    Wait(1);
    const Ref<BaseTurret> cannon = driver.PlaceTower(TurretType::Cannon, cell);
    ASSERT_TRUE(cannon->IsBuffed());
    const PlacedTurretData& record = *TurretManager::Instance()->FindRecord(TurretType::Cannon);
    // The buff shows in the tower's own value but not in the record of its type. Otherwise a later
    // cannon out of the support's reach would inherit it.
    EXPECT_LT(StatValue(record.stats, StatTypes::Damage), cannon->StatValueOf(StatTypes::Damage));
    EXPECT_EQ(StatValue(record.baseStats, StatTypes::Damage), StatValue(record.stats, StatTypes::Damage));
}

TEST_F(BoardInBattleTest, ARestoredTowerKeepsItsFacingAndIsNotCountedAgain) {
    driver.Start();
    const Ref<Transform> tower = driver.PlaceTower(TurretType::Bowling)->GetTransform();
    const Vec3 away = -tower->Forward();
    // Turned to face the opposite way before the run is saved, so a tower restored with its
    // default facing would be found out.
    tower->SetRotation(LookRotation(away));
    SaveChapterModel run = TryCreateSaveData().value();
    // A saved level above the limit must be cut down on loading: 7 comes back as 5.
    run.placedTurretsData.at(0).currentLevel = 7;
    ASSERT_EQ(run.QuestsCollectedData.PlacedTowers.size(), 1u);
    SaveChapterController::Save(run);

    Relaunch();
    driver.Enter();
    const Ref<BaseTurret> restored = TurretManager::Instance()->Turrets().at(0);
    EXPECT_LT(Angle(restored->GetTransform()->Forward(), away), 1);
    EXPECT_EQ(restored->UpgradeLevel(), 5);
    // Restoring puts the tower on the board again, but the quest record must still hold the single
    // placement made by the player.
    EXPECT_EQ(TryCreateSaveData().value().QuestsCollectedData.PlacedTowers, run.QuestsCollectedData.PlacedTowers);
}

TEST_F(BoardInBattleTest, TheHallIsSeeThroughOnlyWhileATowerIsHeldWhereItWouldHideIt) {
    driver.Start();
    const auto isSolid = [this] {
        // The colour follows the held tower a little later, so two frames pass before it is read.
        Step(2);
        return Hall()->View()->GetComponentInChildren<MeshRenderer>()->color.a == 1;
    };
    Manager().SuggestCards();
    // An open offer alone does not make the hall see-through; a tower must be held.
    EXPECT_TRUE(isSolid());
    const Ref<BaseTurret> tower = driver.HoldTower(TurretType::Cannon);
    // Offsets from the hall, each with whether the hall stays solid there. It turns see-through
    // for its own cell, both sides, the cell ahead and the diagonal one, but not for the cell
    // behind or for those two steps away.
    const std::pair<Vec3, bool> cells[] = {{Vec3(0), false},           {kRight, false},      {-kRight, false},
                                           {kForward, false},          {-kForward, true},    {kForward * 2.0f, true},
                                           {kRight + kForward, false}, {kRight * 2.0f, true}};
    for (const auto& [offset, solid] : cells) {
        tower->SetPlacementPosition(Hall()->Position() + offset);
        EXPECT_EQ(isSolid(), solid) << offset.x << " " << offset.z;
    }
    // Puts the tower back where the hall is see-through, so that the last check shows the cancel
    // making it solid again.
    tower->SetPlacementPosition(Hall()->Position() + kForward);
    EXPECT_FALSE(isSolid());
    finger.Type("x");
    Manager().CancelDeckItem();
    EXPECT_TRUE(isSolid());
}

TEST_F(BoardInBattleTest, ASideCannonsShotFliesToItsTargetAndHarmsNobody) {
    driver.Start();
    const Ref<BaseEnemy> enemy = driver.SpawnEnemy(EnemyType::Infantry);
    // The hall's own shots do no damage now, so any health the enemy lost would have to come from
    // the side cannon.
    Hall()->UpdateDate(5000, 0, 1000);
    Hall()->GetComponent<MainHallCosmetics>()->FireCosmeticCannons(enemy->GetTransform());
    const Ref<MainHallCosmeticProjectileRunner> shot = Scenes::Find<MainHallCosmeticProjectileRunner>();
    ASSERT_TRUE(WaitUntil(
        [&] { return Distance(shot->GetTransform()->Position(), enemy->GetTransform()->Position()) < 0.3f; }, 2));
    Wait(0.3);
    // The runner is switched off after its flight, not left lying at the target.
    EXPECT_FALSE(shot->IsActive());
    EXPECT_EQ(enemy->CurrentHealth(), enemy->MaxHealth());
}

TEST_F(BoardInBattleTest, ATowerHeldAtAnEdgeScrollsTheBoardAtAPaceThatCanBeFollowed) {
    driver.Start();
    const Ref<BaseTurret> tower = driver.HoldTower(TurretType::Cannon);
    Wait(2);
    const Ref<Camera> camera = Camera::Main();
    const Vec3 start = camera->GetTransform()->Position();
    // The tower is moved by code, not by a finger, so the camera is put into its dragging state by
    // hand.
    Manager().CameraService().ChangeState(ECameraState::TurretDragging);
    for (int frame = 0; frame < 15; ++frame) {
        // Worked out anew each frame, because the edge moves along with the camera; a fixed point
        // would drift inwards and end the scrolling.
        tower->SetPlacementPosition(camera->ViewportToWorldPoint({0.99f, 0.5f, 14}));
        Step();
    }
    const float cellsToTheRight =
        camera->GetTransform()->InverseTransformDirection(camera->GetTransform()->Position() - start).x;
    // The way is measured along the camera's own right, whatever its rotation. In 15 frames it
    // must be enough to notice but no more than one and a half units.
    EXPECT_GT(cellsToTheRight, 0.4f);
    EXPECT_LT(cellsToTheRight, 1.5f);
}

} // namespace

} // namespace battle
