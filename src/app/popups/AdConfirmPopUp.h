#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
}

namespace app {

/// Spare: explains ad tracking before the system asks for it, on the platforms that do.
class AdConfirmPopUp : public Component {
public:
    void OnCreated() override;

    /// Shows the explanation; false when there is none. The callback runs once, when the start-up may go on.
    bool Init(std::function<void()> onContinue);
    void OnConfirm() { ContinueStartup("manual_confirm"); }
    /// For the platform to call once it has sent its own request.
    void OnTrackingAuthorizationRequestSent();

private:
    void ContinueStartup(const std::string& reason);

    OptionalRef<SceneObject> screen;
    Ref<Button> confirmButton;
    FIELDS(screen, confirmButton)

    std::function<void()> _callback;
    bool _hasContinued = false;
};

} // namespace app
