#pragma once

#include "app/navigation/UIPopup.h"
#include "features/rewards/login/RewardState.h"

namespace engine {
class AspectRatioFitter;
class Button;
class RectTransform;
class Text;
} // namespace engine

namespace features {

class RewardTabController;

/// Hosts the login calendar and the three quest tabs. Leaving it collects today's calendar reward.
class DailyRewardPopup : public app::UIPopup {
public:
    static inline Event<> OndailyRewardOpened;
    static inline Event<> OndailyRewardClosed;

    app::UIScreenName Name() const override { return app::UIScreenName::DailyRewardPopup; }
    void Show(ScreenDataPtr data) override;
    void Hide() override;
    /// A new day shows the calendar alone; the player gets all tabs, on the first that has something to claim.
    void SetupView(QuestsPopupPreset preset);
    void Close();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<Button> CloseBtn;
    Ref<RectTransform> TabsLayoutRect;
    Ref<AspectRatioFitter> AspectFitter;
    Ref<Text> NextRewardText;
    Ref<RewardTabController> tabs;
    FIELDS(CloseBtn, TabsLayoutRect, AspectFitter, NextRewardText, tabs)

    bool isGreeting = false;
};

} // namespace features
