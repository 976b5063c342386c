#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace app {

/// The links to the privacy policy and the licence agreement; with an accept button, the consent that a player gives
/// once.
class PrivacyPolicyPopUp : public Component {
public:
    void OnBound() override;

    /// Shows the panel; false when there is none.
    bool Init(std::function<void()> confirmAction);

private:
    void Confirm();

    OptionalRef<SceneObject> panel;
    OptionalRef<Button> _acceptButton;
    OptionalRef<Button> _policyButton;
    OptionalRef<Button> _eulaButton;
    OptionalRef<Text> privacyText;
    FIELDS(panel, _acceptButton, _policyButton, _eulaButton, privacyText)

    std::function<void()> _onConfirm;
};

} // namespace app
