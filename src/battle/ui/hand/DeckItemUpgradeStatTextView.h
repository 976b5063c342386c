#pragma once

#include "battle/ui/hand/DeckItemStats.h"

namespace engine {
class Text;
} // namespace engine

namespace battle {

/// One line of an upgrade card's face, such as "+20 Damage".
class DeckItemUpgradeStatTextView : public Component {
public:
    void UpdateView(const DeckItemTurretUpgradeStat& row);

private:
    Ref<Text> upgradeInfoText;
    Color valueColor = Color::Green();
    Color titleColor{1, 1, 1, 1};
    FIELDS(upgradeInfoText, valueColor, titleColor)
};

} // namespace battle
