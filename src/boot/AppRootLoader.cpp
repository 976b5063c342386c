#include "boot/AppRootLoader.h"

#include "data/AppData.h"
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
    // It has left the root, to outlive every scene.
    if (const Ref<AppData> appData = AppData::Instance()) appData->Owner()->Destroy();
    AppServiceLocator::SetSingletonProvider(nullptr);
}

} // namespace boot
