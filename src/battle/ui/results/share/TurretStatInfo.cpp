/*
 * Copies one prepared row into a slot of the share card, overwriting each label and icon so that
 * the slot can be filled again.
 */
#include "battle/ui/results/share/TurretStatInfo.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace battle {

REGISTER_COMPONENT(TurretStatInfo)

void TurretStatInfo::SetData(const DamageStatDisplayData& row) {
    _nameLable->SetText(row.DisplayName);
    _damageLable->SetText(DamageStatsPresentationFactory::FormatDamage(row.TotalDamage));
    _turretIcon->SetSprite(row.Icon);
    _turrentCategoryIcon->SetSprite(row.ClassIcon);
    // `ShowCount` is not consulted, as ShareStatScreen passes only towers.
    _multiLable->SetText("X" + std::to_string(row.Count));
}

} // namespace battle
