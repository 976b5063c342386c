#pragma once

#include "data/design/chapters/ChapterConfig.h"
#include "data/enums/ChestType.h"
#include "data/rewards/Reward.h"
#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class CanvasGroup;
class Text;
} // namespace engine

namespace app {
class ChestIconView;
}

namespace menu {

class ChestInfoElementView;

/// One kind of chest as a chapter fills it: its prints, and behind the info button all that it holds or may hold.
class ChapterPreviewRewardInfoCard : public Component {
public:
    Event<> onInfoOpened;

    void UpdateView(const ChapterConfig& chapter);
    void CloseInfoPanel();
    void OnButtonInfoClicked();
    void OnCreated() override;

private:
    void SetInfoData(const std::vector<Reward>& contents);

    Ref<Button> infoButton;
    Ref<CanvasGroup> infoPanelCanvas;
    Ref<app::ChestIconView> chestIconView;
    Ref<Text> blueprintCount, greenprintCount;
    ChestType chestType = ChestType::None;
    Prefab rewardTileTemplate;
    Ref<SceneObject> rewardsContent, mayInclude;
    float animDuration = 0.25f;
    Ease animEase = Ease::OutBack;
    FIELDS(infoButton, infoPanelCanvas, chestIconView, blueprintCount, greenprintCount, chestType, rewardTileTemplate,
           rewardsContent, mayInclude, animDuration, animEase)

    std::vector<Ref<ChestInfoElementView>> _rewardViews;
};

} // namespace menu
