#include "battle/powers/abilities/kinds/CombatChargeAbility.h"

#include "battle/damage/feedback/FeedbackManager.h"
#include "battle/turrets/weapons/BaseWeapon.h"
#include "engine/physics/Physics.h"

namespace battle {
namespace {

constexpr float kMarksPerSecond = 5;
constexpr float kMarkSpread = 0.2f;
constexpr float kMarkHeight = 0.3f;

} // namespace

REGISTER_COMPONENT(CombatChargeAbility)

void CombatChargeAbility::AbilityAction() {
    AreaAbility::AbilityAction();
    ShowSelectZone(false);
    std::vector<Ref<SceneObject>> towers;
    const Shape area = Shape::Sphere(GetTransform()->Position(), Radius());
    for (const Ref<Collider>& hit : Physics::Overlap(area, actionLayer)) {
        towers.push_back(hit->Owner());
        if (const Ref<BaseWeapon> weapon = hit->GetComponentInChildren<BaseWeapon>())
            weapon->BoostDamage(Damage(), Duration());
    }
    if (!towers.empty()) Start(ShowMarks(std::move(towers)));
}

Task<> CombatChargeAbility::ShowMarks(std::vector<Ref<SceneObject>> towers) {
    for (int pass = 0; static_cast<float>(pass) < Duration() * kMarksPerSecond; ++pass) {
        for (const Ref<SceneObject>& tower : towers) {
            if (!tower) continue;
            const Vec3 shift(Random::Cosmetic().Range(0.0f, kMarkSpread), kMarkHeight, 0);
            FeedbackManager::Instance()->SpawnFloatingDamage("/\\", tower->GetTransform()->Position() + shift);
        }
        co_await Seconds(1 / kMarksPerSecond);
    }
}

} // namespace battle
