#include "data/design/battle/BattleResources.h"

#include "data/design/FindBy.h"

namespace data {

DamageColorData DamageColorConfig::GetDamageColor(DamageColorType type) const {
    const DamageColorData* entry = FindBy(damageColorDatas, &DamageColorData::damageColorType, type);
    return entry ? *entry : DamageColorData{DamageColorType::Normal, defaultColor};
}

DamageColorData DamageColorConfig::GetDamageColorByValue(float value) const {
    if (value < 0) return GetDamageColor(DamageColorType::ClassDisadvantage);
    return GetDamageColor(value > 0 ? DamageColorType::ClassAdvantage : DamageColorType::Normal);
}

} // namespace data
