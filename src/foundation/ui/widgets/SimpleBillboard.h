#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Camera;
}

namespace foundation {

/// Spare: turns its front to the place where the main camera stands. To lie flat on the screen, use `Billboard`.
class SimpleBillboard : public Component {
public:
    void OnLateFrame() override;

private:
    Ref<Camera> myCamera;
};

} // namespace foundation
