#include "battle/ui/hand/DeckItemUpgradeStatTextView.h"

#include "app/text/DynamicTexts.h"
#include "battle/ui/hand/StatTexts.h"
#include "engine/core/Format.h"
#include "engine/ui/Text.h"
#include "foundation/graphics/ColorExtensions.h"
#include "foundation/text/StringHelper.h"

namespace battle {

REGISTER_COMPONENT(DeckItemUpgradeStatTextView)

void DeckItemUpgradeStatTextView::UpdateView(const DeckItemTurretUpgradeStat& row) {
    std::string change = FormatUpgradePreview(row);
    // Isolated, so that the sign stays in front of its number in a right-to-left line.
    if (StringHelper::IsLanguageRightToLeft()) change = "\u2066" + change + "\u2069";
    upgradeInfoText->SetText(fmt::format("<color={}>{}</color> <color={}>{}</color>",
                                         ColorExtensions::GetHex(valueColor), change,
                                         ColorExtensions::GetHex(titleColor), app::Localize(row.Title)));
}

} // namespace battle
