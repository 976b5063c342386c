#include "playtest/Playtest.h"

#include "battle/core/manager/GameData.h"
#include "engine/assets/Content.h"
#include "engine/scene/Prefab.h"

namespace playtest {

using namespace battle;

namespace {

/// What has no pool never appears, and only a battle's log would say so.
void CheckPools(support::Harness&, Json&) {
    const Ref<SceneObject> holder = SceneObject::Create("Pools", {}, false);
    const Ref<SceneObject> battle = Prefab("battle/Rig").Instantiate(holder);
    const auto require = [&](auto type, std::string_view pool) {
        if (pool.empty() || battle->FindDescendant(pool)) return;
        Content::ReportProblem("templates/battle/Rig.xml", 0, fmt::format("{} lacks its pool '{}'", type, pool));
    };
    for (const EnemyType type : EnumValues<EnemyType>())
        require(type, GameData::EnemyTypeToName(type));
    for (const ProjectileType type : EnumValues<ProjectileType>())
        require(type, GameData::ProjectileTypeToName(type));
    holder->Destroy();
}

const ContentCheck kPools({"pools", CheckPools});

} // namespace
} // namespace playtest
