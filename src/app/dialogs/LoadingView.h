#pragma once

#include "app/dialogs/ELoadingType.h"

namespace engine {
class Button;
}

namespace app {

/// The full-screen overlay that is up while the player waits for something.
class LoadingView : public Component {
public:
    void OnCreated() override;

    /// Chooses the look; the navigation shows and hides the view.
    void ShowLoading(ELoadingType type);
    /// Runs once, when the close button is pressed.
    void SetCloseAction(std::function<void()> action) { _onCloseAction = std::move(action); }

private:
    void Close();

    Ref<Button> closeButton;
    Ref<SceneObject> loading;
    Ref<SceneObject> connection;
    Ref<SceneObject> purchase;
    FIELDS(closeButton, loading, connection, purchase)

    std::function<void()> _onCloseAction;
};

} // namespace app
