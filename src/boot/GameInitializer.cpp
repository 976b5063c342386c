#include "boot/GameInitializer.h"

#include "app/navigation/NavigationManager.h"
#include "boot/BootSteps.h"
#include "engine/scene/Scenes.h"
#include "foundation/scene/MyScene.h"

namespace boot {

REGISTER_COMPONENT(GameInitializer)

void GameInitializer::OnCreated() {
    Scenes::OnChanged().Subscribe(this, &GameInitializer::OnSceneChanged);
}

void GameInitializer::OnFirstFrame() {
    OnSceneChanged();
}

void GameInitializer::OnSceneChanged() {
    if (std::exchange(handledSceneLoad, Scenes::LoadCount()) == Scenes::LoadCount()) return;
    const SceneType scene = MyScene::GetCurrentScene();
    // A loading scene that was opened first has no save to work on yet, and starts the systems itself once it has.
    if (scene == SceneType::Preload && BootSteps::HasBootData()) InitAfterAppdata();

    if (isInitialized || (scene != SceneType::MainMenu && scene != SceneType::Game)) return;
    NavigationManager::Instance()->ShowLoading(true);
    InitAfterAppdata();
}

void GameInitializer::InitAfterAppdata() {
    isInitialized = false;
    BootSteps::StartBuiltInSystems();
    NavigationManager::Instance()->ShowSplash(true);
    BootSteps::SignIn([] {});
    isInitialized = true;
}

} // namespace boot
