#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

class ProfileCampaignCard;
class ProfilePLayerProgressCard;
class ProfilePlayerInfoCard;

/// Who the player is and how far they have come, on three cards.
class PlayerProfilePopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::PlayerProfilePopUp; }
    void Show(ScreenDataPtr data) override;

    void OnCreated() override;

private:
    Ref<Button> closeButton;
    Ref<ProfilePlayerInfoCard> playerInfoCard;
    Ref<ProfilePLayerProgressCard> profilePlayerProgressCard;
    Ref<ProfileCampaignCard> profileCampaignCard;
    FIELDS(closeButton, playerInfoCard, profilePlayerProgressCard, profileCampaignCard)
};

} // namespace menu
