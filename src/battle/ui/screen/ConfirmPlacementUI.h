#pragma once

#include "battle/flow/GameUIState.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class Button;
class CanvasGroup;
} // namespace engine

namespace battle {

/// The cancel, rotate and ok buttons that are up while an item is being placed.
class ConfirmPlacementUI : public Component, public IUIView {
public:
    void InitView() override;
    void OnFrame() override;
    void Show(bool rotatable);
    void ShowForTutorial(bool rotatable, bool cancelIntractable);
    void Hide();
    void SetButtonIntractable(bool state);
    void SetOkButton(bool active);
    void SetCancelButtonIntractive(bool state);
    /// Outside the tutorial nothing is ever highlighted.
    void SetTutorialUIPulse(TutorialUIPulseTarget target);

    Ref<Button> OkButton() const { return okButton; }
    Ref<Button> CancelButton() const { return cancelButton; }
    Ref<Button> RotateButton() const { return rotateButton; }

private:
    void OnOkClicked();
    void OnCancelClicked();
    void OnRotateClicked();

    Ref<Button> cancelButton;
    Ref<Button> okButton;
    Ref<Button> rotateButton;
    Ref<SceneObject> rotateParent;
    Ref<SceneObject> okButtonParent;
    /// Greys the ok button, which still answers why it refuses.
    Ref<CanvasGroup> okLook;
    OptionalRef<SceneObject> confirmUIPulseParticle;
    OptionalRef<SceneObject> rotateUIPulseParticle;
    FIELDS(cancelButton, okButton, rotateButton, rotateParent, okButtonParent, okLook, confirmUIPulseParticle,
           rotateUIPulseParticle)
};

} // namespace battle
