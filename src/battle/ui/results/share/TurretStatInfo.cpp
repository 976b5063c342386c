#include "battle/ui/results/share/TurretStatInfo.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace battle {

REGISTER_COMPONENT(TurretStatInfo)

void TurretStatInfo::SetData(const DamageStatDisplayData& row) {
    nameLabel->SetText(row.DisplayName);
    damageLabel->SetText(DamageStatsPresentationFactory::FormatDamage(row.TotalDamage));
    turretIcon->SetSprite(row.Icon);
    turretCategoryIcon->SetSprite(row.ClassIcon);
    multiLabel->SetText("X" + std::to_string(row.Count));
}

} // namespace battle
