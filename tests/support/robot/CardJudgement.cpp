#include "support/robot/CardJudgement.h"

#include "battle/flow/waves/WaveManager.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/AppData.h"
#include "support/robot/BoardSurvey.h"

#include <ranges>

namespace support {

using namespace battle;

namespace {

constexpr float kTowerValue = 6;
constexpr float kUrgentValue = 8;
constexpr float kMinorValue = 3.5f;
constexpr float kIdleValue = 1;
/// An upgrade gives each tower of its kind about this share of a new one.
constexpr float kUpgradeShare = 0.45f;
/// A tower that hits only fliers hits them about this much harder than one that hits everything.
constexpr float kAntiAirStrength = 2.5f;
constexpr int kFirstTowers = 3;
/// A gust only buys time for others to fire, and none against fliers and bosses.
constexpr int kTowersForEachBlower = 7;
constexpr int kWavesAhead = 4;
constexpr int kShortestRoad = 7;
constexpr int kCrampedRoom = 4;

int TowerCount() {
    return static_cast<int>(TurretManager::Instance()->Turrets().size());
}

bool Hits(const TurretItemData& tower, TargetType kind) {
    return tower.targetType == kind || tower.targetType == TargetType::Ground_Air;
}

/// How many enemies of that kind the next waves bring for each tower that can hit them.
float Pressure(TargetType kind) {
    const Ref<WaveManager> waves = WaveManager::Instance();
    int enemies = 0;
    for (const WaveData& wave :
         waves->CurrentWaveData() | std::views::drop(waves->CurrentWaveIndex()) | std::views::take(kWavesAhead)) {
        for (const WaveEnemyData& group : wave.waveEnemyDatas) {
            const bool flies = AppData::Instance()->GetEnemyTargetType(group.enemyType) == TargetType::Air;
            if (flies == (kind == TargetType::Air)) enemies += group.count;
        }
    }
    const auto hits = [kind](const Ref<BaseTurret>& tower) { return Hits(tower->TurretData(), kind); };
    const auto towers = std::ranges::count_if(TurretManager::Instance()->Turrets(), hits);
    return static_cast<float>(enemies) / static_cast<float>(1 + towers);
}

/// Around 1 for a tower that answers what is coming.
float Usefulness(const TurretItemData& tower) {
    if (tower.classType == ClassType::Utility) {
        const auto copies = std::ssize(TurretManager::Instance()->GetTurretsByType(tower.turretType));
        const int towersForEach = tower.turretType == TurretType::WindBlower ? kTowersForEachBlower : kFirstTowers;
        return TowerCount() >= towersForEach * (copies + 1) ? 1.4f : 0.3f;
    }
    const float ground = 1 + Pressure(TargetType::Ground), air = Pressure(TargetType::Air);
    const float answered = (Hits(tower, TargetType::Ground) ? ground : 0) + (Hits(tower, TargetType::Air) ? air : 0);
    const float strength = tower.targetType == TargetType::Air ? kAntiAirStrength : 1;
    return 0.3f + 0.9f * std::min(1.0f, strength * answered / (ground + air));
}

float ValueOfTower(const TurretItemData& tower) {
    const int upgrades = TurretManager::Instance()->GetTurretCurrentLevel(tower.turretType);
    const float value = TowerCount() < kFirstTowers ? kUrgentValue + 2 : kTowerValue;
    return value * Usefulness(tower) * (1 + kUpgradeShare * static_cast<float>(upgrades) / 2);
}

float ValueOfUpgrade(const UpgradeItemData& upgrade) {
    if (upgrade.turretType == TurretType::None) return kMinorValue;
    const auto towers = TurretManager::Instance()->GetTurretsByType(upgrade.turretType);
    if (towers.empty()) return 0;
    if (upgrade.turretType == TurretType::WindBlower) return kIdleValue;
    return ValueOfTower(towers.front()->TurretData()) * kUpgradeShare * static_cast<float>(towers.size());
}

float ValueOfRoad(const BoardSurvey& board) {
    const bool isShort = board.RoadLength() < kShortestRoad + TowerCount() || board.RoadsideRoom() < kCrampedRoom;
    return isShort && TowerCount() > 1 ? kUrgentValue : kMinorValue;
}

float ValueOfField(const BoardSurvey& board) {
    if (board.RoadsideRoom() < kCrampedRoom) return kUrgentValue;
    return board.RoomToBuildRoad() < kCrampedRoom ? kTowerValue - 1 : kIdleValue;
}

} // namespace

float ValueOfCard(const BaseItemData& card, const BoardSurvey& board) {
    if (const auto* tower = dynamic_cast<const TurretItemData*>(&card))
        return board.HasUseFor(*tower) ? ValueOfTower(*tower) : kIdleValue;
    if (const auto* upgrade = dynamic_cast<const UpgradeItemData*>(&card)) return ValueOfUpgrade(*upgrade);
    if (card.itemType == DeckItemType::Road) return ValueOfRoad(board);
    if (card.itemType == DeckItemType::ExtraField) return ValueOfField(board);
    return card.itemType == DeckItemType::ExtraRange ? kMinorValue : 0;
}

float IdleValueOfCard(const BaseItemData& card) {
    if (const auto* tower = dynamic_cast<const TurretItemData*>(&card)) {
        // The shorter its reach, the easier it is to put where it is of no use; traps always lie on the road.
        const StatData* range = FindStat(tower->stats, StatTypes::AttackRange);
        return range ? kIdleValue + 1 / range->statValue : 0;
    }
    if (const auto* upgrade = dynamic_cast<const UpgradeItemData*>(&card))
        return upgrade->turretType == TurretType::None ? kUrgentValue : kIdleValue;
    return card.itemType == DeckItemType::ExtraField ? kUrgentValue : kTowerValue;
}

float CarelessValueOfCard(const BaseItemData& card) {
    if (dynamic_cast<const UpgradeItemData*>(&card)) return kUrgentValue;
    return dynamic_cast<const TurretItemData*>(&card) ? kTowerValue : kMinorValue;
}

} // namespace support
