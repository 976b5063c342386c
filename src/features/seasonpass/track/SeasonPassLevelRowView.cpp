/*
 * Draws one level of the track and animates its unlocking. Bind sets the resting look for a level
 * that is reached, next in line or still locked, and passes the binding on to the reward slots of
 * its lanes. PlayUnlockProgressAsync paints the way from locked to reached over that look through
 * ShowUnlock, while OnFrame, which pulses the current step, stays out. The unlock flag shared by
 * these three keeps a bind in mid-animation from moving the boundary back.
 */
#include "features/seasonpass/track/SeasonPassLevelRowView.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/seasonpass/track/SeasonPassLevelCelebrationView.h"
#include "features/seasonpass/track/SeasonPassRewardSlotView.h"
#include "features/seasonpass/views/SeasonPassEasing.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"
#include <cmath>

namespace features {

using namespace SeasonPassEasing;

namespace {

// With the upper anchor at 1, an amount of 0.25 puts the lower one at 0.75 and fills the top
// quarter. Zero offsets make the image end exactly at its anchors.
void SetTopDownFill(Ref<Image> image, float amount) {
    image->SetActive(amount > 0);
    const Ref<RectTransform> rect = RectTransform::Of(image);
    rect->SetAnchorMin({rect->AnchorMin().x, 1 - amount});
    rect->SetOffsets(Vec2(0), Vec2(0));
}

} // namespace

REGISTER_COMPONENT(SeasonPassLevelRowView)

void SeasonPassLevelRowView::OnCreated() {
    restingHeight = RectTransform::Of(this)->Size().y;
    progressBoundaryBasePosition = RectTransform::Of(progressBoundary)->AnchoredPosition();
    unlockNowButton->onClick.Subscribe(this, [this] { unlockNowRequested(); });
    for (const Lane& lane : lanes)
        lane.progressFill->SetColor(lane.reached);
    progressLineFill->SetColor(reachedPath);
}

void SeasonPassLevelRowView::OnDisabled() {
    MoveBoundaryDown(0);
    ShowEntrance(1);
}

void SeasonPassLevelRowView::Bind(const SeasonPassTrackBinding& binding, int level) {
    const bool exists = binding.config.GetLevelConfig(level) != nullptr;
    SetActive(exists);
    if (!exists) return;

    levelText->SetText(SeasonPassUIUtility::FormatNumber(level));
    if (!unlockAnimationActive) {
        MoveBoundaryDown(0);
        celebration->Hide();
    }
    ShowReached(level <= binding.reachedLevel);
    // The fills serve only the unlock animation; at rest the colours from ShowReached carry the
    // state.
    SetProgressReveal(0);
    ShowCurrentStep(level == binding.reachedLevel + 1);
    unlockNowRequested = binding.actions.unlockNowRequested;
    for (const Lane& lane : lanes)
        lane.reward->Bind(binding, lane.track, level);
}

void SeasonPassLevelRowView::ShowReached(bool reached) {
    reachedMarker->SetActive(reached);
    for (const Lane& lane : lanes)
        lane.background->SetColor(reached ? lane.reached : lockedLane);
    progressLine->SetColor(reached ? reachedPath : lockedPath);
    levelMarker->SetColor(reached ? reachedPath : lockedLevelMarker);
}

void SeasonPassLevelRowView::ShowCurrentStep(bool isCurrent) {
    // Only the change to current starts the reveal, so binding the same row again does not replay
    // it.
    if (isCurrent && !progressBoundaryActive) {
        progressBoundaryStartedAt = Time::RealNow();
        progressBoundary->GetTransform()->SetLocalScale({boundaryInitialScale, 1, 1});
    }
    progressBoundaryActive = isCurrent;
    progressBoundary->SetActive(isCurrent);
    currentStepMarker->SetActive(isCurrent);
    RectTransform::Of(this)->SetSize(kVertical, restingHeight + (isCurrent ? currentStepRoom : 0));
    unlockNowButton->SetInteractable(isCurrent);
}

void SeasonPassLevelRowView::OnFrame() {
    if (!progressBoundaryActive || unlockAnimationActive) return;
    SetScale(currentStepMarker, 1 + currentMarkerPulseAmount * Wave(currentMarkerPulseSpeed));
    const float width = OutCubic(ProgressSince(progressBoundaryStartedAt, boundaryRevealDuration));
    progressBoundary->GetTransform()->SetLocalScale({std::max(width, boundaryInitialScale), 1, 1});
    progressBoundary->SetAlpha(boundaryBaseAlpha + boundaryPulseAmount * Wave(boundaryPulseSpeed));
}

Task<> SeasonPassLevelRowView::PlayEntranceAsync(float delay) {
    return Animate(entranceDuration, [this](float u) { ShowEntrance(u); }, delay);
}

void SeasonPassLevelRowView::ShowEntrance(float progress) {
    canvasGroup->SetAlpha(progress * entranceAlphaMultiplier);
    SetScale(this, LerpUnclamped(entranceStartScale, 1.0f, BackOut(progress, entranceOvershoot)));
}

Task<> SeasonPassLevelRowView::PlayUnlockProgressAsync(std::function<void(float)> progress) {
    if (unlockAnimationActive) co_return;
    unlockAnimationActive = true;
    // The next bind puts the rest of an interrupted fill right.
    const Finally finish([this] {
        // Reset on the way out of the coroutine, also when it is dropped before its end; the
        // marker may be gone by then.
        unlockAnimationActive = false;
        if (reachedMarker) SetScale(reachedMarker, 1);
    });

    // This also takes away the extra height, so the boundary travels over the resting row, and it
    // hides the boundary, which is why that is switched on again below.
    ShowCurrentStep(false);
    ShowReached(false);
    progressBoundary->SetActive(true);
    SetScale(progressBoundary, 1);
    // The reference to the callback stays valid, as the parameter lives in the coroutine frame
    // until the await below is over.
    const auto step = [this, &progress](float u) {
        const float eased = SmoothStep(0, 1, u);
        ShowUnlock(eased);
        progress(eased);
    };
    co_await Animate(unlockDuration, step);
}

void SeasonPassLevelRowView::ShowUnlock(float progress) {
    SetProgressReveal(progress);
    MoveBoundaryDown(progress * RectTransform::Of(this)->Size().y);
    levelMarker->SetColor(Lerp(lockedLevelMarker, reachedPath, progress));
    if (progress < reachedMarkerRevealStart) return;
    reachedMarker->SetActive(true);
    // From 0.82 on the marker swells and settles: at 0.91 the sine is 1 and the scale 1.22, and at
    // 1 it is back to 1.
    const float punch = std::sin(InverseLerp(reachedMarkerRevealStart, 1, progress) * kPi);
    SetScale(reachedMarker, 1 + reachedMarkerPunchAmount * punch);
}

Task<> SeasonPassLevelRowView::PlayCelebrationAsync() {
    return celebration->PlayAsync();
}

void SeasonPassLevelRowView::SetProgressReveal(float amount) {
    for (const Lane& lane : lanes)
        SetTopDownFill(lane.progressFill, amount);
    SetTopDownFill(progressLineFill, amount);
}

void SeasonPassLevelRowView::MoveBoundaryDown(float distance) {
    RectTransform::Of(progressBoundary)->SetAnchoredPosition(progressBoundaryBasePosition - Vec2(0, distance));
}

} // namespace features
