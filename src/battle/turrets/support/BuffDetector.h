#pragma once

#include "foundation/Prelude.h"

namespace battle {

class IBuffable;
class TurretSupport;

/// One buff slot of a support tower: a small probe on a neighbouring spot.
class BuffDetector : public Component {
public:
    Ref<IBuffable> FindDetectedBuffable() const;
    /// These two serve a support tower that has no buff controller.
    Ref<IBuffable> TryToBuffDetectedTurret();
    void DebuffCurrent();

    Ref<TurretSupport> Support() const { return turretSupportReference; }

    void OnCreated() override;

private:
    float detectRadius = 0.5f;
    LayerMask detectLayerMask;
    OptionalRef<TurretSupport> turretSupportReference;
    FIELDS(detectRadius, detectLayerMask, turretSupportReference)

    Ref<IBuffable> currentBuffed;
};

} // namespace battle
