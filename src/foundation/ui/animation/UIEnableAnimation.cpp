/*
 * Plays an entrance by capturing the laid-out state, putting the object into a start state and
 * tweening back. `Play` drives this: it captures if needed, stops an earlier run, applies the
 * start, builds the tweens and hands them to one sequence, whose completion calls `Finish`. The
 * captured target is the base for every step, so repeated entrances don't drift. `Stop` only cuts
 * the run short; restoring the target is left to its callers.
 */
#include "foundation/ui/animation/UIEnableAnimation.h"

#include "engine/input/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/scene/SceneExtensions.h"
#include "foundation/tween/TweenUtils.h"

namespace foundation {

using enum UIEnableAnimationType;

REGISTER_COMPONENT(UIEnableAnimation)

void UIEnableAnimation::OnEnabled() {
    if (captureTargetStateOnEnable) CaptureTargetState();
    if (playOnEnable) Play();
}

void UIEnableAnimation::OnDisabled() {
    // The sequence must stop before the target is applied. Restoring it here also keeps a
    // half-played state from being captured at the next enabling.
    Stop();
    if (resetToTargetStateOnDisable) ApplyTargetState();
}

void UIEnableAnimation::Play() {
    // An entrance that was cut short doesn't count as played, since only `Finish` sets
    // `_hasPlayed`.
    if (playOnlyOnce && (_hasPlayed || _isPlaying)) return;
    // Half-way through an entrance the object is faded and locked, which must not become the state to arrive in.
    if (!_hasTargetState || (captureTargetStateOnEnable && !_isPlaying)) CaptureTargetState();
    // Has to follow the capture above, which relies on `_isPlaying` still telling of the earlier
    // run.
    Stop();
    isAnimationFinished = false;
    _isPlaying = true;
    OnAnimationStarted();
    if (!_isPlaying) return; // a listener disabled the object

    if (animationStats.PlaysMotions())
        ApplyStartState();
    else
        ApplyTargetState();
    if (disableInteractionDuringAnimation) {
        Group()->SetInteractable(false);
        Group()->SetBlocksRaycasts(false);
    }

    std::vector<Tween> tweens = CreateMotions();
    if (animationStats.PlaysStretch()) tweens.push_back(CreateStretch());
    // Motions that came back without a live tween are dropped. If none is left, no sequence would
    // ever call `Finish`, so it is called directly.
    std::erase_if(tweens, [](const Tween& tween) { return !tween.IsAlive(); });
    if (tweens.empty()) return Finish();
    PlayTogether(tweens);
}

void UIEnableAnimation::CaptureTargetState() {
    const RectTransform& rect = GetRectTransform();
    target.anchoredPosition = rect.AnchoredPosition();
    target.scale = rect.LocalScale();
    target.rotation = rect.LocalRotation();
    // Asked first because `Group` adds a missing `CanvasGroup`, which an object without fade or
    // locking doesn't need.
    if (UsesCanvasGroup()) {
        const Ref<CanvasGroup> group = Group();
        target.alpha = group->Alpha();
        target.interactable = group->IsInteractable();
        target.blocksRaycasts = group->BlocksRaycasts();
    }
    _hasTargetState = true;
}

void UIEnableAnimation::ApplyTargetState() {
    if (!_hasTargetState) CaptureTargetState();
    RectTransform& rect = GetRectTransform();
    // The position is written only for slides, so an object placed by a layout is not pulled back
    // to an old spot.
    if (animationStats.Slides()) rect.SetAnchoredPosition(target.anchoredPosition);
    rect.SetLocalScale(target.scale);
    rect.SetLocalRotation(target.rotation);
    if (!UsesCanvasGroup()) return;
    const Ref<CanvasGroup> group = Group();
    group->SetAlpha(target.alpha);
    group->SetInteractable(target.interactable);
    group->SetBlocksRaycasts(target.blocksRaycasts);
}

void UIEnableAnimation::SetInteractability(bool status) {
    Group()->SetInteractable(status);
    Group()->SetBlocksRaycasts(status);
    // Stored in the target too, or `Finish` would bring back the old setting.
    target.interactable = target.blocksRaycasts = status;
}

bool UIEnableAnimation::UsesCanvasGroup() const {
    return disableInteractionDuringAnimation || animationStats.Has(Fade);
}

Ref<CanvasGroup> UIEnableAnimation::Group() {
    return GetOrAddComponent<CanvasGroup>(this);
}

// Takes the first size that isn't zero, from the parent, then the canvas, then the screen. A
// parent may still measure zero before its layout has run.
Vec2 UIEnableAnimation::ReferenceSize() const {
    const Ref<RectTransform> parent = GetRectTransform().ParentRect();
    if (parent && parent->Size() != Vec2(0)) return parent->Size();
    const Ref<Canvas> canvas = GetComponentInParent<Canvas>();
    if (canvas && canvas->GetRectTransform().Size() != Vec2(0)) return canvas->GetRectTransform().Size();
    return Screen::Size();
}

void UIEnableAnimation::ApplyStartState() {
    const UIEnableAnimationStats& stats = animationStats;
    RectTransform& rect = GetRectTransform();
    if (stats.Slides())
        rect.SetAnchoredPosition(target.anchoredPosition + stats.SlideOffset(ReferenceSize() + glm::abs(rect.Size())));
    if (stats.Has(Scale)) rect.SetLocalScale(target.scale * stats.startScaleMultiplier);
    if (stats.Has(Rotate)) rect.SetLocalRotation(target.rotation * Euler(stats.startRotationOffset));
    if (stats.Has(Fade)) Group()->SetAlpha(stats.startAlpha);
}

// Call this after `ApplyStartState`: `DOFade`, for one, takes the alpha present at the call as its
// start.
std::vector<Tween> UIEnableAnimation::CreateMotions() {
    using namespace TweenUtils;
    const UIEnableAnimationStats& stats = animationStats;
    if (!stats.PlaysMotions()) return {};

    const Ref<RectTransform> rect = RectTransform::Of(this);
    const TweenOptions options{.ease = stats.ease, .useUnscaledTime = stats.useUnscaledTime};
    std::vector<Tween> motions;
    if (stats.Slides()) motions.push_back(DOAnchorPos(rect, target.anchoredPosition, stats.duration, options));
    if (stats.Has(Scale)) motions.push_back(DOScale(rect, target.scale, stats.duration, options));
    if (stats.Has(Rotate)) motions.push_back(DOLocalRotate(rect, target.rotation, stats.duration, options));
    if (stats.Has(Fade)) motions.push_back(DOFade(Group(), target.alpha, stats.duration, options));
    return motions;
}

Tween UIEnableAnimation::CreateStretch() {
    const UIEnableAnimationStats& stats = animationStats;
    // Works from the captured scale at every step, so the stretch never builds on its own last
    // result.
    const auto write = [this](float progress) {
        GetTransform()->SetLocalScale(animationStats.StretchedScale(target.scale, progress));
    };
    const TweenSettings settings{stats.ease, stats.stretchDelay, stats.useUnscaledTime};
    return TweenRegistry::Track(Tweens::Progress(this, stats.EffectiveStretchDuration(), write, settings), this);
}

void UIEnableAnimation::PlayTogether(const std::vector<Tween>& tweens) {
    // With 0.1 between items, the item of order 3 waits 0.3 seconds plus its extra delay. It
    // already shows its start state meanwhile.
    const float stagger = delayBetweenItems * static_cast<float>(order) + animationStats.extraDelay;
    _animationSequence = Sequence::Create(this, {.useUnscaledTime = animationStats.useUnscaledTime});
    for (const Tween& tween : tweens)
        _animationSequence.Insert(stagger, tween);
    TweenRegistry::Track(_animationSequence.OnComplete([this] { Finish(); }), this);
}

void UIEnableAnimation::Finish() {
    // Lands exactly on the target and lifts the lock on touches. The flags are set before the
    // event, so a listener sees a finished entrance and may call `Play` again.
    ApplyTargetState();
    _hasPlayed = true;
    _isPlaying = false;
    isAnimationFinished = true;
    OnAnimationFinished();
}

void UIEnableAnimation::Stop() {
    TweenUtils::DOKill(_animationSequence);
    _isPlaying = false;
}

} // namespace foundation
