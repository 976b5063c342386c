#pragma once

#include "battle/flow/waves/WaveManager.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class CanvasGroup;
class Graphic;
class Slider;
} // namespace engine

namespace battle {

class ScreenIndicator;
class UIPulseScale;
class WavePreviewGlowView;

/// Floats over the first path's entrance between waves. It counts down to the next wave, previews it, and lets the
/// player call it early, which heals the hall and moves the cooldowns on.
class WaveLoadingView : public Component {
public:
    void InitView(bool isWavePreviewEnabled);
    void InitView();
    void Show(WaveLoadingMode mode);
    /// A countdown set while the view is hidden runs once it is shown.
    void ActiveTimer(float totalTime);
    /// The same as a press of the button.
    void HandleNextWavePress();
    Ref<Button> EndLoadingButton() const { return endLoadingButton; }

    bool IsWavePreviewEnabled() const { return enableWavePreview; }
    bool IsWavePreviewOpen() const { return _isWavePreviewOpen; }
    void SetWavePreviewEnabled(bool value);
    bool TryShowWavePreview();
    void HideWavePreview();
    void HideWavePreviewImmediate();

    // For the tutorial.
    Ref<Button> PrepareTutorialPrompt();
    /// Replaces every listener of the button.
    void AddListener(Object* owner, std::function<void()> action);
    void PlayBeatAnimation();
    void PauseBeatAnimation();
    void StopBeatAnimation();
    void EnableRayCastTargets() { SetRayCastTargets(true); }
    void DisableRayCastTargets() { SetRayCastTargets(false); }

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void Appear(int waveIndex, bool withIndicator);
    void RefreshPulse();
    void SetRayCastTargets(bool value);
    void FollowEntrance();
    void MakeWay();
    void CloseOnOutsidePress();
    void CountDown();
    bool IsNextWaveBlocked(const char* diagnostic) const;
    void StartNextWave();
    void OnEndLoading();
    Task<> StartWaveAfterRevive();
    void Hide();

    Ref<CanvasGroup> canvasGroup;
    Ref<Slider> slider;
    Ref<Button> endLoadingButton;
    /// That of a normal wave, then that of a boss wave.
    std::vector<Ref<SceneObject>> icons;
    Ref<UIPulseScale> beatAnimation;
    /// It is a screen canvas, and so cannot lie inside this one.
    Prefab screenIndicatorTemplate;
    OptionalRef<WavePreviewGlowView> previewGlow;
    std::vector<Ref<Graphic>> _raycastTargetImages;
    bool enableWavePreview = true;
    FIELDS(canvasGroup, slider, endLoadingButton, icons, beatAnimation, screenIndicatorTemplate, previewGlow,
           _raycastTargetImages, enableWavePreview)

    WaveLoadingMode _loadingMode = WaveLoadingMode::Timed;
    Ref<ScreenIndicator> screenIndicator;
    Tween _scaleTween;
    float _time = 0;
    float _totalTime = 0;
    /// A countdown runs.
    bool _isActive = false;
    /// It grows or shrinks, and takes no press.
    bool _isAnimating = false;
    bool _isWavePreviewOpen = false;
    /// It makes way for something else. Its countdown goes on.
    bool isHidden = false;
};

} // namespace battle
