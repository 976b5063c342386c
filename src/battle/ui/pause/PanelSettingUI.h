#pragma once

#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class Button;
class CanvasGroup;
class Text;
} // namespace engine

namespace app {
class ToggleView;
}

namespace battle {

/// The battle's settings panel. It pauses the battle while it is open, and is the way to leave one.
class PanelSettingUI : public Component {
public:
    /// Called once by the battle screen.
    void InitView();
    void Show(bool changeTheGameState);
    /// Without `killBlackOverlay` the overlay stays, and so does the pause.
    void Hide(bool killBlackOverlay = true, bool playSfx = true);

private:
    void ShowBoardCounts();
    void AskToLeave();
    void LeaveBattle();

    Ref<SceneObject> panel;
    Ref<CanvasGroup> blackOverlayCanvasGroup;
    Ref<Transform> panelView;
    Ref<Button> homeButton;
    Ref<Button> continueButton;
    Ref<Button> closeButton;
    Ref<Button> openStatsButton;
    Ref<Button> outsideCloseButton;
    Ref<Text> chapterText;
    Ref<Text> TowerCount;
    Ref<Text> RoadCount;
    Ref<Text> versionText;
    Ref<app::ToggleView> soundToggle;
    Ref<app::ToggleView> musicToggle;
    Ref<app::ToggleView> vibrationToggle;
    Ref<app::ToggleView> damageTextToggle;
    /// Off, the durations and eases below take the place of the shared motion presets.
    bool useUIMotionConfig = true;
    float showDuration = UIMotion::PopupEnterDuration();
    float hideDuration = UIMotion::PopupExitDuration();
    Ease showEase = Ease::OutBounce;
    Ease hideEase = Ease::InOutBounce;
    float startScale = 0.92f;
    float overlayAlpha = 0.82f;
    FIELDS(panel, blackOverlayCanvasGroup, panelView, homeButton, continueButton, closeButton, openStatsButton,
           outsideCloseButton, chapterText, TowerCount, RoadCount, versionText, soundToggle, musicToggle,
           vibrationToggle, damageTextToggle, useUIMotionConfig, showDuration, hideDuration, showEase, hideEase,
           startScale, overlayAlpha)

    Sequence _panelSequence;
};

} // namespace battle
