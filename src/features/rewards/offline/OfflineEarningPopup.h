#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
} // namespace engine

namespace features {

class OfflineEarningUI;
class QuickEarningUI;

/// Shows and pays what built up while the player was away, and leads to the quick earning.
class OfflineEarningPopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::OfflineEarningPopup; }
    void Show(ScreenDataPtr data) override;

    Ref<features::OfflineEarningUI> OfflineEarningUI() const { return offlineEarningUI; }
    Ref<Button> ClaimButton() const;

    void OnClaimClicked();
    void TryOpenQuickEarning();
    /// Moves the start of the window that many hours back.
    static void AddHours(int hours);
    static void OnWatchedAd() { AddHours(2); }

    void OnCreated() override;

private:
    void RestartSequence();
    Task<> CalculateOfflineSequence();

    Ref<features::OfflineEarningUI> offlineEarningUI;
    Ref<QuickEarningUI> quickEarningUI;
    Ref<Button> quickEarningButton;
    Ref<SceneObject> quickEarningBadg;
    bool disableCooldown = false;
    FIELDS(offlineEarningUI, quickEarningUI, quickEarningButton, quickEarningBadg, disableCooldown)

    TaskHandle sequence;
};

} // namespace features
