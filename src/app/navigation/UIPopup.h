#pragma once

#include "app/navigation/UIBaseScreen.h"

namespace engine {
class CanvasGroup;
}

namespace app {

/// A screen that opens over the others, above the back tint. The navigation animates it and routes its input.
class UIPopup : public UIBaseScreen {
public:
    /// Awaited before the popup is closed as the top one.
    std::function<Task<>()> onExitAsync;

    UIScreenType ScreenType() const override { return UIScreenType::Popup; }
    /// What the open and close animations scale; a popup may answer an inner panel.
    virtual Ref<Transform> PopupAnimationTarget() const { return GetTransform(); }
    /// The popup's own input group, added if its template has none.
    Ref<CanvasGroup> PopupCanvasGroup();

private:
    Ref<CanvasGroup> _popupCanvasGroupGroup;
};

} // namespace app
