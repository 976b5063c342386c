#pragma once

#include "battle/ui/hand/DeckItemStats.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace battle {

/// One row on the back of a card.
class DeckItemInfoStatView : public Component {
public:
    void InitView(const StatData& stat);
    void InitView(const DeckItemTurretUpgradeStat& row);
    void Enable() { SetActive(true); }
    void Disable() { SetActive(false); }

private:
    Ref<Image> statIcon;
    Ref<Text> statTitleText;
    Ref<Text> statValueText;
    FIELDS(statIcon, statTitleText, statValueText)
};

} // namespace battle
