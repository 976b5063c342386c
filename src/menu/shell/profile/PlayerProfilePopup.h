#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

class ProfileStatTile;

/// The player's name, level and progress, with the way to a new name.
class PlayerProfilePopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::PlayerProfilePopUp; }
    void Show(ScreenDataPtr data) override;
    void OnCreated() override;

private:
    void ShowPlayerInfo();

    Ref<Button> closeButton, changeNameButton;
    Ref<Text> playerNameText, playerCurrentLevelText;
    Ref<SceneObject> subscriptionButton;
    std::vector<Ref<ProfileStatTile>> progressTiles, campaignTiles;
    FIELDS(closeButton, changeNameButton, playerNameText, playerCurrentLevelText, subscriptionButton, progressTiles,
           campaignTiles)
};

} // namespace menu
