/*
 * Listens for granted rewards and, for each blueprint or greenprint won in battle, plays an icon
 * that pops up at the drop, rises level with the pipe and is sucked in. Drops wait in a queue that
 * one coroutine empties, so two never share the pipe. `processingQueue` tells whether that
 * coroutine is running; disabling the component stops it, empties the queue and clears the view
 * together. Initialize has to be called first, since the component does not subscribe before it.
 */
#include "battle/ui/rewards/BlueprintDropController.h"

#include "app/rewards/RewardView.h"
#include "battle/ui/rewards/SuctionPipe.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/tween/Ease.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace battle {

REGISTER_COMPONENT(BlueprintDropController)

namespace {

constexpr const char* kOverlayTemplate = "battle/ui/BlueprintDropOverlay";
constexpr const char* RewardTemplateResource = "battle/ui/BlueprintSuctionReward";
// The pause before the suction and again after the gulp.
constexpr float kBeatSeconds = 0.08f;
/// How far the icon's middle stays from the screen's edges, in icon sizes.
constexpr float kItemMargin = 0.6f;

/// Gives `pose` the eased progress at each frame of real time, up to 1.
Task<> Animate(float duration, Ease ease, std::function<void(float)> pose) {
    // The pose is set before each wait, so the first one applies in the current frame. Progress is
    // clamped before easing because the last step can overshoot the duration.
    for (float elapsed = 0; elapsed < duration;) {
        elapsed += Time::RealDelta();
        pose(Evaluate(ease, Clamp01(elapsed / duration)));
        co_await NextFrame();
    }
    // Ends on the exact final pose, which is the only one given when the duration is zero.
    pose(1);
}

} // namespace

void BlueprintDropController::Initialize() {
    // Sets the flag and tests its old value in one step, so later calls do nothing. It must be set
    // before OnEnabled, which returns at once without it.
    if (std::exchange(initialized, true)) return;
    BuildView();
    // An earlier OnEnabled returned without subscribing, so it is run again by hand.
    OnEnabled();
}

void BlueprintDropController::BuildView() {
    // Without a canvas `pipe` stays null, and PlayDrop then discards each queued drop with a
    // warning.
    const Ref<Canvas> canvas = GetComponentInParent<Canvas>();
    if (!canvas) {
        BetterDebug::LogWarning(
            "[BlueprintDropController] Gameplay Canvas was not found; earned rewards remain recorded.");
        return;
    }
    pipe = Prefab(kOverlayTemplate).Instantiate<SuctionPipe>(canvas->Owner());
    overlayRoot = RectTransform::Of(pipe);
}

void BlueprintDropController::OnEnabled() {
    if (!initialized) return;
    // This can run twice in a row through Initialize; unsubscribing first keeps one handler, so a
    // drop is not shown twice.
    economy::RewardSystem::OnRewardGranted.Unsubscribe(this);
    economy::RewardSystem::OnRewardGranted.Subscribe(this, &BlueprintDropController::HandleRewardGranted);
}

void BlueprintDropController::OnDisabled() {
    // A stopped coroutine never reaches its own clean-up, so it is done here. If `processingQueue`
    // stayed true, no later drop would start the queue again.
    StopAllRoutines();
    processingQueue = false;
    pendingDrops.clear();
    economy::RewardSystem::OnRewardGranted.Unsubscribe(this);
    ResetPresentation();
}

void BlueprintDropController::OnDestroyed() {
    // The overlay is a child of the canvas, not of this component, so it has to be destroyed by
    // hand.
    if (overlayRoot) overlayRoot->Owner()->Destroy();
}

void BlueprintDropController::HandleRewardGranted(const RewardItemDTO& item, SinkSourceReason reason, Vec3 position) {
    if (reason == SinkSourceReason::InGameReward) PresentReward(position, item);
}

void BlueprintDropController::PresentReward(Vec3 worldPosition, const RewardItemDTO& item) {
    if (item.rewardType != RewardType::Blueprint && item.rewardType != RewardType::Greenprint) return;
    pendingDrops.push_back({worldPosition, item});
    // A running queue picks the new drop up by itself; a second routine would move the same pipe
    // at the same time.
    if (!processingQueue && IsActiveAndEnabled()) StartRoutine(ProcessQueue());
}

Task<> BlueprintDropController::ProcessQueue() {
    processingQueue = true;
    while (!pendingDrops.empty()) {
        // Taken out before the wait, because new drops may be pushed while this one plays.
        PendingBlueprintDrop drop = std::move(pendingDrops.front());
        pendingDrops.pop_front();
        co_await PlayDrop(std::move(drop));
    }
    processingQueue = false;
}

