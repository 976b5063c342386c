/*
 * Plays wave banners one at a time, with images pulsing at their sides. ShowWaveBanner looks up
 * the banner's data and starts Present as a routine, which waits for its turn, fills the view, and
 * then awaits the entrance with its hold and the exit. The side images run in a sequence of their
 * own, started just before the entrance and reset before the exit. InitView has to run first: it
 * captures the scale and positions that everything later starts from and returns to.
 */
#include "battle/ui/waves/WaveUICanvas.h"

#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/FindBy.h"
#include "data/design/enemies/BossResources.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(WaveUICanvas)

namespace {

constexpr float kEnterScale = 0.2f;
constexpr float kFadeInSeconds = 0.16f;
constexpr float kShortestHold = 0.1f;
// Taken off `duration` to get the hold: by default 1.5 - 0.55 = 0.95 seconds.
constexpr float kSecondsAroundHold = 0.55f;
constexpr float kFlutterScale = 1.05f;
constexpr float kFlutterSeconds = 0.05f;

Tween FadeTo(Ref<Image> image, float alpha, float seconds) {
    return Tweens::Property(image, &Image::Alpha, &Image::SetAlpha, alpha, seconds);
}

} // namespace

float PulseDetails::PulseTime() const {
    // The move and the fade-out overlap, so only the longer counts. By default a pulse comes to
    // 0.2 + 0.25 + max(0.55, 0.34 + 0.2) = 1 second, and two of them with the end fade to 2.25. A
    // play count below 1 counts as 1, as it does in StartEffects.
    const float onePulse = pairDelay + afterPulseDelay + std::max(moveDuration, fadeOutDelay + fadeOutDuration);
    const auto pulses = static_cast<float>(std::max(1, playCount));
    return endFadeDuration + loopDelay * (pulses - 1) + onePulse * pulses;
}

void WaveUICanvas::InitView() {
    root->SetActive(false);
    // Captured before any animation changes it, because the entrance and exit scales are multiples
    // of it.
    cachedScale = waveIncomingRect->LocalScale();
    const auto capture = [](Ref<Image> image, float direction, bool isSecond) {
        const Ref<RectTransform> rect = RectTransform::Of(image);
        return SideEffect{image, rect->AnchoredPosition(), rect->LocalScale(), direction, isSecond};
    };
    effects = {capture(leftEffect, -1, false), capture(leftEffect2, -1, true), capture(rightEffect, 1, false),
               capture(rightEffect2, 1, true)};
}

void WaveUICanvas::OnDisabled() {
    _sequence.Stop();
    ResetEffects();
    StopAllRoutines();
    // Cleared here as well, so that a banner asked for later does not depend on how the stopped
    // routine ended.
    isShowingWaveBanner = false;
}

void WaveUICanvas::ShowWaveBanner(WaveIncomingType type, BossType bossType) {
    const AppData& appData = *AppData::Instance();
    const auto* entry = FindBy(appData.waveIncomingBannerResources->waveIncomingUiData, &WaveIncomingUiDto::type, type);
    if (!entry) {
        BetterDebug::LogError("[WaveUICanvas] Wave incoming banner is null!");
        return;
    }
    // A copy, since the boss's icon may replace the one in it; the entry in the shared resources
    // keeps its own.
    WaveIncomingUiDto banner = *entry;
    const BossData* boss = banner.ShouldModifyIcon() ? appData.GetBossDataByType(bossType) : nullptr;
    // A boss without an icon of its own leaves the entry's icon in place.
    if (boss && boss->bossWaveIncomingIcon) banner.iconSprite = boss->bossWaveIncomingIcon;
    StartRoutine(Present(std::move(banner)));
}

Task<> WaveUICanvas::Present(WaveIncomingUiDto banner) {
    // Waiting banners look at the flag once a frame. Nothing is awaited between the end of this
    // loop and the setting of the flag, so the first to get through blocks the others again.
    while (isShowingWaveBanner)
        co_await NextFrame();
    isShowingWaveBanner = true;
    // Clears the flag however the routine ends, by an exception too. If it stayed set, every later
    // banner would wait for good.
    const Finally release([this] { isShowingWaveBanner = false; });

    Fill(banner);
    app::PlaySfx(banner.audioType);
    StartEffects();
    _sequence = Enter();
    co_await _sequence;
    ResetEffects();
    _sequence = Leave();
    co_await _sequence;
    // The exit leaves the rect at scale 0, so its resting scale is given back once the exit is
    // over.
    waveIncomingRect->SetLocalScale(cachedScale);
    waveIncomingRect->SetActive(false);
}

void WaveUICanvas::Fill(const WaveIncomingUiDto& banner) {
    root->SetActive(true);
    waveIncomingRect->SetActive(true);
    waveIncomingText->SetText(Localize(banner.title));
    bannerImage->SetSprite(banner.bannerSprite);
    iconImage->SetSprite(banner.iconSprite);
    for (const SideEffect& effect : effects)
        effect.image->SetSprite(effect.isSecond ? banner.secondSideSprite : banner.firstSideSprite);
}

