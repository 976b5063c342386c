#include "playtest/Playtest.h"
#include "playtest/checks/NewPlayer.h"
#include "playtest/checks/TemplateType.h"

#include "battle/damage/shots/BaseProjectile.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/spawning/GameData.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "engine/assets/Content.h"
#include "engine/scene/Prefab.h"
#include "foundation/pooling/ObjectPool.h"

namespace playtest {

using namespace battle;

namespace {

/// What has no pool never appears, and only a battle's log would say so. What comes from a pool takes its stats by the
/// type in its template.
template <class Unit, class Type>
void CheckPool(const Ref<SceneObject>& battle, const std::string& file, Type type, std::string_view name,
               Type (Unit::*typeOf)() const) {
    if (name.empty()) return;
    const auto report = [&](const std::string& problem) { Content::ReportProblem(file, 0, problem); };
    const Ref<SceneObject> holder = battle->FindDescendant(name);
    const Ref<ObjectPool> pool = holder ? holder->GetComponent<ObjectPool>() : nullptr;
    if (!pool) return report(fmt::format("{} lacks its pool '{}'", type, name));
    pool->CreateSceneObject();
    const auto unit = pool->GetComponentInChildren<Unit>(true);
    if (!unit || (unit.Get()->*typeOf)() != type)
        report(fmt::format("the pool '{}' needs a template whose {} is {}", name, TypeName(typeid(Type)), type));
}

/// The spawner asks for an enemy's pool by name, so one without a name never appears either.
void RequirePoolNames() {
    for (const EnemyData& enemy : DataOfNewPlayer()->enemyResources->enemiesData) {
        if (enemy.objectTemplate && GameData::EnemyTypeToName(enemy.enemyType).empty())
            Content::ReportProblem(
                "design/enemies/Enemies.json", 0,
                fmt::format("{} has a template, but GameData names no pool for it", enemy.enemyType));
    }
}

void CheckUnits(support::Harness&, Json&) {
    RequirePoolNames();
    const Ref<SceneObject> holder = SceneObject::Create("Pools", {}, false);
    const Ref<SceneObject> battle = Prefab("battle/Rig").Instantiate(holder);
    for (const EnemyType type : EnumValues<EnemyType>())
        CheckPool(battle, "templates/enemies/Pools.xml", type, GameData::EnemyTypeToName(type), &BaseEnemy::EnemyType);
    for (const ProjectileType type : EnumValues<ProjectileType>())
        CheckPool(battle, "templates/projectiles/Pools.xml", type, GameData::ProjectileTypeToName(type),
                  &BaseProjectile::ProjectileType);
    holder->Destroy();

    for (const BossData& boss : DataOfNewPlayer()->bossResources->bossDatas)
        RequireType("design/enemies/Bosses.json", boss.objectTemplate, boss.bossType, &BaseBoss::BossType);
}

const ContentCheck kPools({"pools", CheckUnits});

} // namespace
} // namespace playtest
