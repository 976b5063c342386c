#pragma once

#include "features/seasonpass/service/SeasonPassSnapshot.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
} // namespace engine

namespace features {

/// The top of the page: the season's name, the time left, the progress to the next level, and the rules.
class SeasonPassHeaderView : public Component {
public:
    void Bind(const SeasonPassConfigSO& config, const SeasonPassSnapshot& snapshot);
    void UpdateRemaining(DateTime endUtc);
    /// A score on its way to that level's threshold.
    void SetAnimatedProgress(const SeasonPassConfigSO& config, int score, int targetLevel);
    void SetArtworkScale(float factor);
    void ShowInfo() { infoPanel->SetActive(true); }
    void HideInfo() { infoPanel->SetActive(false); }

    void OnCreated() override;

private:
    Ref<Image> artwork;
    Ref<Text> seasonNumberText;
    Ref<Text> seasonTitleText;
    Ref<Text> remainingTimeText;
    Ref<Text> levelText;
    Ref<Text> progressText;
    Ref<Slider> progressSlider;
    Ref<Button> infoButton;
    Ref<SceneObject> infoPanel;
    Ref<Button> infoCloseButton;
    FIELDS(artwork, seasonNumberText, seasonTitleText, remainingTimeText, levelText, progressText, progressSlider,
           infoButton, infoPanel, infoCloseButton)
};

} // namespace features
