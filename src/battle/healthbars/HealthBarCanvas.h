#pragma once

#include "battle/healthbars/HealthBarUI.h"

namespace engine {
class Camera;
class Image;
class Text;
} // namespace engine

namespace battle {

/// The large health bar, on a canvas in the world. It writes the health out, and a trail follows each loss or gain.
class HealthBarCanvas : public HealthBarUI {
public:
    void OnBound() override;
    void SetHealth(float health, float maxHealth) override;
    void SetLevel(int level) override;
    void ResetBar() override;

    void OnLateFrame() override;

private:
    static constexpr float kNoHealthYet = -1;

    /// The bar's colour while its fill is under `below`.
    struct Stage {
        float below = 0;
        Color color;
        FIELDS(below, color)
    };

    void ApplyAtOnce(float amount) override;
    void MoveTrail(AnimatedFill& trail, float amount, bool follows) const;
    void ShowFills();
    Color ColorAt(float fill) const;
    void FaceCamera();

    OptionalRef<Text> healthText;
    OptionalRef<Text> levelText;
    OptionalRef<Image> barFront;
    OptionalRef<Image> delayedBarDecreasing;
    OptionalRef<Image> delayedBarIncreasing;
    /// The fullest first; above them all the bar keeps its own colour.
    std::vector<Stage> stages;
    float canvasFrontDuration = UIMotion::FillDuration();
    float canvasDelayedDuration = UIMotion::TrailFillDuration();
    Ease canvasFrontEaseType = Ease::OutCubic;
    Ease canvasDelayedEaseType = Ease::OutQuart;
    bool canvasUnscaledTime = false;
    bool canvasBillboard = true;
    OptionalRef<Transform> billboardRoot;
    OptionalRef<Camera> overrideCamera;
    FIELDS(healthText, levelText, barFront, delayedBarDecreasing, delayedBarIncreasing, stages, canvasFrontDuration,
           canvasDelayedDuration, canvasFrontEaseType, canvasDelayedEaseType, canvasUnscaledTime, canvasBillboard,
           billboardRoot, overrideCamera)

    Color fullColor;
    AnimatedFill delayedDecreaseFill;
    AnimatedFill delayedIncreaseFill;
    float lastHealthValue = kNoHealthYet;
};

} // namespace battle
