#pragma once

#include "devtools/console/Controls.h"

namespace devtools {

/// The one-line text console. It takes the cheat console's place, and lies under the popups in which it answers.
class GameConsoleView : public Component {
public:
    void Show();
    void Hide() { root->SetActive(false); }
    void ProcessInput();

    void OnCreated() override;

private:
    Ref<SceneObject> root;
    Ref<InputField> inputField;
    Ref<Button> openButton, okButton, cancelButton;
    FIELDS(root, inputField, openButton, okButton, cancelButton)
};

} // namespace devtools
