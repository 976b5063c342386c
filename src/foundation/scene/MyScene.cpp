/*
 * Loads scenes by name and maps the active scene's name back to the enum; a name that matches no
 * enumerator gives None.
 */
#include "foundation/scene/MyScene.h"

#include "engine/scene/Scenes.h"

namespace foundation::MyScene {

SceneType GetCurrentScene() {
    return ParseEnum<SceneType>(Scenes::ActiveName()).value_or(SceneType::None);
}

void LoadMenu() {
    Scenes::Load(MAIN_MENU_SCENE);
}

void LoadGame() {
    Scenes::Load(GAME_SCENE);
}

void LoadPreload() {
    Scenes::Load(PRELOAD);
}

void LoadInit() {
    Scenes::Load(INIT);
}

void LoadTutorial() {
    Scenes::Load(TUTORIAL_SCENE);
}

} // namespace foundation::MyScene
