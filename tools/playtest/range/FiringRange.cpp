/*
 * Sets up the field on which towers and abilities are measured. Enter comes first: it swaps in the
 * road and the deck through the driver's edit hook, then strengthens the hall of the loaded
 * battle. Build and SendEnemy work on that battle, placing a tower and adding enemies whose health
 * is too large to run out in a measurement.
 */
#include "playtest/range/FiringRange.h"

#include "battle/board/LevelManager.h"
#include "battle/damage/Health.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/hall/MainHall.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/cards/CardProgressionRules.h"
#include "data/design/chapters/ChapterConfig.h"
#include "support/BattleDriver.h"
#include "support/robot/BoardSurvey.h"

namespace playtest {

using namespace battle;
using support::BattleDriver;

namespace {

constexpr float kEndlessHealth = 1e7f;

// The road runs down the second column, turns right along the sixth row and drops to H in the
// last. OnDeserialized is called by hand because this layout is made in code and not loaded.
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
    // Replaces every layout of the first chapter in the shared AppData, leaving this one as the
    // only choice.
    AppData::Instance()->GetChapters().at(0)->layoutConfig.levelLayouts = {layout};
}

} // namespace

// The deck is emptied before fillDeck runs, so callers can take the last item as the card they
// just added. The hall's health waits until after driver.Enter, as it belongs to the loaded
// battle.
void FiringRange::Enter(BattleDriver& driver, const std::function<void()>& fillDeck) {
    const auto edit = [&] {
        UseRoadWithBend();
        CurrentDeck().PlayerTurrets->Items().clear();
        CurrentDeck().PlayerAbilities->Items().clear();
        fillDeck();
    };
    driver.Enter({.edit = edit});
    LevelManager::Instance()->MainHall()->HealthComponent()->Init(kEndlessHealth);
}

// With 10 levels per rank this would be 9.
int FiringRange::CardLevel() {
    return data::CardProgressionRules::LevelsPerRank - 1;
}

void FiringRange::Build(BattleDriver& driver, TurretType type) {
    const Ref<BaseTurret> tower = driver.HoldTower(type);
    // Takes the first spot that fits, in the survey's order. Each move is followed by CheckDetect
    // before CanPlace is asked about the new position.
    for (const Vec3& spot : support::BoardSurvey().SpotsFor(*tower, false)) {
        tower->SetPlacementPosition(spot);
        tower->CheckDetect();
        if (tower->CanPlace()) break;
    }
    if (!driver.Confirm()) throw std::runtime_error(fmt::format("the range has no place for {}", type));
}

Ref<BaseEnemy> FiringRange::SendEnemy(int number, int level) {
    // Numbers count from 0, so 3, 7, 11 and so on fly.
    const EnemyType kind = number % 4 == 3 ? EnemyType::AirStriker : EnemyType::Infantry;
    const Ref<BaseEnemy> enemy = BattleDriver::SpawnEnemy(kind, level);
    // Replaces the health the enemy was spawned with, whatever its level.
    enemy->GetComponent<Health>()->Init(kEndlessHealth);
    return enemy;
}

} // namespace playtest
