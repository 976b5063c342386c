#include "battle/powers/boosters/ChickenBoosterManager.h"

#include "app/sound/SoundManager.h"
#include "battle/damage/Health.h"
#include "battle/damage/Hurtbox.h"
#include "battle/damage/feedback/EffectSpawner.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/enemies/units/kinds/ChickenEnemy.h"
#include "data/AppData.h"
#include "economy/rewards/BattleRewards.h"
#include "economy/rewards/RewardSystem.h"
#include "foundation/pooling/PoolableObject.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {
namespace {

constexpr float kBossChickenScale = 2.8f;
constexpr float kGrowDelay = 0.25f;
constexpr float kGrowSeconds = 0.1f;
constexpr float kSecondsBetweenBosses = 0.4f;

/// What a kill pays belongs to one of the two at a time, so it is paid once.
template <class From, class To>
void HandOverWorth(From& from, To& to) {
    economy::PrintDrops& prints = economy::RewardSystem::Instance()->Battle().Prints();
    prints.GivePrintRewards(to.Owner()->Id(), prints.TakePrintRewards(from.Owner()->Id()));
    to.AssignXp(from.XP());
    from.AssignXp(0);
}

void RemoveWithoutDeath(Ref<BaseEnemy> enemy) {
    EnemyManager::Instance()->RemoveEnemy(enemy, true);
    enemy->PoolableObject()->BackToPool();
}

float DamageOf(const BaseBoss& boss) {
    if (boss.GetDamage() > 0) return boss.GetDamage();
    const std::vector<BossLevelData> rows = AppData::Instance()->FindBossLevel();
    return rows.empty() ? 0 : static_cast<float>(rows.front().Damage);
}

/// Taking over a path puts a mover on a way point; this returns it to the spot, at its own height.
void TakeOverWay(BaseMover& mover, const BaseMover& other) {
    const TargetType ownType = mover.TargetType();
    mover.OverrideData(other);
    mover.SetTargetType(ownType);
    const Ref<Transform> body = mover.GetTransform();
    body->SetPosition(WithY(other.GetTransform()->Position(), body->Position().y));
}

} // namespace

struct ChickenBoosterManager::ConvertedUnit {
    ActiveRef<BaseEnemy> ChickenInstance;
    int Level = 0;
    Quat OriginalRotation = kNoRotation;

    bool HasLivingChicken() const { return ChickenInstance && !ChickenInstance->IsDead(); }
};

struct ChickenBoosterManager::ConvertedEnemyData : ConvertedUnit {
    EnemyType OriginalEnemyType = EnemyType::None;
    bool isEpic = false;
};

struct ChickenBoosterManager::ConvertedBossData : ConvertedUnit {
    BossType OriginalBossType = BossType::None;
    int BossMaxHealth = 0;
    float damage = 0;
    float speed = 0;
};

REGISTER_COMPONENT(ChickenBoosterManager)

float ChickenBoosterManager::GetMaxHealth(const EnemyData& data) {
    return StatValue(data.stats, StatTypes::MaxHealth);
}

void ChickenBoosterManager::Init(const StatList& stats) {
    cooldownTime = StatValue(stats, StatTypes::Duration);
}

void ChickenBoosterManager::Action() {
    app::PlaySfx(EClipType::ChickenBooster);
    Start(ConvertEnemies());
    Start(ConvertBosses());
}

Task<> ChickenBoosterManager::ConvertEnemies() {
    std::vector<ConvertedEnemyData> converted;
    for (const Ref<BaseEnemy>& enemy : std::vector(EnemyManager::Instance()->ActiveEnemies())) {
        if (const auto record = Convert(enemy)) converted.push_back(*record);
    }
    co_await Seconds(cooldownTime);
    for (const ConvertedEnemyData& record : converted) {
        if (Restore(record)) RemoveWithoutDeath(record.ChickenInstance.Lock());
    }
}

Task<> ChickenBoosterManager::ConvertBosses() {
    std::vector<ConvertedBossData> converted;
    for (const Ref<BaseBoss>& boss : std::vector(EnemyManager::Instance()->ActiveBosses())) {
        if (const auto record = Convert(boss)) converted.push_back(*record);
    }
    co_await Seconds(cooldownTime);
    for (const ConvertedBossData& record : converted) {
        if (!Restore(record)) continue;
        co_await Seconds(kSecondsBetweenBosses);
        if (!record.HasLivingChicken()) continue;
        particle->Spawn(record.ChickenInstance->GetTransform()->Position());
        RemoveWithoutDeath(record.ChickenInstance.Lock());
        // The boss may have died while its chicken still stood beside it.
        EnemyManager::Instance()->AnnounceIfFieldIsEmpty();
    }
}

