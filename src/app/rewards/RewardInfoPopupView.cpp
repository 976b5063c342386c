/*
 * Fills, opens, animates and closes the reward bubble. Both Show methods clear the old list, set
 * their content and end in Open, which resets the bubble, sizes it and starts the entry animation.
 * While it is open, OnLateFrame looks for a press outside the list and starts Hide. Entry and exit
 * share _currentSequence, so starting one stops the other.
 */
#include "app/rewards/RewardInfoPopupView.h"

#include "app/rewards/RewardResult.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/shop/ShopResources.h"
#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/pointer/PointerRouter.h"
#include "foundation/tween/TweenUtils.h"

namespace app {

REGISTER_COMPONENT(RewardInfoPopupView)

namespace {

const Vec2 kInfoSize{300, 200};
const Vec2 kListBaseSize{200, 200};
constexpr float kListHeight = 120;
constexpr float kWidthPerReward = 100;
constexpr int kMostExtraRewards = 2;

/// An item of the list answers when the finger lifts, so the bubble must still be there.
bool HasPressBegunOutside(Ref<SceneObject> list) {
    return std::ranges::any_of(Input::Touches(), [&](const Touch& touch) {
        if (touch.phase != TouchPhase::Began) return false;
        // A press that hits nothing counts as outside.
        const Ref<SceneObject> pressed = PointerRouter::Raycast(touch.position);
        return !pressed || !pressed->IsInside(list);
    });
}

} // namespace

void RewardInfoPopupView::OnCreated() {
    // Closing by this button does not raise OnInputRecieved; OnLateFrame does that for the presses
    // it finds.
    fullscreenCloseButton->onClick.Subscribe(this, &RewardInfoPopupView::Hide);
    HideInstant();
}

// Widens the bubble by 100 for each reward after the first, up to two. From a base width of 200,
// one reward gives 200, two give 300, and three or more give 400; the rest is reached by
// scrolling. A count of 0 is treated like 1.
Vec2 RewardInfoPopupView::GetDynamicSize(int rewardCount, Vec2 baseSize) {
    const auto extraRewards = static_cast<float>(std::clamp(rewardCount - 1, 0, kMostExtraRewards));
    return baseSize + Vec2(kWidthPerReward * extraRewards, 0);
}

void RewardInfoPopupView::Show(const RewardInfoDto& info) {
    // Removes items left from a chest shown earlier, as the bubble is shared by both kinds of
    // content.
    ClearList();
    titleText->SetText(info.Localize ? Localize(info.Title) : info.Title);
    descriptionText->SetText(info.Localize ? Localize(info.Description) : info.Description);
    Open(kInfoSize, false);
}

void RewardInfoPopupView::Show(const RewardItems& rewards) {
    titleText->SetText(Localize("Rewards"));
    descriptionText->SetText("");
    ClearList();
    for (const RewardItemDTO& reward : rewards) {
        const RewardData* look = AppData::Instance()->shopResources->GetRewardData(reward.rewardType);
        const auto item = RewardTemplate.Instantiate<RewardResult>(RewardsScroll->Content()->Owner());
        item->Init(look ? look->icon : Sprite(), reward.rewardType, std::to_string(reward.amount));
    }
    const Vec2 size = GetDynamicSize(static_cast<int>(rewards.size()), kListBaseSize);
    // The scroll area takes the bubble's width but keeps its own, lower height.
    RectTransform::Of(RewardsScroll)->SetSize({size.x, kListHeight});
    Open(size, true);
}

void RewardInfoPopupView::ClearList() {
    RewardsScroll->Content()->Owner()->DestroyChildren();
    // Movement is stopped before the position is reset, or a list still gliding would drift away
    // from its start.
    RewardsScroll->StopMovement();
    RewardsScroll->Content()->SetAnchoredPosition(Vec2(0));
}

void RewardInfoPopupView::Open(Vec2 size, bool catchesPresses) {
    // Brings alpha and scale back to their closed values, so the entry plays in full even if the
    // bubble was already open or halfway through closing.
    HideInstant();
    RectTransform::Of(Owner())->SetSize(size);
    // A list has to receive presses for scrolling and for its items; a plain text bubble lets them
    // through to what lies below.
    fadeGroup->SetBlocksRaycasts(catchesPresses);
    root->SetActive(true);
    _showFrame = Time::Frame();
    if (useUIMotionConfig) {
        AnimateTo(1, scaleIn, UIMotion::PopupEnterDuration(), UIMotion::PopupOpenEasing());
    } else {
        AnimateTo(1, scaleIn, animationDuration, Ease::OutBounce);
    }
}

void RewardInfoPopupView::Hide() {
    const float duration = useUIMotionConfig ? UIMotion::PopupExitDuration() : exitAnimationDuration;
    const Easing easing = useUIMotionConfig ? UIMotion::PopupCloseEasing() : Easing(Ease::InOutBounce);
    // The root stays active until the exit has played, then goes off.
    AnimateTo(0, scaleOut, duration, easing).OnComplete([this] { root->SetActive(false); });
}

void RewardInfoPopupView::HideInstant() {
    _currentSequence.Stop();
    fadeGroup->SetAlpha(0);
    root->SetLocalScale(Vec3(scaleOut));
    root->SetActive(false);
}

// Scales and fades at the same time, in unscaled time so that a paused game does not freeze the
// bubble. The sequence is returned so that Hide can add its last step.
Sequence RewardInfoPopupView::AnimateTo(float alpha, float scale, float duration, const Easing& easing) {
    _currentSequence.Stop();
    _currentSequence = Sequence::Create(this, {.useUnscaledTime = true})
                           .Chain(TweenUtils::DOScale(root, scale, duration, {.ease = easing}))
                           .Group(TweenUtils::DOFade(fadeGroup, alpha, duration, {.ease = easing}));
    return _currentSequence;
}

void RewardInfoPopupView::OnLateFrame() {
    // The press that opened the bubble must not close it, nor one in the frame after.
    const bool isArmedForDismiss = Time::Frame() > _showFrame + 1;
    // A bubble opened in frame 100 reacts to presses from frame 102 on. The raycast comes last, so
    // it is spared while the bubble is closed.
    if (!root->IsActive() || !isArmedForDismiss || !HasPressBegunOutside(RewardsScroll->Content()->Owner())) return;
    Hide();
    OnInputRecieved();
}

} // namespace app
