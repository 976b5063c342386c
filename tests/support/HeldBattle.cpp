#include "support/HeldBattle.h"

#include "app/time/TimeScaleHandler.h"
#include "battle/board/LevelManager.h"
#include "battle/damage/Health.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/hall/MainHall.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "support/Harness.h"
#include "support/robot/BoardSurvey.h"

namespace support {

using namespace battle;

namespace {

constexpr float kEndlessHealth = 1e9f;
constexpr int kEnemyLevel = 10;

/// Infantry is the commonest, as in the campaign.
constexpr EnemyType kEnemyMix[] = {EnemyType::Infantry,    EnemyType::Ranger,        EnemyType::AirStriker,
                                   EnemyType::Infantry,    EnemyType::HeavyInfantry, EnemyType::LaserDrone,
                                   EnemyType::FireBlaster, EnemyType::Infantry,      EnemyType::HeavyBomber,
                                   EnemyType::Demolisher,  EnemyType::Hammerlord};

void UseLongRoad() {
    LevelLayout layout;
    // clang-format off
    layout.map = {"...........",
                  ".#########.",
                  ".........#.",
                  ".........#.",
                  ".#########.",
                  ".#.........",
                  ".#.........",
                  ".#########.",
                  ".........#.",
                  ".....#####.",
                  ".....#.....",
                  "o....H....."};
    // clang-format on
    layout.OnDeserialized();
    AppData::Instance()->GetChapters().at(0)->layoutConfig.levelLayouts = {layout};
}

} // namespace

HeldBattle::HeldBattle(Harness& game, int enemyCount, int towerCount, Deaths deaths)
    : game(game), enemies(enemyCount), deaths(deaths) {
    driver.Enter({.edit = UseLongRoad});
    LevelManager::Instance()->MainHall()->HealthComponent()->Init(kEndlessHealth);
    BuildTowers(towerCount);
    driver.Manager().FocusOnWavePreview(Vec3(0));
    app::TimeScaleHandler::Instance()->ApplyTemporaryGameSpeed(app::TimeScaleState::CheatSuperSpeed);
}

void HeldBattle::BuildTowers(int count) {
    const auto& kinds = AppData::Instance()->turrets;
    for (int index = 0; index < count; ++index) {
        const Ref<BaseTurret> tower = driver.HoldTower(kinds.at(index % kinds.size())->turretType);
        for (const Vec3& spot : BoardSurvey().SpotsFor(*tower, false)) {
            tower->SetPlacementPosition(spot);
            tower->CheckDetect();
            if (tower->CanPlace()) break;
        }
        if (!driver.Confirm()) throw std::runtime_error(fmt::format("the board has room for {} towers", index));
    }
}

Ref<BaseEnemy> HeldBattle::SpawnOnRoad(EnemyType type) {
    ++spawned;
    const Ref<BaseEnemy> enemy = BattleDriver::SpawnEnemy(type, kEnemyLevel);
    const std::vector<Vec3> lane = enemy->Mover()->Paths();
    enemy->Mover()->SetPaths(lane, Vec3(0), Random::Range(0, static_cast<int>(lane.size()) * 3 / 4));
    if (deaths == Deaths::None) enemy->GetComponentInChildren<Health>()->Init(kEndlessHealth);
    return enemy;
}

void HeldBattle::Step() {
    for (size_t slot = 0; slot < enemies.size(); ++slot) {
        ActiveRef<BaseEnemy>& enemy = enemies[slot];
        if (!enemy || enemy->IsDead()) enemy = SpawnOnRoad(kEnemyMix[slot % std::size(kEnemyMix)]);
    }
    game.Step();
}

} // namespace support
