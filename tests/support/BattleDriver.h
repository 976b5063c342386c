#pragma once

#include "battle/GameManager.h"
#include "data/enums/EnemyTypes.h"
#include "support/Boot.h"

namespace data {
struct WaveData;
}
namespace battle {
class BaseBoss;
class BaseEnemy;
} // namespace battle

namespace support {

struct BattleSetup {
    /// Counted from 0.
    int chapter = 0;
    int layout = 0;
    /// Off, the battle is a quiet field in the state `Play`: no wave comes, no card is offered, and no kill wins it.
    bool waves = false;
    /// Edits the profile, or the design data, before the battle loads.
    std::function<void()> edit = {};
};

/// Starts a real battle, and acts in it through the battle's own operations rather than by touch. It throws when
/// something cannot be done.
class BattleDriver {
public:
    explicit BattleDriver(Harness& game) : game(game) {}

    /// Boots the game into the battle. With waves, it returns when the first offer is open.
    void Start(const BattleSetup& setup = {});
    /// Loads the battle's scene in a game that already runs; a saved run is resumed.
    void Enter(const BattleSetup& setup = {});
    /// Replaces a chapter's waves for this run of the game; call it from `BattleSetup::edit`.
    static void SetWaves(int chapter, std::vector<data::WaveData> waves);
    static battle::GameManager& Manager() { return *battle::GameManager::Instance(); }

    /// A tower that the deck lacks gets the stats of a new card. With no position it finds a place beside the road.
    engine::Ref<battle::BaseTurret> PlaceTower(data::TurretType type, engine::Vec3 position = {});
    /// The same, but the tower is left held.
    engine::Ref<battle::BaseTurret> HoldTower(data::TurretType type, engine::Vec3 position = {});
    /// Creates the item of a card key such as "Straight" or "ExtraField", and leaves it held.
    engine::Ref<battle::DeckItem> Hold(const std::string& cardKey, engine::Vec3 position = {});
    /// Confirms the held item; false when it cannot stand there.
    bool Confirm();
    /// Plays one card of the open offer, a tower or an upgrade if it can.
    void TakeAnyCard();

    /// At the path's entrance.
    static engine::Ref<battle::BaseEnemy> SpawnEnemy(data::EnemyType type, int level = 1, int path = 1);
    static engine::Ref<battle::BaseBoss> SpawnBoss(data::BossType type, int path = 1);
    static void KillAllEnemies();
    /// A point of path 1, that many cells from the hall.
    static engine::Vec3 RoadPoint(int cellsFromHall);

private:
    Harness& game;
};

} // namespace support
