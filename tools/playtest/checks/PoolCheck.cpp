#include "playtest/Playtest.h"

#include "battle/core/manager/GameData.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "engine/assets/Content.h"
#include "engine/scene/Prefab.h"

namespace playtest {

using namespace battle;

namespace {

/// An enemy takes its stats by the type in its template.
void CheckTemplate(EnemyType type, const Ref<SceneObject>& holder) {
    const Prefab prefab(fmt::format("enemies/{}", type));
    if (!prefab.Exists()) return;
    const auto enemy = prefab.Instantiate(holder)->GetComponent<BaseEnemy>();
    if (enemy && enemy->EnemyType() == type) return;
    Content::ReportProblem(fmt::format("templates/{}.xml", prefab.Path()), 0,
                           fmt::format("its enemyType must be {}", type));
}

/// What has no pool never appears, and only a battle's log would say so.
void CheckPools(support::Harness&, Json&) {
    const Ref<SceneObject> holder = SceneObject::Create("Pools", {}, false);
    const Ref<SceneObject> battle = Prefab("battle/Rig").Instantiate(holder);
    const auto require = [&](auto type, std::string_view pool) {
        if (pool.empty() || battle->FindDescendant(pool)) return;
        Content::ReportProblem("templates/battle/Rig.xml", 0, fmt::format("{} lacks its pool '{}'", type, pool));
    };
    for (const EnemyType type : EnumValues<EnemyType>()) {
        require(type, GameData::EnemyTypeToName(type));
        CheckTemplate(type, holder);
    }
    for (const ProjectileType type : EnumValues<ProjectileType>())
        require(type, GameData::ProjectileTypeToName(type));
    holder->Destroy();
}

const ContentCheck kPools({"pools", CheckPools});

} // namespace
} // namespace playtest
