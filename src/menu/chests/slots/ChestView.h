#pragma once

#include "engine/tween/Sequence.h"
#include "menu/chests/slots/ChestSlotTypes.h"

namespace engine {
class Button;
class RectTransform;
class Text;
} // namespace engine

namespace app {
class ChestIconView;
}

namespace menu {

struct ChestViewData {
    ChestViewState state = ChestViewState::None;
    ChestType chestType = ChestType::None;
};

/// The objects that a slot shows in one state.
struct ChestVisualBinding {
    ChestViewState state = ChestViewState::None;
    std::vector<Ref<SceneObject>> visuals;
    FIELDS(state, visuals)
};

/// One chest slot on the battle tab: the chest, the decorations of its state, and a cover while the device is offline.
class ChestView : public Component {
public:
    static constexpr float ChestFallFromHeightY = 80;
    static constexpr float ChestOvershootY = 12;

    Event<Ref<ChestView>> OnChestClicked;

    void SetState(ChestViewState state);
    /// Shows the chest's picture. The record's state only says whether there is one.
    void UpdateView(const ChestViewData& chestViewData);
    void UpdateTimerDisplay(TimeSpan remaining);
    void UpdateGemCost(int gemCost);

    ChestViewState CurrentState() const { return currentState; }
    Ref<Button> ChestButton() const { return chestButton; }

    /// Raises the picture, for `PlayTutorialHighlightAnimation` to drop it.
    void PrepareTutorialHighlight();
    void PlayTutorialHighlightAnimation();
    void StopTutorialHighlightAnimation(bool resetToRest);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowDecorations();
    void FollowConnection();
    void UpdateOfflineLock();

    std::vector<ChestVisualBinding> visuals;
    Ref<app::ChestIconView> chestIconView;
    /// What the tutorial drops; it rests at (0, 0).
    Ref<RectTransform> picture;
    Ref<Button> chestButton;
    Ref<SceneObject> tutorialText;
    Ref<SceneObject> offlineLock;
    Ref<Button> offlineLockButton;
    Ref<Text> timerText;
    Ref<Text> gemCostText;
    /// How long the chest will take, shown until its unlock starts.
    Ref<Text> unlockHoursText;
    FIELDS(visuals, chestIconView, picture, chestButton, tutorialText, offlineLock, offlineLockButton, timerText,
           gemCostText, unlockHoursText)

    ChestViewState currentState = ChestViewState::None;
    /// Follows the connection with a short delay, so that the cover does not flicker.
    bool isOffline = false;
    /// It unlocks at once, so it is never covered.
    bool holdsTutorialChest = false;
    Sequence _highlightSequence;
};

} // namespace menu
