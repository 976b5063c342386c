#pragma once

#include "data/rewards/DataRewardResult.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class ScrollView;
class Text;
} // namespace engine

namespace foundation {
class LoadingButton;
}

namespace app {
class ChestRewardView;
}

namespace battle {

class DamageStatsPanelView;
class FinishReportTabView;
class ItemRewardUI;

/// Closes every battle, won or lost: the kills, the wave reached, what was earned and who dealt the damage. The
/// rewards are already granted.
class FinishMessageView : public Component {
public:
    /// The preference that, at 1, has the menu ask for a rating.
    static constexpr const char* kRateUsKey = "rateus";

    void InitView();
    /// `waveNumber` counts from 1.
    Task<> Show(int kills, int waveNumber, bool win, std::optional<DataRewardResult> result, bool isChestAvailable);
    void Hide();

private:
    void ShowShareButton();
    void CountKills(int kills);
    void UpdateRewardItems(const DataRewardResult& result);
    void ShowTitle(bool win);
    Task<> Leave();
    void GoOn();
    void OnShareClick();

    Ref<Text> killsText;
    Ref<Text> waveText;
    Ref<Text> titleText;
    Ref<LoadingButton> continueButton;
    Ref<Image> backTitleImage;
    Ref<SceneObject> winDecor;
    Ref<SceneObject> lossDecor;
    float killCountAnimationDelay = 0.3f;
    float killCountAnimationDuration = 1;
    Ref<ScrollView> rewardsScrollView;
    Ref<SceneObject> noRewardsNote;
    Ref<app::ChestRewardView> chestRewardView;
    Ref<DamageStatsPanelView> damageStatsPanelView;
    Ref<FinishReportTabView> tabView;
    Ref<Button> _shareButton;
    Ref<Text> _shareButtonLable;
    FIELDS(killsText, waveText, titleText, continueButton, backTitleImage, winDecor, lossDecor, killCountAnimationDelay,
           killCountAnimationDuration, rewardsScrollView, noRewardsNote, chestRewardView, damageStatsPanelView, tabView,
           _shareButton, _shareButtonLable)

    Tween _killCountSequence;
    TaskHandle leaving;
};

} // namespace battle
