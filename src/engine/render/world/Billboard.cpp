/*
 * Gives the object the main camera's rotation late in the frame; without a main camera the object
 * keeps its own.
 */
#include "engine/render/world/Billboard.h"

#include "engine/render/Camera.h"
#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(Billboard)

void Billboard::OnLateFrame() {
    if (const Ref<Camera> camera = Camera::Main()) GetTransform()->SetRotation(camera->GetTransform()->Rotation());
}

} // namespace engine