Sequence WaveUICanvas::Enter() {
    waveIncomingCanvasGroup->SetAlpha(0);
    waveIncomingRect->SetLocalScale(kEnterScale * cachedScale);
    return Sequence::Create(this, {.useUnscaledTime = true})
        .Chain(TweenUtils::DOScale(waveIncomingRect, cachedScale, BannerEnterDuration, {.ease = Ease::OutBack}))
        .Group(TweenUtils::DOFade(waveIncomingCanvasGroup, 1, kFadeInSeconds))
        .ChainDelay(HoldTime());
}

Sequence WaveUICanvas::Leave() {
    const auto flutter = [this](float scale) {
        return TweenUtils::DOScale(waveIncomingRect, scale * cachedScale, kFlutterSeconds, {.ease = Ease::OutSine});
    };
    // The last flutter and the shrinking start together. With the default times the exit takes
    // 0.05 + 0.05 + 0.3 = 0.4 seconds.
    return Sequence::Create(this, {.useUnscaledTime = true})
        .Chain(flutter(kFlutterScale))
        .Chain(flutter(1))
        .Chain(flutter(kFlutterScale))
        .Group(TweenUtils::DOScale(waveIncomingRect, 0.0f, waveIncomingHideFadeDuration, {.ease = Ease::InBack}));
}

float WaveUICanvas::HoldTime() const {
    const float enterTime = BannerEnterDuration + BannerPunchUpDuration + BannerPunchDownDuration;
    // The longest of the three wins. With the defaults they are 0.1, 0.95 and 2.25 - 0.69 = 1.56
    // seconds, so the pulses decide how long the banner stays.
    return std::max({kShortestHold, duration - kSecondsAroundHold, pulseDetails.PulseTime() - enterTime});
}

void WaveUICanvas::StartEffects() {
    ResetEffects();
    effectSequence = Sequence::Create(this, {.useUnscaledTime = true});
    for (int pulse = 0; pulse < std::max(1, pulseDetails.playCount); ++pulse) {
        // Each insert can lengthen the sequence, so a later pulse starts where the ones before it
        // end. By default an image's pulse takes 0.3 + 0.55 + 0.25 = 1.1 seconds and the second
        // pair starts 0.2 later, which puts the next pulse at 1.3.
        const float start = pulse == 0 ? 0 : effectSequence.CycleDuration() + pulseDetails.loopDelay;
        for (const SideEffect& effect : effects)
            effectSequence.Insert(start + (effect.isSecond ? pulseDetails.pairDelay : 0), Pulse(effect));
    }
    // Read once before the inserts, which lengthen the sequence, so that all the images fade out
    // together.
    const float end = effectSequence.CycleDuration();
    for (const SideEffect& effect : effects)
        effectSequence.Insert(end, FadeTo(effect.image, 0, pulseDetails.endFadeDuration));
}

Sequence WaveUICanvas::Pulse(const SideEffect& effect) {
    const PulseDetails& pulse = pulseDetails;
    const Ref<RectTransform> rect = RectTransform::Of(effect.image);
    const Vec2 end = effect.startPosition + Vec2(effect.direction * effectMoveDistance, 0);
    // Each pulse leaves its image moved, shrunk and faded out, so the next has to begin by putting
    // it back. This runs after Pulse has returned, hence the captures by value.
    const auto rewind = [effect, rect, scale = pulse.startScaleMultiplier] {
        rect->SetAnchoredPosition(effect.startPosition);
        rect->SetLocalScale(scale * effect.startScale);
        effect.image->SetAlpha(0);
    };
    const TweenOptions easeOut{.ease = Ease::OutCubic};
    return Sequence::Create(this)
        .InsertCallback(0, rewind)
        .Insert(0, FadeTo(effect.image, 1, pulse.fadeInDuration))
        .Insert(0, TweenUtils::DOAnchorPos(rect, end, pulse.moveDuration, easeOut))
        .Insert(pulse.deScaleDelay,
                TweenUtils::DOScale(rect, pulse.endScaleMultiplier * effect.startScale, pulse.moveDuration, easeOut))
        .Insert(pulse.deScaleDelay + pulse.fadeOutDelay, FadeTo(effect.image, 0, pulse.fadeOutDuration))
        .ChainDelay(pulse.afterPulseDelay);
}

void WaveUICanvas::ResetEffects() {
    // Stopped first, or a running tween could write over the values set below.
    effectSequence.Stop();
    for (const SideEffect& effect : effects) {
        const Ref<RectTransform> rect = RectTransform::Of(effect.image);
        rect->SetAnchoredPosition(effect.startPosition);
        rect->SetLocalScale(effect.startScale);
        effect.image->SetAlpha(0);
    }
}

} // namespace battle
