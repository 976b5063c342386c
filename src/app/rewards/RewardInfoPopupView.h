/*
 * Declares a bubble with two kinds of content, one text pair or a list of rewards, that share one
 * root, one fade group and one running sequence. Show replaces whatever is on display, Hide plays
 * the exit, and HideInstant skips it.
 */
#pragma once

#include "app/rewards/RewardInfoDto.h"
#include "data/rewards/RewardItemDTO.h"
#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class Button;
class CanvasGroup;
class ScrollView;
class Text;
} // namespace engine

namespace app {

/// The bubble that explains a reward or lists a chest's contents. The next press anywhere closes it.
class RewardInfoPopupView : public Component {
public:
    /// After a press has closed the bubble.
    static inline Event<> OnInputRecieved;

    void Show(const RewardInfoDto& info);
    void Show(const RewardItems& rewards);
    void Hide();
    void HideInstant();
    static Vec2 GetDynamicSize(int rewardCount, Vec2 baseSize);

    void OnCreated() override;
    void OnLateFrame() override;

private:
    void ClearList();
    // Expects the content to be set already; catchesPresses is true for lists only.
    void Open(Vec2 size, bool catchesPresses);
    Sequence AnimateTo(float alpha, float scale, float duration, const Easing& easing);

    Ref<Transform> root;
    Ref<CanvasGroup> fadeGroup;
    Ref<Button> fullscreenCloseButton;
    // When true, durations and easings come from UIMotion and the two durations below are ignored;
    // the scales apply either way.
    bool useUIMotionConfig = true;
    float animationDuration = UIMotion::DefaultPopupEnterDuration;
    float exitAnimationDuration = UIMotion::DefaultPopupExitDuration;
    float scaleIn = 1;
    // Both the scale the entry starts from and the one the exit ends at.
    float scaleOut = 0.8f;
    Ref<Text> titleText;
    Ref<Text> descriptionText;
    Ref<ScrollView> RewardsScroll;
    Prefab RewardTemplate;
    FIELDS(root, fadeGroup, fullscreenCloseButton, useUIMotionConfig, animationDuration, exitAnimationDuration, scaleIn,
           scaleOut, titleText, descriptionText, RewardsScroll, RewardTemplate)

    Sequence _currentSequence;
    // The frame of the last Open, from which OnLateFrame tells whether a press may close the
    // bubble.
    int64_t _showFrame = 0;
};

} // namespace app
