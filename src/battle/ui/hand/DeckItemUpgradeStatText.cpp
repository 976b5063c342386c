#include "battle/ui/hand/DeckItemUpgradeStatText.h"

#include "battle/ui/hand/DeckItemUpgradeStatTextView.h"

namespace battle {

REGISTER_COMPONENT(DeckItemUpgradeStatText)

void DeckItemUpgradeStatText::InitView(const UpgradeRows& rows) {
    SetActive(!rows.empty());
    for (size_t i = 0; i < statTextViews.size(); ++i) {
        statTextViews[i]->SetActive(i < rows.size());
        if (i < rows.size()) statTextViews[i]->UpdateView(rows[i]);
    }
}

} // namespace battle
