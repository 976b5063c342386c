#include "foundation/ui/widgets/SimpleBillboard.h"

#include "engine/render/Camera.h"

namespace foundation {

REGISTER_COMPONENT(SimpleBillboard)

void SimpleBillboard::OnLateFrame() {
    if (!myCamera) myCamera = Camera::Main();
    if (!myCamera) return;
    GetTransform()->LookAt(myCamera->GetTransform()->Position());
    GetTransform()->Rotate({0, 180, 0});
}

} // namespace foundation
