#pragma once

#include "battle/damage/Health.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "data/AppData.h"
#include "engine/assets/Content.h"
#include "support/BattleTest.h"
#include "support/TowerField.h"

namespace battle {

/// A quiet battle that notes every hit dealt by a tower.
class TowerFixture : public support::BattleTest {
protected:
    void SetUp() override {
        driver.Start();
        Health::OnDamageResolved().Subscribe(&Manager(), [this](const DamageResolvedEvent& hit) {
            if (hit.Source.SourceKind == DamageSourceKind::Turret) hits.push_back(hit);
        });
    }

    std::vector<DamageResolvedEvent> HitsOn(Ref<BaseEnemy> enemy) const {
        std::vector<DamageResolvedEvent> found;
        std::ranges::copy_if(hits, std::back_inserter(found), [&](const auto& hit) { return hit.Target == enemy; });
        return found;
    }

    /// Builds that kind from the tower partial and these components, in place of its own template.
    static void Refit(TurretType type, const std::string& components) {
        Content::Provide("templates/towers/Refitted.xml", fmt::format(R"(<Use template="towers/_Tower" kind="{}">{}
                             <Set target="detector"><PlacementChecker style="towerDetector"/></Set></Use>)",
                                                                      type, components));
        AppData::Instance()->GetTurretItemDataByType(type)->turretTemplate = Prefab("towers/Refitted");
    }

    std::vector<DamageResolvedEvent> hits;
};

} // namespace battle
