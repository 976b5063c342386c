#pragma once

#include "battle/damage/shots/BaseProjectile.h"
#include "battle/damage/shots/ShotTarget.h"

namespace engine {
class LineRenderer;
}

namespace battle {

class ITeslaBeamOwner {
public:
    /// `target` is the transform that the beam was aimed at; its unit may be back in its pool by now, or destroyed.
    virtual void OnBeamEnded(Ref<Transform> target) = 0;

protected:
    ~ITeslaBeamOwner() = default;
};

/// A beam from a point on its owner to a target. It only draws, and breaks off when the target is gone or too far.
/// `Init` and `Action` on a live beam move its far end.
class TeslaProjectile : public BaseProjectile {
public:
    void Init(const BaseProjectileData& data) override;
    void Action() override;
    void OnEnd() override;

    void OnFrame() override;

private:
    /// False when either end is gone.
    bool LayLine();

    Ref<LineRenderer> laser;
    /// Kept at the near end, and at the far one.
    OptionalRef<Transform> impact, tip;
    /// Multiplies the record's colour.
    Color tint = Color::White();
    FIELDS(laser, impact, tip, tint)

    ShotTarget target;
    Ref<Transform> targetTransform;
    Ref<Transform> startLocation;
    Ref<ITeslaBeamOwner> parent;
    float range = 0;
    bool isFire = false;
    bool hasEnded = false;
};

} // namespace battle
