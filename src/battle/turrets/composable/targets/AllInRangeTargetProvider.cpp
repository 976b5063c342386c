#include "battle/turrets/composable/targets/AllInRangeTargetProvider.h"

namespace battle {

REGISTER_COMPONENT(AllInRangeTargetProvider)
REGISTER_COMPONENT(AllInTriggerAreaTargetProvider)

TargetSet AllInRangeTargetProvider::GetTargets(const WeaponContext& context) {
    targets.clear();
    for (const Ref<Hurtbox>& hurtbox : Scan(context))
        targets.push_back(hurtbox->Killable());
    return TargetSet::Multiple(targets);
}

} // namespace battle