// The drop is taken by value, since a reference might not outlive the waits.
Task<> BlueprintDropController::PlayDrop(PendingBlueprintDrop drop) {
    if (!pipe) {
        BetterDebug::LogWarning(
            "[BlueprintDropController] Suction presentation assets are missing; the earned reward remains recorded.");
        co_return;
    }
    overlayRoot->Owner()->SetAsLastSibling();
    // Must come before Mouth is read: Show sizes the pipe, and the mouth's height depends on that
    // size.
    pipe->Show();
    const Vec2 spawn = ClampItemPoint(WorldToOverlayPoint(drop.WorldPosition));
    // The rise ends level with the mouth, so the suction is a straight sideways pull. A spawn at x
    // = 100 ends at 144, unless the clamp holds it back.
    const Vec2 lifted = ClampItemPoint({spawn.x + flightCurveEndOffset, pipe->Mouth().y});
    const Ref<RectTransform> icon = CreateIcon(drop.Reward, spawn);

    co_await Animate(itemPopDuration, Ease::OutBack, [icon](float scale) { icon->SetLocalScale(Vec3(scale)); });
    co_await Animate(pipeEnterDuration, Ease::OutCubic, [this](float progress) { pipe->PoseEntered(progress); });
    co_await AnimateRise(icon, spawn, lifted);
    co_await RealSeconds(kBeatSeconds);
    co_await AnimateSuction(icon, lifted);
    // Clears the last sucking pose and hides the rings, which PoseGulping does not touch.
    pipe->Rest();
    co_await Animate(pipeGulpDuration, Ease::Linear, [this](float progress) { pipe->PoseGulping(progress); });
    co_await RealSeconds(kBeatSeconds);
    // Plays the entrance backwards: `InCubic` on the reversed progress mirrors the `OutCubic` of
    // the arrival.
    co_await Animate(pipeExitDuration, Ease::InCubic, [this](float progress) { pipe->PoseEntered(1 - progress); });
    ResetPresentation();
}

Ref<RectTransform> BlueprintDropController::CreateIcon(const RewardItemDTO& item, Vec2 point) {
    // Held in a member so that ResetPresentation can destroy the icon when the routine is stopped
    // halfway.
    activeRewardView = Prefab(RewardTemplateResource).Instantiate<app::RewardView>(overlayRoot->Owner());
    activeRewardView->Owner()->SetName(std::string("SuctionReward-") + EnumName(item.rewardType));
    activeRewardView->InitView();
    activeRewardView->UpdateView(item);
    activeRewardView->ActiveAmountText(false);
    activeRewardView->SetInfoButtonState(false);
    activeRewardView->SetShineEffectActive(false);

    const Ref<RectTransform> icon = RectTransform::Of(activeRewardView);
    icon->SetSize(Vec2(itemSize));
    icon->SetAnchoredPosition(point);
    icon->SetLocalScale(Vec3(0));
    return icon;
}

Task<> BlueprintDropController::AnimateRise(Ref<RectTransform> icon, Vec2 from, Vec2 to) {
    // The path is a cubic Bézier curve bowed to the right. The bow shrinks near the edge: with a
    // reach of 480 and the farther end at 440 it is 40 instead of 84, which keeps the control
    // points, and so the curve, within reach.
    const float bulge = std::min(flightCurveBulge, std::max(0.0f, ItemReach().x - std::max(from.x, to.x)));
    const Vec2 first{from.x + bulge, Lerp(from.y, to.y, 0.28f)};
    const Vec2 second{to.x + bulge, Lerp(from.y, to.y, 0.82f)};
    // The captures are copies, as the animation outlives this call. Easing is linear because the
    // smoothing is done inside.
    return Animate(itemRiseDuration, Ease::Linear, [=](float progress) {
        const float s = SmoothStep(0, 1, progress);
        const float r = 1 - s;
        icon->SetAnchoredPosition(r * r * r * from + 3 * r * r * s * first + 3 * r * s * s * second + s * s * s * to);
    });
}

Task<> BlueprintDropController::AnimateSuction(Ref<RectTransform> icon, Vec2 from) {
    // The fade needs a CanvasGroup on the root of the reward template.
    const Ref<CanvasGroup> group = icon->GetComponent<CanvasGroup>();
    return Animate(suctionDuration, Ease::Linear, [this, icon, group, from](float progress) {
        // Squaring makes the pull gather speed: at half the time the icon has covered a quarter of
        // the way.
        const float pull = progress * progress;
        icon->SetAnchoredPosition({Lerp(from.x, pipe->Mouth().x, pull), from.y});
        // Full size is kept for the first 86% of the way; the fade below takes only the last 4%.
        icon->SetLocalScale(Vec3(SmoothStep(1, 0.04f, InverseLerp(0.86f, 1, pull))));
        group->SetAlpha(SmoothStep(1, 0, InverseLerp(0.96f, 1, pull)));
        pipe->PoseSucking(progress);
    });
}

Vec2 BlueprintDropController::WorldToOverlayPoint(Vec3 worldPosition) const {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return {0, -0.2f * overlayRoot->Size().y};
    const Vec3 onScreen = camera->WorldToScreenPoint(worldPosition);
    // A point behind the camera has no meaningful place on screen, so a fixed spot on the middle
    // column is used.
    const bool isBehindCamera = onScreen.z < 0;
    return overlayRoot->ScreenToLocal(isBehindCamera ? Screen::Size() * Vec2(0.5f, 0.4f) : Vec2(onScreen));
}

Vec2 BlueprintDropController::ItemReach() const {
    // For an overlay 1000 wide and icons of 98, this is 500 - 58.8 = 441.2 to either side of the
    // middle.
    return overlayRoot->Size() / 2.0f - kItemMargin * itemSize;
}

Vec2 BlueprintDropController::ClampItemPoint(Vec2 point) const {
    return glm::clamp(point, -ItemReach(), ItemReach());
}

void BlueprintDropController::ResetPresentation() {
    if (activeRewardView) activeRewardView->Owner()->Destroy();
    // Cleared so that the next reset, after a drop or on disabling, does not destroy the same view
    // again.
    activeRewardView = nullptr;
    if (pipe) pipe->Hide();
}

} // namespace battle
