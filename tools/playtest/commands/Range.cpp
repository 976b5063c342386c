/*
 * Measures one card, a tower or an ability, in the firing range: once for each upgrade level and
 * once for each playable rank. Both lists come from the same lambda, which picks the kind of
 * measurement and rounds the result. The boot comes after the check of the name and before the
 * first measurement.
 */
#include "playtest/Playtest.h"

#include "battle/turrets/towers/TurretManager.h"
#include "data/design/cards/CardProgressionRules.h"
#include "playtest/range/FiringRange.h"
#include "support/Boot.h"

namespace playtest {
namespace {

using namespace battle;

Json Range(support::Harness& game, const Arguments& arguments) {
    const auto tower = ParseEnum<TurretType>(arguments.Text("card"));
    const auto ability = ParseEnum<AbilityType>(arguments.Text("card"));
    if (!tower && !ability) throw std::invalid_argument("--card takes the name of a tower or an ability");
    const auto measure = [&](FiringRange::Step step) {
        // The check above leaves at least one of the two set, so the ability is read only when it
        // exists; a name found in both enums counts as a tower.
        return RoundToInt(tower ? FiringRange::MeasureTower(game, *tower, step)
                                : FiringRange::MeasureAbility(game, *ability, step));
    };
    support::BootTo(game, foundation::SceneType::MainMenu);

    Json byUpgrade = Json::MakeArray(), byRank = Json::MakeArray();
    // Both ends count: a maximum of 3 would give four values, for 0 to 3 upgrades.
    for (int upgrades = 0; upgrades <= PlacedTurretData::MaxUpgradeLevel; ++upgrades)
        byUpgrade.Push(measure({.upgrades = upgrades}));
    for (const RarityType rank : EnumValues<RarityType>()) {
        // An unplayable rank leaves no gap, so a position in by_rank need not be the rank's enum
        // value.
        if (data::CardProgressionRules::IsPlayableRank(rank)) byRank.Push(measure({.rank = rank}));
    }
    Json report;
    report.Set("by_upgrade", byUpgrade);
    report.Set("by_rank", byRank);
    return report;
}

const Command kRange({"range",
                      "Measures a tower or an ability at each in-battle level and each rank",
                      {{"card", "A tower or an ability"}},
                      {},
                      Range});

} // namespace
} // namespace playtest
