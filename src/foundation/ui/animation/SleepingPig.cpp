/*
 * Runs a coin loop and a Zzz loop for as long as the component is enabled. Each first puts its
 * object into the starting state, then builds endless sequences that restore this state by
 * callback. The Zzz uses two sequences, one for position and one for alpha and scale, which stay
 * in step only because their cycles are equally long.
 */
#include "foundation/ui/animation/SleepingPig.h"

#include "engine/ui/CanvasGroup.h"
#include "foundation/tween/TweenUtils.h"

namespace foundation {
namespace {

using namespace TweenUtils;

constexpr float kCoinFadeSeconds = 0.5f;
constexpr float kCoinDropSeconds = 0.6f;
constexpr float kCoinHiddenSeconds = 2;
const Vec3 kCoinTurn{0, 0, 360};
constexpr float kZzzStartScale = 0.5f;
constexpr float kZzzVisibleScale = 0.85f;
constexpr float kZzzEndScale = 1.15f;

/// From the alpha that the group has at this place in its sequence.
Tween FadeTo(Ref<CanvasGroup> group, float alpha, float seconds, Ease ease) {
    return Tweens::Property(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, alpha, seconds, {.ease = ease});
}

} // namespace

REGISTER_COMPONENT(SleepingPig)

void SleepingPig::OnEnabled() {
    StartCoinLoop();
    StartZzzLoops();
}

void SleepingPig::OnDisabled() {
    // The sequences are endless and would not stop by themselves.
    DOKill(coinSequence);
    DOKill(zzzMoveSequence);
    DOKill(zzzFadeSequence);
}

void SleepingPig::StartCoinLoop() {
    ResetCoin();
    // Needed only here: the turn of 360 degrees ends where it began, but a loop that was cut short
    // may have left the coin tilted.
    coin->SetLocalRotation(kNoRotation);
    coinSequence = Sequence::Create(this, {.cycles = kEndlessCycles})
                       .ChainDelay(coinAnimationDelay)
                       .Group(FadeTo(coinCanvasGroup, 1, kCoinFadeSeconds, Ease::Default))
                       .Group(DOAnchorPos(coin, coinEnd, kCoinDropSeconds, {.ease = Ease::InQuad}))
                       .Group(DORotate(coin, kCoinTurn, kCoinDropSeconds, RotateMode::LocalAxisAdd, {}))
                       .ChainCallback([this] { coin->SetActive(false); })
                       .ChainDelay(kCoinHiddenSeconds)
                       .ChainCallback([this] { ResetCoin(); });
}

void SleepingPig::StartZzzLoops() {
    ResetZzz();
    // The callback also puts back the alpha and scale that the fade sequence changes, as that one
    // resets nothing itself.
    zzzMoveSequence = Sequence::Create(this, {.cycles = kEndlessCycles})
                          .Chain(DOAnchorPos(zzz, zzzEndPos, zzzMoveDuration, {.ease = Ease::OutSine}))
                          .ChainCallback([this] { ResetZzz(); })
                          .ChainDelay(zzzAnimationDelay);

    // The fade-in must not be longer than the move. With 1 and 0.25 seconds, 0.75 remain, and both
    // sequences take 4.5 seconds with a delay of 3.5.
    const float fadeOutDuration = zzzMoveDuration - zzzFadeInDuration;
    zzzFadeSequence = Sequence::Create(this, {.cycles = kEndlessCycles})
                          .Chain(FadeTo(zzzCanvasGroup, 1, zzzFadeInDuration, Ease::OutSine))
                          .Group(DOScale(zzz, kZzzVisibleScale, zzzFadeInDuration, {.ease = Ease::OutBack}))
                          .Chain(FadeTo(zzzCanvasGroup, 0, fadeOutDuration, Ease::InSine))
                          .Group(DOScale(zzz, kZzzEndScale, fadeOutDuration, {.ease = Ease::OutSine}))
                          .ChainDelay(zzzAnimationDelay);
}

void SleepingPig::ResetCoin() {
    coin->SetAnchoredPosition(coinStart);
    // Made transparent before it is activated, so the coin doesn't flash at its starting point.
    coinCanvasGroup->SetAlpha(0);
    coin->SetActive(true);
}

void SleepingPig::ResetZzz() {
    zzz->SetAnchoredPosition(zzzStartPos);
    zzz->SetLocalScale(Vec3(kZzzStartScale));
    zzzCanvasGroup->SetAlpha(0);
    zzz->SetActive(true);
}

} // namespace foundation
