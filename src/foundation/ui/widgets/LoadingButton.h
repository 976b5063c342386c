#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
}

namespace foundation {

/// A button whose label gives way to an animation while something is awaited.
class LoadingButton : public Component {
public:
    Ref<Button> GetButton() const { return button; }
    void ShowLoading(bool changeInteractable = true) { SetLoading(true, changeInteractable); }
    void HideLoading(bool changeInteractable = true) { SetLoading(false, changeInteractable); }

    void OnCreated() override { loadingAnimation->SetActive(false); }

private:
    void SetLoading(bool loading, bool changeInteractable);

    Ref<Button> button;
    Ref<SceneObject> text;
    Ref<SceneObject> loadingAnimation;
    FIELDS(button, text, loadingAnimation)
};

} // namespace foundation
