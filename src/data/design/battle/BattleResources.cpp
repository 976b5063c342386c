/*
 * Builds booster descriptions and picks the colours of damage numbers, with a fallback for missing
 * entries.
 */
#include "data/design/battle/BattleResources.h"

#include "data/design/FindBy.h"
#include "engine/core/Strings.h"
#include "foundation/text/StringTables.h"

namespace data {

std::string BoosterData::DescriptionText() const {
    // A booster without a Duration entry shows 0 seconds.
    const int seconds = RoundToInt(StatValue(stats, StatTypes::Duration));
    return ReplaceAll(Localize(description), "$", std::to_string(seconds));
}

DamageColorData DamageColorConfig::GetDamageColor(DamageColorType type) const {
    const DamageColorData* entry = FindBy(damageColorDatas, &DamageColorData::damageColorType, type);
    // The fallback is marked Normal whatever type was asked for, so callers should not compare the
    // returned type with their request.
    return entry ? *entry : DamageColorData{DamageColorType::Normal, defaultColor};
}

DamageColorData DamageColorConfig::GetDamageColorByValue(float value) const {
    if (value < 0) return GetDamageColor(DamageColorType::ClassDisadvantage);
    return GetDamageColor(value > 0 ? DamageColorType::ClassAdvantage : DamageColorType::Normal);
}

} // namespace data