template <class Unit>
bool ChickenBoosterManager::ReplaceWithChicken(Unit& unit, ConvertedUnit& record) {
    if (unit.IsDead() || unit.CurrentHealth() <= 0 || unit.MaxHealth() <= 0) return false;
    const Vec3 position = unit.GetTransform()->Position();
    const Ref<ChickenEnemy> chicken = SpawnManager::Instance()
                                          ->SpawnEnemy(position, EnemyType::Chicken, 1, unit.SpawnPoint(), false)
                                          .template As<ChickenEnemy>();
    if (!chicken) return false;

    const bool walks = unit.Mover()->TargetType() == TargetType::Ground;
    chicken->SetMover(walks ? chicken->GroundMover() : chicken->AirMover());
    chicken->Init(chicken->Data());
    TakeOverWay(*chicken->Mover(), *unit.Mover());
    chicken->Mover()->SetTargetType(unit.Mover()->TargetType());
    // What the player has paid for must not bring anyone to the hall sooner.
    chicken->Mover()->SetSpeed(std::min(chicken->Mover()->BaseSpeed(), unit.Mover()->BaseSpeed()));
    chicken->GetHurtBox()->Health()->IncreaseMaxHealth(TruncateToInt(unit.MaxHealth()) -
                                                       TruncateToInt(ChickenEnemy::kStartHealth));
    chicken->SetCurrentHealth(unit.CurrentHealth());
    particle->Spawn(position);

    record.ChickenInstance = chicken;
    record.Level = unit.Level();
    record.OriginalRotation = LookRotation(unit.GetTransform()->Forward());
    HandOverWorth(unit, *chicken);
    return true;
}

template <class Unit>
void ChickenBoosterManager::TakeOverFromChicken(Unit& unit, const ConvertedUnit& record) {
    BaseEnemy& chicken = *record.ChickenInstance;
    TakeOverWay(*unit.Mover(), *chicken.Mover());
    unit.GetTransform()->SetRotation(record.OriginalRotation);
    HandOverWorth(chicken, unit);
    particle->Spawn(chicken.GetTransform()->Position());
}

auto ChickenBoosterManager::Convert(Ref<BaseEnemy> enemy) -> std::optional<ConvertedEnemyData> {
    ConvertedEnemyData record;
    if (!enemy || enemy->EnemyType() == EnemyType::Chicken || !ReplaceWithChicken(*enemy, record)) return {};
    record.ChickenInstance->OverrideFireRate(enemy->FireRate());
    record.OriginalEnemyType = enemy->EnemyType();
    record.isEpic = enemy->IsEpic();
    RemoveWithoutDeath(enemy);
    return record;
}

auto ChickenBoosterManager::Convert(Ref<BaseBoss> boss) -> std::optional<ConvertedBossData> {
    ConvertedBossData record;
    if (!boss || !ReplaceWithChicken(*boss, record)) return {};
    record.ChickenInstance->StandInFor(boss->BossType());
    TweenUtils::DOScale(record.ChickenInstance->GetTransform(), kBossChickenScale, kGrowSeconds, {.delay = kGrowDelay});
    record.OriginalBossType = boss->BossType();
    record.BossMaxHealth = TruncateToInt(boss->MaxHealth());
    record.damage = DamageOf(*boss);
    record.speed = boss->Mover()->BaseSpeed();
    boss->RemoveSilently();
    boss->Owner()->Destroy();
    return record;
}

bool ChickenBoosterManager::Restore(const ConvertedEnemyData& record) {
    if (!record.HasLivingChicken()) return false;
    const BaseEnemy& chicken = *record.ChickenInstance;
    const Ref<BaseEnemy> enemy =
        SpawnManager::Instance()->SpawnEnemy(chicken.GetTransform()->Position(), record.OriginalEnemyType, record.Level,
                                             chicken.SpawnPoint(), record.isEpic);
    if (!enemy) return false;
    TakeOverFromChicken(*enemy, record);
    enemy->SetCurrentHealth(chicken.CurrentHealth());
    return true;
}

bool ChickenBoosterManager::Restore(const ConvertedBossData& record) {
    if (!record.HasLivingChicken()) return false;
    const BaseEnemy& chicken = *record.ChickenInstance;
    const Ref<BaseBoss> boss = SpawnManager::Instance()->SpawnBoss(
        chicken.GetTransform()->Position(), record.OriginalBossType, chicken.SpawnPoint(), record.Level);
    if (!boss) return false;
    TakeOverFromChicken(*boss, record);
    // It stays beside him for a moment, but is worth nothing now, and no shot is wasted on it.
    record.ChickenInstance->StandInFor(BossType::None);
    record.ChickenInstance->GetHurtBox()->SetEnabled(false);
    boss->HurtBox()->Health()->SetMaxHealth(record.BossMaxHealth);
    boss->HurtBox()->SetHealth(chicken.CurrentHealth());
    boss->Mover()->SetSpeed(record.speed);
    boss->SetDamage(record.damage);
    boss->ArmHitbox();
    return true;
}

} // namespace battle
