#pragma once

#include "app/navigation/UIScreenName.h"
#include "features/seasonpass/service/SeasonPassSnapshot.h"

namespace engine {
class Button;
class CanvasGroup;
class Slider;
class Text;
} // namespace engine

namespace features {

/// The season pass on the battle tab: its progress, or a plaque while rewards wait. It also opens the announcements
/// of a season's end and start when the menu is quiet.
class SeasonPassMainMenuWidget : public Component {
public:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void Refresh(const SeasonPassSnapshot& newSnapshot);
    void HandleScoreAdded(int amount);
    void SetClaimMode(bool claimReady);
    void UpdateProgressDisplay();
    Task<> PlayScoreGain(int amount);
    Task<> AnimateFill(float to, float duration);
    bool HasPendingAnnouncement() const;
    void TryShowPendingAnnouncement();
    void ShowPendingAnnouncement(app::PopupMode mode);
    void OpenSeasonPass();

    Ref<SceneObject> root;
    Ref<Button> openButton;
    Ref<Text> seasonText;
    Ref<SceneObject> progressGroup;
    Ref<Slider> progressSlider;
    Ref<Text> progressText;
    Ref<Text> levelText;
    Ref<Text> scoreGainText;
    Ref<SceneObject> claimPlaque;
    Ref<Text> claimCountText;
    Ref<SceneObject> badge;
    Ref<SceneObject> animatedPassIcon;
    Ref<CanvasGroup> claimGlow;
    FIELDS(root, openButton, seasonText, progressGroup, progressSlider, progressText, levelText, scoreGainText,
           claimPlaque, claimCountText, badge, animatedPassIcon, claimGlow)

    SeasonPassSnapshot snapshot;
    TaskHandle scoreAnimation;
    double nextAnnouncementCheck = 0;
};

} // namespace features
