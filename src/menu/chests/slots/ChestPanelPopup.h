#pragma once

#include "app/navigation/UIPopup.h"
#include "engine/tween/Sequence.h"
#include "menu/chests/slots/ChestPanelDto.h"
#include "menu/chests/slots/ChestSlotTypes.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace app {
class ChestIconView;
class RewardView;
} // namespace app

namespace menu {

class ChestAdButton;
class ChestPanelBarView;

/// The popup of a chest that is not ready: what it may hold, and the actions for its slot's state. It holds no rules;
/// `ChestManager` fills it and keeps it up to date.
class ChestPanelPopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::ChestPanelPopup; }
    using app::UIPopup::Show;
    void Show(const ChestPanelDto& dto, const ChestPanelBarDto& barDto, ChestViewState state);
    void Hide() override { closeWhenOnTop = false; }
    /// Closes this popup and no other: now if it is the top one, or else as soon as it is.
    void Close();

    /// Makes the chest hop.
    void PlayShowAnimation();

    void UpdateGemCosts(int singleCost, int bothCost);
    void UpdateChanceCounts(int deleteCount, int maxDeleteCount, int speedUpCount, int maxSpeedUpCount);
    void UpdateTimer(TimeSpan remaining);
    /// The time until an allowance renews; zero while it has uses left.
    void UpdateDeleteTimer(TimeSpan remaining);
    void UpdateSpeedUpTimer(TimeSpan remaining);

    Ref<ChestPanelBarView> LockedPanelView() const { return lockedBar; }
    Ref<ChestPanelBarView> FreePanelView() const { return freeBar; }

    /// Prints are summed as random ones, because the opening draws their cards anew.
    static RewardItems MergeForPreview(const RewardItems& rewards);

    void OnCreated() override;
    void OnFrame() override;

private:
    void CloseIfOnTop();
    void UpdateRewardViews(const ChestRewardDTO& rewards);
    void UpdatePanelBars(const ChestPanelBarDto& barDto, ChestViewState state);

    Ref<app::ChestIconView> chestIconView;
    Ref<Text> chestChapter;
    Ref<Text> chestWave;
    Ref<Text> chestName;
    Ref<Text> unlockTimeText;
    Ref<SceneObject> unlockTimeRow;
    std::vector<Ref<app::RewardView>> rewardViews;
    Ref<ChestPanelBarView> lockedBar;
    Ref<ChestPanelBarView> unlockingBar;
    Ref<ChestPanelBarView> queuedBar;
    Ref<ChestPanelBarView> freeBar;
    Ref<ChestAdButton> deleteChestButton;
    Ref<Button> closeButton;
    FIELDS(chestIconView, chestChapter, chestWave, chestName, unlockTimeText, unlockTimeRow, rewardViews, lockedBar,
           unlockingBar, queuedBar, freeBar, deleteChestButton, closeButton)

    Sequence chestTween;
    std::function<void()> onDeleteChestButtonClicked;
    bool closeWhenOnTop = false;
};

} // namespace menu
