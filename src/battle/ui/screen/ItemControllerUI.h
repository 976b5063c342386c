#pragma once

#include "foundation/Prelude.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class Button;
} // namespace engine

namespace battle {

/// The buttons for a selected placed item: delete, turn and move the rally flag. Delete asks once more.
class ItemControllerUI : public Component, public IUIView {
public:
    void InitView() override;
    void Show(bool hasFlag, bool hasRotation);
    void Hide() { SetActive(false); }

private:
    void SetAsking(bool asking);
    void OnFlagClick();
    void OnRotationClicked();
    void OnDeleteClick();
    void OnConfirmButtonClick();
    void OnCancelButton();

    Ref<Button> flagButton;
    Ref<Button> rotationButton;
    Ref<Button> deleteButton;
    Ref<Button> confirmButton;
    Ref<Button> cancelButton;
    Ref<SceneObject> flagParent;
    Ref<SceneObject> rotationParent;
    Ref<SceneObject> deleteParent;
    Ref<SceneObject> confirmParent;
    Ref<SceneObject> cancelParent;
    FIELDS(flagButton, rotationButton, deleteButton, confirmButton, cancelButton, flagParent, rotationParent,
           deleteParent, confirmParent, cancelParent)
};

} // namespace battle
