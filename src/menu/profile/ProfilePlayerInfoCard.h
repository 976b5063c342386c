#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

/// The profile's card of the player's name and level, with the way to a new name.
class ProfilePlayerInfoCard : public Component {
public:
    void UpdateView();

    void OnCreated() override;

private:
    Ref<Text> playerNameText, playerCunrrentLevelText;
    Ref<Button> changeNameButton;
    Ref<SceneObject> subscriptionButton;
    FIELDS(playerNameText, playerCunrrentLevelText, changeNameButton, subscriptionButton)
};

} // namespace menu
