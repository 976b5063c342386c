#pragma once

#include "app/navigation/UIPopup.h"
#include "data/design/chapters/ChapterConfig.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

class ChapterPreviewRewardInfoCard;
class ChapterPreviewWaveInfoCard;

/// Shows which enemies a chapter sends, and what the chests won in it hold. It grants nothing.
class ChapterPreviewPopUp : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::ChapterPreviewPopUp; }
    void InitView(const ChapterConfig& chapter);
    /// The full-screen button that closes an open list of contents.
    void ActiveInfoCloseButton(bool active);

    void OnCreated() override;

private:
    void ShowWaves(const ChapterConfig& chapter);
    void CloseInfoPanels();

    Ref<Text> titleText;
    Ref<Button> closeButton, closeRewardDetailButton;
    std::vector<Ref<ChapterPreviewRewardInfoCard>> rewardInfoCards;
    Prefab waveCardTemplate;
    Ref<SceneObject> waveCardsParent;
    Ref<ChapterPreviewWaveInfoCard> waveBossInfoCard;
    FIELDS(titleText, closeButton, closeRewardDetailButton, rewardInfoCards, waveCardTemplate, waveCardsParent,
           waveBossInfoCard)

    std::vector<Ref<ChapterPreviewWaveInfoCard>> waveEnemyInfoCards;
};

} // namespace menu
