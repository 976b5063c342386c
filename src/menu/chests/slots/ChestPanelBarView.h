#pragma once

#include "menu/chests/slots/ChestPanelDto.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

class ChestAdButton;

/// The actions of the chest panel for one state of the slot. Each bar has only some of the buttons and texts.
class ChestPanelBarView : public Component {
public:
    void InitView(const ChestPanelBarDto& dto);

    void UpdateTimer(TimeSpan remaining);
    void UpdateGemCosts(int singleCost, int bothCost);
    void UpdateSpeedUpTimer(TimeSpan remaining);
    void UpdateSpeedUpChanceCount(int speedUpCount, int maxSpeedUpCount);

    Ref<Button> StartUnlockButton() const { return startUnlockButton; }
    /// The one that opens a free chest.
    Ref<Button> OpenNowButton() const { return openNowFreeButton; }
    Ref<SceneObject> Root() const { return Owner(); }

    void OnCreated() override;

private:
    std::vector<Ref<Button>> OpenButtons() const;
    void OnStartUnlockButton();
    void OnOpenNowButton();

    OptionalRef<Button> startUnlockButton;
    OptionalRef<Button> openNowButton;
    OptionalRef<Button> openNowFreeButton;
    OptionalRef<Button> openBothButton;
    OptionalRef<ChestAdButton> speedUpButton;
    OptionalRef<Text> totalUnlockTimeText;
    OptionalRef<SceneObject> totalUnlockTimeRow;
    OptionalRef<Text> currentUnlockTimeText;
    OptionalRef<Text> currentCostInGemsText;
    OptionalRef<Text> currentCostInGemsBothText;
    FIELDS(startUnlockButton, openNowButton, openNowFreeButton, openBothButton, speedUpButton, totalUnlockTimeText,
           totalUnlockTimeRow, currentUnlockTimeText, currentCostInGemsText, currentCostInGemsBothText)

    ChestPanelBarDto cachedPanelBarDto;
};

} // namespace menu
