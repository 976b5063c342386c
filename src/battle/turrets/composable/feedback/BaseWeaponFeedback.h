#pragma once

#include "battle/turrets/composable/WeaponContext.h"

namespace battle {

/// How a tower moves when its attack effect shoots. It never touches damage.
class BaseWeaponFeedback : public Component {
public:
    virtual void Bind(const WeaponContext& context) { Context = &context; }
    void PlayAttack(int viewStep, Ref<Transform> source) {
        if (IsActiveAndEnabled()) OnPlayAttack(viewStep, source);
    }
    void StopAttack() { OnStopAttack(); }

    void OnDisabled() override { OnStopAttack(); }

protected:
    virtual void OnPlayAttack(int viewStep, Ref<Transform> source) = 0;
    virtual void OnStopAttack() {}

    Ref<const WeaponContext> Context;
};

} // namespace battle
