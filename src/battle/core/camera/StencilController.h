#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// Lets the board show through the main hall while the player arranges things, or holds a tower over it. The keys Z
/// and X force either look.
class StencilController : public SceneSingleton<StencilController> {
public:
    /// From 0, see-through, to 1, solid.
    void SetStencilRef(float value);
    void ChangeStencilValue();

    void OnFirstFrame() override;
    void OnFrame() override;

private:
    /// How near, in x and in z, a held tower must be to a cell of the hall.
    float threshold = 0.5f;
    float seeThroughOpacity = 0.8f;
    FIELDS(threshold, seeThroughOpacity)
};

} // namespace battle
