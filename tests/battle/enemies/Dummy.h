/*
 * Supplies the target that the damage, enemy and boss tests hit and measure. A hit enters through
 * the hurtbox, whose OnHit event passes it on to the health component, and tests read the outcome
 * from Lost and deaths.
 */
#pragma once

#include "battle/damage/Health.h"
#include "battle/damage/Hurtbox.h"
#include "engine/physics/Collider.h"

namespace battle {

/// A killable that only stands there.
class Dummy : public Component, public IKillable {
public:
    static Ref<Dummy> Place(Vec3 position, float health, std::string_view layer = "Ally") {
        static int made = 0;
        const Ref<SceneObject> object = SceneObject::Create(fmt::format("Dummy{}", ++made));
        object->SetLayer(Layer::Named(layer));
        object->GetTransform()->SetPosition(position);
        const Ref<Dummy> dummy = object->AddComponent<Dummy>();
        dummy->health = object->AddComponent<Health>();
        dummy->hurtbox = object->AddComponent<Hurtbox>();
        object->AddComponent<SphereCollider>()->SetRadius(0.1f);
        // Without this link a hit would reach the hurtbox and leave the health untouched.
        dummy->hurtbox->OnHit.Subscribe(dummy->health.Get(), &Health::HandleHit);
        dummy->health->Init(health);
        return dummy;
    }

    // Relative to the current maximum, so changing the maximum changes this value too.
    float Lost() const { return health->MaxHealth() - health->GetCurrentHealth(); }
    void TakeDamage(const DamageDto& hit) override { hurtbox->TakeDamage(hit); }
    // Counts instead of setting a flag, so that a second death would be noticed.
    void Die() override { ++deaths; }
    bool IsDead() const override { return deaths > 0; }
    Ref<Transform> GetTransform() const override { return Component::GetTransform(); }
    ClassType GetClassType() const override { return classType; }

    ClassType classType = ClassType::None;
    int deaths = 0;
    Ref<Health> health;
    Ref<Hurtbox> hurtbox;
};

} // namespace battle
