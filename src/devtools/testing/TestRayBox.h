#pragma once

#include "devtools/Prelude.h"

namespace engine {
class LineRenderer;
}

namespace devtools {

/// Sweeps a box to its right on every frame, and logs what that hits first.
class TestRayBox : public Component {
public:
    void OnFrame() override;

private:
    Ref<LineRenderer> ray;
    FIELDS(ray)
};

} // namespace devtools
