#pragma once

#include "battle/damage/Health.h"
#include "battle/damage/Hurtbox.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "support/BattleTest.h"

namespace battle {

/// A quiet battle with enemies that stand still wherever they are put, and a record of every hit that they take.
class FiringRange : public support::BattleTest {
protected:
    static constexpr float kSturdy = 1e5f;

    FiringRange() {
        driver.Start();
        Time::SetScale(1);
        Health::OnDamageResolved().Subscribe(&Manager(),
                                             [this](const DamageResolvedEvent& hit) { hits.push_back(hit); });
    }

    Ref<BaseEnemy> Dummy(Vec3 position, EnemyType type = EnemyType::Infantry, float health = kSturdy) {
        const Ref<BaseEnemy> enemy = driver.SpawnEnemy(type);
        Wait(1);
        enemy->Mover()->SetSpeed(0);
        enemy->GetTransform()->SetPosition(WithY(position, enemy->GetTransform()->Position().y));
        enemy->GetHurtBox()->Health()->Init(health);
        return enemy;
    }

    /// The amounts sent, oldest first.
    std::vector<float> HitsOn(Ref<IKillable> target) const {
        std::vector<float> amounts;
        for (const DamageResolvedEvent& hit : hits) {
            if (hit.Target == target) amounts.push_back(hit.SentDamage);
        }
        return amounts;
    }

    template <class Shot>
    static std::vector<Ref<Shot>> Flying() {
        return Scenes::FindAll<Shot>();
    }

    /// Out of the hall's reach.
    const Vec3 field{0, 0, 40};
    std::vector<DamageResolvedEvent> hits;
};

} // namespace battle
