#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

/// Sends the player to the store for a newer build. A forced prompt cannot be closed.
class ForceUpdatePopup : public app::UIPopup {
public:
    /// Opens the prompt once no other popup is open.
    static void Enqueue(const std::string& releaseVersion, bool forced);

    app::UIScreenName Name() const override { return app::UIScreenName::NewUpdatePopup; }
    void UpdateView(const std::string& releaseVersion, bool forced);
    void OnCreated() override;

private:
    void GoToStore() const;

    Ref<Button> closeButton, openGooglePlayButton;
    Ref<Text> appVersionText, currentReleaseVersionText;
    /// Covers the back tint, a tap on which closes any popup.
    Ref<SceneObject> tintGuard;
    FIELDS(closeButton, openGooglePlayButton, appVersionText, currentReleaseVersionText, tintGuard)

    bool isForced = false;
};

} // namespace menu
