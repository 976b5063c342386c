#pragma once

#include "battle/ui/hand/DeckItemStats.h"

namespace engine {
class Image;
class RectTransform;
class Text;
} // namespace engine

namespace battle {

class DeckItemInfoStatView;

/// The back of a card: a tower's stats, what an upgrade changes, or a description.
class DeckItemInfo : public Component {
public:
    /// `turretType` decides which stats are hidden; `None` on a tower's card makes it that tower's upgrade.
    void InitView(const DeckItemContentDto& content, TurretType turretType);
    void Show();
    void Hide();
    bool IsShown() const;

private:
    void ShowRows(const DeckItemContentDto& content, TurretType turretType);
    void InitTurretDisplay(const BaseItemData& card, TurretType turretType);
    void InitAbilityDisplay(const AbilityData& ability);
    void ShowUpgradeTitle(const std::string& nameKey);
    void ShowSummary(const std::string& textKey);
    void ResetUI();

    Ref<RectTransform> root;
    std::vector<Ref<DeckItemInfoStatView>> deckItemInfoStatView;
    Ref<Text> deckItemNameText;
    Ref<Image> deckItemIcon;
    Ref<RectTransform> panelDetailRoot;
    Ref<Text> detailText;
    Ref<Image> deckItemIconLarge;
    Ref<Text> upgradeTitlePanel;
    /// Says above the stats what the tower does, if there is room.
    Ref<Text> summaryText;
    FIELDS(root, deckItemInfoStatView, deckItemNameText, deckItemIcon, panelDetailRoot, detailText, deckItemIconLarge,
           upgradeTitlePanel, summaryText)
};

} // namespace battle
