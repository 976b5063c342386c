#pragma once

#include "app/navigation/UIPopup.h"
#include "data/rewards/RewardItemDTO.h"

namespace engine {
class Button;
class Text;
class Toggle;
} // namespace engine

namespace features {

class LuckySpinView;
class PanelChanceInfo;

/// The lucky wheel and its ticket shop. A spin is paid, drawn, granted and saved before the wheel turns.
class LuckySpinnerPopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::LuckySpinnerPopup; }
    void Show(ScreenDataPtr data) override;
    void Hide() override;

    void Execute();
    void RefreshView();

    void OnCreated() override;
    void OnDisabled() override;

private:
    void SwitchPanel(Ref<SceneObject> panel);
    void ShowPageButton(Button& button, bool isSelected) const;
    void OnFinishedSpin();

    Ref<LuckySpinView> spinView;
    Ref<Button> spinB, shopB, trySpinButton, closeButton;
    Ref<SceneObject> shopBadge, spinSection, shopSection, touchBlocker, readyVfx;
    Ref<Toggle> skipToggle;
    Ref<Text> ticketsText;
    Ref<PanelChanceInfo> panelChanceInfo;
    Color selectedPageColor, otherPageColor;
    FIELDS(spinView, spinB, shopB, trySpinButton, closeButton, shopBadge, spinSection, shopSection, touchBlocker,
           readyVfx, skipToggle, ticketsText, panelChanceInfo, selectedPageColor, otherPageColor)

    /// The slice of the running spin, and what it gave.
    std::optional<RewardType> currentReward;
    RewardItems currentPrize;
};

} // namespace features
