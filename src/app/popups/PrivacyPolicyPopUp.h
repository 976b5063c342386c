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
    OptionalRef<Button> acceptButton;
    OptionalRef<Button> policyButton;
    OptionalRef<Button> eulaButton;
    OptionalRef<Text> privacyText;
    FIELDS(panel, acceptButton, policyButton, eulaButton, privacyText)

    std::function<void()> onConfirm;
};

} // namespace app
