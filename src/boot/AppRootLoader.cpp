#include "boot/AppRootLoader.h"

#include "engine/scene/Prefab.h"
#include "foundation/services/AppServiceLocator.h"

namespace boot {
namespace {

Ref<SceneObject> root;

} // namespace

REGISTER_COMPONENT(AppRootLoader)

void AppRootLoader::EnsureLoaded() {
    if (root) return;
    root = Prefab("app/AppRoot").Instantiate();
    root->KeepAcrossScenes();
}

void AppRootLoader::Unload() {
    if (root) root->Destroy();
    AppServiceLocator::SetSingletonProvider(nullptr);
}

} // namespace boot
