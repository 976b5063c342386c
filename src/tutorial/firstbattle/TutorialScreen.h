#pragma once

#include "battle/flow/GameUIState.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "foundation/runtime/RuntimeVariables.h"

namespace engine {
class Animator;
class Canvas;
class Text;
} // namespace engine

namespace tutorial {

class TutorialMaskController;

/// Above the cards, or at the bottom of the screen.
enum class GuidePlace { CardSuggest, Bottom };

/// What the first battle lays over the battle screen, and the controls of that screen which its steps take over.
class TutorialScreen : public Component {
public:
    Asset<SORuntimeVarRectTransform> targetDeckCardRT, targetConfirmTurretButtonRT, targetRotateTurretButtonRT,
        targetAbilityButtonRT;
    Asset<SORuntimeVarButton> targetDeckCardButton, targetConfirmTurretButton, targetRotateTurretButton,
        targetAbilityButton, targetCancelButton;
    /// From a button's middle to the fingertip.
    Vec2 rotateButtonHandOffset{0};
    Vec2 confirmButtonHandOffset{0};
    Vec2 abilityButtonHandOffset{0};
    Vec2 cardHandOffset{0};

    /// Does nothing when that text is already up.
    void ShowGuideText(const std::string& key, GuidePlace place);
    void HideGuideText();
    /// Empty while none is shown.
    const std::string& GuideTextKey() const { return guideTextKey; }

    /// Dims everything else, and lets touches through to that control only.
    void ShowMask(Ref<RectTransform> control);
    void HideMask();
    /// Swallows every touch for that many frames.
    Task<> BlockInput(int frames);
    bool IsInputBlocked() const;

    void SetTutorialUIPulse(battle::TutorialUIPulseTarget target);
    void SetCancelInteractable(bool value);
    /// The wave number and the next-wave button.
    void SetPlacementStepIndicatorsVisible(bool visible);

    void OnCreated() override;

private:
    struct Placement {
        Vec2 anchorMin{0}, anchorMax{0}, pivot{0}, anchoredPosition{0};
    };

    void ShowBuildNumber();

    Ref<TutorialMaskController> tutorialMaskController;
    Ref<SceneObject> inputBlocker;
    Ref<Text> messageText;
    /// On the guide text's panel, which is authored in its place above the cards.
    Ref<Animator> messageTextAnim;
    OptionalRef<Text> buildNumberText;
    float guideTextBottomOffset = 160;
    OptionalRef<Canvas> confirmButtonCanvas;
    /// Hidden for the whole battle.
    std::vector<Ref<SceneObject>> currencyViews;
    FIELDS(targetDeckCardRT, targetConfirmTurretButtonRT, targetRotateTurretButtonRT, targetAbilityButtonRT,
           targetDeckCardButton, targetConfirmTurretButton, targetRotateTurretButton, targetAbilityButton,
           targetCancelButton, rotateButtonHandOffset, confirmButtonHandOffset, abilityButtonHandOffset, cardHandOffset,
           tutorialMaskController, inputBlocker, messageText, messageTextAnim, buildNumberText, guideTextBottomOffset,
           confirmButtonCanvas, currencyViews)

    Placement cardSuggestPlacement;
    std::string guideTextKey;
    bool _arePlacementStepIndicatorsHidden = false;
    bool _wasWaveLoadingViewActiveBeforePlacement = false;
};

Task<> WaitFrames(int frames);

} // namespace tutorial
