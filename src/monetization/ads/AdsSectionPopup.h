#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
}

namespace monetization {

/// Tells the player, from the shop, how to be rid of ads.
class AdsSectionPopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::AdSectionPopup; }
    void OnCreated() override;

private:
    OptionalRef<Button> closeButton;
    FIELDS(closeButton)
};

} // namespace monetization
