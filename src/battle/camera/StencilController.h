#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// Lets the board show through the main hall while the player holds a tower where the building would hide it: on a cell
/// of the hall, beside it or behind it. The keys Z and X force either look.
class StencilController : public SceneSingleton<StencilController> {
public:
    /// From 0, see-through, to 1, solid.
    void SetStencilRef(float value);
    void ChangeStencilValue();

    void OnFirstFrame() override;
    void OnFrame() override;

private:
    bool IsTowerHidden() const;

    /// How near, in x and in z, a held tower must be to the middle of such a cell.
    float threshold = 0.5f;
    float seeThroughOpacity = 0.35f;
    FIELDS(threshold, seeThroughOpacity)

    bool wasItemHeld = false;
};

} // namespace battle
