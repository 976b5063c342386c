#include "battle/ui/hand/DeckItemUpgradeStatTextView.h"

#include "app/text/DynamicTexts.h"
#include "battle/ui/hand/StatTexts.h"
#include "engine/core/Format.h"
#include "engine/ui/Text.h"
#include "foundation/graphics/ColorExtensions.h"

namespace battle {

REGISTER_COMPONENT(DeckItemUpgradeStatTextView)

void DeckItemUpgradeStatTextView::UpdateView(const DeckItemTurretUpgradeStat& row) {
    upgradeInfoText->SetText(fmt::format("<color={}>{}</color> <color={}>{}</color>",
                                         ColorExtensions::GetHex(valueColor), FormatUpgradePreview(row),
                                         ColorExtensions::GetHex(titleColor), Localize(row.Title)));
}

} // namespace battle
