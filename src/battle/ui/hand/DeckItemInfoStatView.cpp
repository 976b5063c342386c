#include "battle/ui/hand/DeckItemInfoStatView.h"

#include "app/text/DynamicTexts.h"
#include "battle/ui/hand/StatTexts.h"
#include "data/AppData.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace battle {

REGISTER_COMPONENT(DeckItemInfoStatView)

void DeckItemInfoStatView::InitView(const StatData& stat) {
    statIcon->SetSprite(stat.icon);
    statTitleText->SetText(Localize(stat.name));
    statValueText->SetText(FormatCardStat(stat.statType, stat.statValue));
}

void DeckItemInfoStatView::InitView(const DeckItemTurretUpgradeStat& row) {
    statIcon->SetSprite(AppData::Instance()->GetStatIcon(row.StatType));
    statTitleText->SetText(Localize(row.Title));
    statValueText->SetText(FormatCardStatChange(row));
}

} // namespace battle
