#pragma once

#include "battle/ui/hand/DeckItemStats.h"

namespace battle {

class DeckItemUpgradeStatTextView;

/// The lines on an upgrade card's face that say what it changes.
class DeckItemUpgradeStatText : public Component {
public:
    /// Rows beyond the last line are not shown.
    void InitView(const UpgradeRows& rows);
    void HideView() { InitView({}); }

private:
    std::vector<Ref<DeckItemUpgradeStatTextView>> statTextViews;
    FIELDS(statTextViews)
};

} // namespace battle
