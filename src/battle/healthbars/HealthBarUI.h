#pragma once

#include "battle/healthbars/AnimatedFill.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class BarRenderer;
}

namespace battle {

/// The small bar over a unit, with its level beside it and an optional second fill. It takes part in a frame only
/// while its fill moves.
class HealthBarUI : public Component {
public:
    /// Shows the present fill again, at once.
    virtual void InitView();
    /// A hidden bar appears, already at the new fill.
    virtual void SetHealth(float health, float maxHealth);
    /// From 1 to 100.
    virtual void SetLevel(int level);
    virtual void ResetBar();
    void SetSecondaryFill(float amount, bool show);
    float Fill() const { return front.Value(); }

    void OnBound() override;
    void OnLateFrame() override;

protected:
    static float FillOf(float health, float maxHealth);
    virtual void ApplyAtOnce(float amount);

    AnimatedFill front;

private:
    float frontTweenDuration = UIMotion::FillDuration();
    Ease frontEase = Ease::OutCubic;
    bool useUnscaledTime = false;
    OptionalRef<BarRenderer> shaderRenderer;
    bool enableBillboard = true;
    FIELDS(frontTweenDuration, frontEase, useUnscaledTime, shaderRenderer, enableBillboard)
};

} // namespace battle
