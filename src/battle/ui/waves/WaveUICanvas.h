/*
 * Holds the tuning and state of the wave banner and of the images that pulse at its sides.
 * PulseDetails sets the rhythm of those images and, through PulseTime, a lower bound for how long
 * the banner itself holds. Banner and side images have a sequence each, so the images can be
 * stopped while the banner goes on. The captured effects and the cached scale are written by
 * InitView and only read afterwards.
 */
#pragma once

#include "data/design/battle/WaveBannerConfig.h"
#include "data/enums/EnemyTypes.h"
#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"

namespace engine {
class CanvasGroup;
class Image;
class RectTransform;
class Text;
} // namespace engine

namespace battle {

/// How the effects beside a wave banner pulse outwards. Times are real seconds.
struct PulseDetails {
    int playCount = 2;
    // How far the second image on each side trails the first.
    float pairDelay = 0.2f;
    float fadeInDuration = 0.12f;
    float moveDuration = 0.55f;
    // Counted from the end of deScaleDelay, so by default the fade-out begins 0.3 + 0.34 = 0.64
    // seconds into a pulse.
    float fadeOutDelay = 0.34f;
    float fadeOutDuration = 0.2f;
    float afterPulseDelay = 0.25f;
    float loopDelay = 0;
    float endFadeDuration = 0.25f;
    float startScaleMultiplier = 1.12f;
    float endScaleMultiplier = 0.7f;
    float deScaleDelay = 0.3f;
    FIELDS(playCount, pairDelay, fadeInDuration, moveDuration, fadeOutDelay, fadeOutDuration, afterPulseDelay,
           loopDelay, endFadeDuration, startScaleMultiplier, endScaleMultiplier, deScaleDelay)

    float PulseTime() const;
};

/// The banner that announces a wave's start or end. One that is asked for while another shows waits its turn.
class WaveUICanvas : public Component {
public:
    static constexpr float BannerEnterDuration = 0.35f;
    // HoldTime counts both punches as part of the entrance: 0.35 + 0.16 + 0.18 = 0.69 seconds.
    static constexpr float BannerPunchUpDuration = 0.16f;
    static constexpr float BannerPunchDownDuration = 0.18f;

    void InitView();
    void ShowWaveBanner(WaveIncomingType type, BossType bossType = BossType::None);

    void OnDisabled() override;

private:
    // A side image with the pose it had at InitView, to which ResetEffects returns it.
    struct SideEffect {
        Ref<Image> image;
        Vec2 startPosition;
        Vec3 startScale;
        /// -1 slides left, 1 right.
        float direction;
        bool isSecond;
    };

    // Takes the banner by value, because the routine outlives the call that starts it.
    Task<> Present(WaveIncomingUiDto banner);
    void Fill(const WaveIncomingUiDto& banner);
    Sequence Enter();
    Sequence Leave();
    float HoldTime() const;
    void StartEffects();
    Sequence Pulse(const SideEffect& effect);
    void ResetEffects();

    Ref<SceneObject> root;
    Ref<RectTransform> waveIncomingRect;
    Ref<Text> waveIncomingText;
    Ref<CanvasGroup> waveIncomingCanvasGroup;
    // Not the whole time on screen: HoldTime takes a fixed part off it, and holds longer if the
    // pulses need it.
    float duration = 1.5f;
    float waveIncomingHideFadeDuration = 0.3f;
    float effectMoveDistance = 100;
    PulseDetails pulseDetails;
    Ref<Image> leftEffect;
    Ref<Image> leftEffect2;
    Ref<Image> rightEffect;
    Ref<Image> rightEffect2;
    Ref<Image> bannerImage;
    Ref<Image> iconImage;
    FIELDS(root, waveIncomingRect, waveIncomingText, waveIncomingCanvasGroup, duration, waveIncomingHideFadeDuration,
           effectMoveDistance, pulseDetails, leftEffect, leftEffect2, rightEffect, rightEffect2, bannerImage, iconImage)

    std::vector<SideEffect> effects;
    Vec3 cachedScale{1};
    bool isShowingWaveBanner = false;
    Sequence _sequence;
    Sequence effectSequence;
};

} // namespace battle
