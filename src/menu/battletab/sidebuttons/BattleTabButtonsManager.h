#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

class EventButton;
class InfoPanelController;
class RightUI;

/// Decides which of the buttons beside the chapter's island are shown, and what a tap on each opens.
class BattleTabButtonsManager : public SceneSingleton<BattleTabButtonsManager> {
public:
    static constexpr float PlayButtonHandAnnouncementTimeout = 15;
    static constexpr float PlayButtonHandPopupTimeout = 15;
    static constexpr float PlayButtonHandTutorialTimeout = 20;

    static bool OfflineEarningAvailable();
    static bool LuckySpinAvailable();
    static bool LuckySpinIntractable();
    static bool SubscriptionButtonAvailable();

    Ref<Button> OfflineEarningButton() const { return offlineEarningButton; }
    Ref<SceneObject> QuestButtonView() const { return questButtonView; }

    void CheckAvailability();
    void SetSubscriptionButtonState();
    /// Points a new player at the Battle button, once the menu has nothing else to say.
    void ShowPlayButtonHand() { Start(PlayButtonHandRoutine()); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;

private:
    Task<> RefreshEverySecond();
    void CheckForOfflineEarning();
    Task<> PlayButtonHandRoutine();

    Ref<Button> offlineEarningButton;
    Ref<SceneObject> lockBadgeView, lockOverlay;
    Ref<Button> optionMenuButton;
    Ref<InfoPanelController> optionsMenuView;
    Ref<EventButton> luckySpinButton;
    Ref<Button> subscriptionButton;
    Ref<SceneObject> questButtonView, subscribeBadge;
    Ref<RightUI> rightUI;
    FIELDS(offlineEarningButton, lockBadgeView, lockOverlay, optionMenuButton, optionsMenuView, luckySpinButton,
           subscriptionButton, questButtonView, subscribeBadge, rightUI)
};

} // namespace menu
