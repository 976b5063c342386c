/*
 * Holds what the pages of the popup share: badge and chest refresh, claiming chests together, and
 * the motions when a page is selected. SetSelected switches a page on or off, and switching it on
 * also starts the routines for the time text and the scroll position. The slide of the content and
 * the fades of its items live in one sequence, so they end together when it is completed.
 */
#include "features/rewards/tabs/RewardTab.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Layout.h"
#include "features/rewards/chests/RewardChestButton.h"
#include "features/rewards/quests/QuestState.h"
#include "features/rewards/tabs/RewardTrack.h"
#include "features/rewards/views/RewardResultPopup.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/frame/bars/BadgeView.h"
#include "menu/shop/rewards/RewardClaims.h"

#include <algorithm>

namespace features {
namespace {

constexpr float kTabSelectionScale = 1.02f;
constexpr float kContentEnterDrop = 10;
// The countdowns show nothing finer than minutes, so a text runs late by about ten seconds at the
// most.
constexpr double kTimeTextSeconds = 10;

} // namespace

REGISTER_COMPONENT(RewardTab)

void RewardTab::MergeRewards(RewardItems& target, const RewardItems& rewards) {
    for (const RewardItemDTO& reward : rewards) {
        // All three have to match. Coins of 5 and 10 with equal index and text become one entry of
        // 15, while two different cards stay apart. New entries join the target at once, so
        // repeats within the rewards merge too.
        const auto same = std::ranges::find_if(target, [&](const RewardItemDTO& item) {
            return item.rewardType == reward.rewardType && item.Index == reward.Index && item.text == reward.text;
        });
        if (same == target.end())
            target.push_back(reward);
        else
            same->amount += reward.amount;
    }
}

bool RewardTab::IsAnyQuestRewardAvailable() const {
    return HasQuestToClaim(DataCollectionPeriod::Lifetime);
}

void RewardTab::UpdateUI() {
    badge->UpdateBadge(IsBadgeActive() ? BadgeType::Alert : BadgeType::None);
    // A page without chests has no track.
    if (track) track->RefreshChestStates();
    UpdateTimeText();
}

void RewardTab::ClaimAvailableChests(Ref<RewardChestButton> clickedButton) {
    if (!track || !clickedButton->CanClaimInBatch()) return;
    RewardItems granted;
    // One tap claims all the chests that are ready, not just the tapped one, and their goods end
    // up in one list for a single popup.
    for (const Ref<RewardChestButton>& chest : track->ClaimableChests())
        MergeRewards(granted, chest->ClaimForBatch());
    if (granted.empty()) return;
    menu::CompleteRewardClaim();
    RewardResultPopup::Open()->ShowRewards(granted);
    // Raised once for the whole batch and after the claims, because RewardTabController answers it
    // by refreshing all tabs.
    RewardChestButton::OnChestOpened();
}

void RewardTab::SetSelected(bool isSelected) {
    // Comes first, so the page is active before its motions begin.
    SetActive(isSelected);
    selectedMark->SetActive(isSelected);
    Tabbtn->SetInteractable(!isSelected);
    if (!isSelected) return;
    PlaySelectedTabFeedback();
    PlayShowMotion();
}

void RewardTab::OnEnabled() {
    StartRoutine(KeepTimeTextFresh());
    if (tabScrollRect) StartRoutine(ScrollToTop());
}

void RewardTab::OnDisabled() {
    // Completes the motion rather than halting it, so the content is not left low or half faded
    // for the next time.
    StopShowMotion();
    scrollTween.Stop();
}

Task<> RewardTab::KeepTimeTextFresh() {
    while (true) {
        UpdateTimeText();
        co_await RealSeconds(kTimeTextSeconds);
    }
}

Task<> RewardTab::ScrollToTop() {
    // The layout is rebuilt only after the frame in which the page appeared, so the scroll works
    // with the content's real height.
    co_await EndOfFrame();
    Layout::RebuildNow(tabScrollRect->Content());
    // Leftover momentum would pull against the tween.
    tabScrollRect->StopMovement();
    // A normalized position of 1 is the top.
    scrollTween = TweenUtils::DOVerticalNormalizedPos(tabScrollRect, 1, UIMotion::EnterDuration(),
                                                      {.ease = UIMotion::SoftEasing()});
}

void RewardTab::PlayShowMotion() {
    // Has to come before home is read. If a slide were cut off 4 units below its place, that point
    // would be taken as home and the content would sink a little with each showing.
    StopShowMotion();
    const Ref<RectTransform> rect = RectTransform::Of(content);
    const Vec2 home = rect->AnchoredPosition();
    rect->SetAnchoredPosition(home - Vec2(0, kContentEnterDrop));
    content->SetAlpha(0);
    const TweenOptions soft{.ease = UIMotion::SoftEasing()};
    contentSequence = Sequence::Create(content)
                          .ChainDelay(UIMotion::ContentRevealDelay())
                          .Chain(TweenUtils::DOAnchorPos(rect, home, UIMotion::EnterDuration(), soft))
                          .Group(TweenUtils::DOFade(content, 1, UIMotion::EnterDuration(), soft));
    // Adds to contentSequence, so it can only follow its creation.
    FadeItemsIn();
}

void RewardTab::FadeItemsIn() const {
    // The delay runs on from the chests into the quests. With a reveal delay of 0.1 and a stagger
    // of 0.03, the third item starts at 0.16.
    float delay = UIMotion::ContentRevealDelay();
    for (const Ref<SceneObject>& place : {track ? track->ChestPlace() : nullptr, QuestsParent()}) {
        if (!place) continue;
        for (const Ref<SceneObject>& item : place->Children()) {
            // Each child of both places needs a CanvasGroup for its fade.
            const Ref<CanvasGroup> group = item->GetComponent<CanvasGroup>();
            group->SetAlpha(0);
            contentSequence.Insert(
                delay, TweenUtils::DOFade(group, 1, UIMotion::EnterDuration(), {.ease = UIMotion::SoftEasing()}));
            delay += UIMotion::ContentStaggerDelay();
        }
    }
}

void RewardTab::PlaySelectedTabFeedback() {
    selectionSequence.Stop();
    const Ref<Transform> button = Tabbtn->GetTransform();
    const float seconds = UIMotion::MicroDuration();
    // A pulse stopped halfway can leave the button at, say, 1.01, so the new one starts from the
    // plain size.
    button->SetLocalScale(Vec3(1));
    selectionSequence =
        Sequence::Create(button)
            .Chain(TweenUtils::DOScale(button, kTabSelectionScale, seconds, {.ease = UIMotion::EmphasisEasing()}))
            .Chain(TweenUtils::DOScale(button, 1.0f, seconds, {.ease = UIMotion::SoftEasing()}));
}

} // namespace features
