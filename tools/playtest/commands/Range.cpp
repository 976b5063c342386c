#include "playtest/Playtest.h"

#include "battle/core/board/LevelManager.h"
#include "battle/core/board/TurretManager.h"
#include "battle/core/hall/MainHall.h"
#include "battle/enemies/damage/Health.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/ui/results/stats/DamageStatsService.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/chapters/ChapterConfig.h"
#include "economy/cards/CardProgressionRules.h"
#include "support/BattleDriver.h"
#include "support/robot/BoardSurvey.h"

namespace playtest {
namespace {

using namespace battle;
using support::BattleDriver;

constexpr float kEndlessHealth = 1e7f;
constexpr int kColumnLength = 16;
/// Several, since a slow tower hits more or fewer at a time by how its rhythm meets theirs.
constexpr double kSecondsApart[] = {0.8, 1.05, 1.3, 1.55, 1.8, 2.05};
constexpr double kSecondsAfterLast = 30;
/// Counted from 0: the highest that every rank allows.
constexpr int kCardLevel = economy::CardProgressionRules::LevelsPerRank - 1;

void UseRoadWithBend() {
    LevelLayout layout;
    // clang-format off
    layout.map = {".......",
                  ".#.....",
                  ".#.....",
                  ".#.....",
                  ".#.....",
                  ".####..",
                  "....#..",
                  "o...H.."};
    // clang-format on
    layout.OnDeserialized();
    AppData::Instance()->GetChapters().at(0)->layoutConfig.levelLayouts = {layout};
}

/// Where the robot would put it.
void Build(BattleDriver& driver, TurretType type) {
    const Ref<BaseTurret> tower = driver.HoldTower(type);
    for (const Vec3& spot : support::BoardSurvey().SpotsFor(*tower, false)) {
        tower->SetPlacementPosition(spot);
        tower->CheckDetect();
        if (tower->CanPlace()) break;
    }
    if (!driver.Confirm()) throw std::runtime_error(fmt::format("the range has no place for {}", type));
}

/// What one tower deals to a column of walkers and fliers who cannot die. One that deals nothing itself helps a
/// plain Tesla, whose damage then counts.
float DamageToColumn(support::Harness& game, TurretType type, RarityType rank, int upgrades, double secondsApart) {
    const auto edit = [&] {
        UseRoadWithBend();
        CurrentDeck().PlayerTurrets->Items().clear();
        CurrentDeck().PlayerTurrets->AddCardToDeck({type, rank, AppData::Instance()->GetClassTypeByTurretType(type)});
        CurrentDeck().PlayerTurrets->Items().back()->level = kCardLevel;
    };
    BattleDriver driver(game);
    driver.Enter({.edit = edit});
    LevelManager::Instance()->MainHall()->HealthComponent()->Init(kEndlessHealth);
    if (AppData::Instance()->GetClassTypeByTurretType(type) == ClassType::Utility) Build(driver, TurretType::Tesla);
    Build(driver, type);
    for (int upgrade = 0; upgrade < upgrades; ++upgrade)
        TurretManager::Instance()->UpgradeTurrets(type);

    Random::Seed(1);
    for (int index = 0; index < kColumnLength; ++index) {
        const EnemyType kind = index % 4 == 3 ? EnemyType::AirStriker : EnemyType::Infantry;
        BattleDriver::SpawnEnemy(kind)->GetComponent<Health>()->Init(kEndlessHealth);
        game.Wait(secondsApart);
    }
    if (rank == RarityType::Common && upgrades == 0) game.Shot(fmt::format("range-{}", type));
    game.Wait(kSecondsAfterLast);
    return DamageStatsService::GetSnapshot().TotalDamage;
}

int Damage(support::Harness& game, TurretType type, RarityType rank, int upgrades) {
    float total = 0;
    for (const double secondsApart : kSecondsApart)
        total += DamageToColumn(game, type, rank, upgrades, secondsApart);
    return RoundToInt(total);
}

Json Range(support::Harness& game, const Arguments& arguments) {
    const auto type = ParseEnum<TurretType>(arguments.Text("tower"));
    if (!type) throw std::invalid_argument("--tower takes the name of a tower");
    support::BootTo(game, app::SceneType::MainMenu);

    Json byUpgrade = Json::MakeArray(), byRank = Json::MakeArray();
    for (int upgrades = 0; upgrades <= PlacedTurretData::MaxUpgradeLevel; ++upgrades)
        byUpgrade.Push(Damage(game, *type, RarityType::Common, upgrades));
    for (const RarityType rank : EnumValues<RarityType>()) {
        if (economy::CardProgressionRules::IsPlayableRank(rank)) byRank.Push(Damage(game, *type, rank, 0));
    }
    Json report;
    report.Set("by_upgrade", byUpgrade);
    report.Set("by_rank", byRank);
    return report;
}

const Command
    kRange({"range", "Measures one tower's damage at each in-battle level and each rank", {"tower"}, {}, Range});

} // namespace
} // namespace playtest
