#pragma once

#include "engine/ui/UiComponent.h"
#include "foundation/Prelude.h"

namespace foundation {

/// Keeps a rectangle as broad as the screen, which on a tablet is broader than the page that holds it.
class ScreenWidthFitter : public UiComponent {
public:
    void OnEnabled() override { Fit(); }
    void OnLateFrame() override { Fit(); }

private:
    void Fit();

    /// How far it reaches beyond each side of the screen.
    float overhang = 0;
    FIELDS(overhang)
};

} // namespace foundation
