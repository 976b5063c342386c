#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {
class BadgeView;
} // namespace menu

namespace features {

/// The menu's button for the calendar and the quests, with a badge while anything there can be claimed.
class DailyPopupButton : public Component {
public:
    static void ShowPopup();

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;

private:
    void CheckRewardsState();

    OptionalRef<menu::BadgeView> notif;
    Ref<Button> button;
    FIELDS(notif, button)

    bool hasStarted = false;
};

} // namespace features
