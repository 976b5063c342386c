#include "menu/hall/HallStatsView.h"

#include "data/AppData.h"
#include "data/design/MainHallResources.h"
#include "engine/ui/Text.h"
#include "foundation/text/Figures.h"
#include "foundation/text/NumberUtils.h"

namespace menu {

REGISTER_COMPONENT(HallStatsView)

void HallStatsView::Refresh() {
    const MainHallResourceData& hall = *AppData::Instance()->mainHallResourceData;
    health->SetText(NumberUtils::FormatAmount(RoundToInt(hall.Health())));
    damage->SetText(NumberUtils::FormatAmount(RoundToInt(hall.Damage())));
    // Of the speed of a hall without upgrades.
    attackSpeed->SetText(Figures::Percent(hall.AttackSpeed() * 100));
}

} // namespace menu
