#pragma once

#include "foundation/Prelude.h"

namespace foundation {

ENUM(SceneType, None = 0, Preload = 1, Tutorial = 2, MainMenu = 3, Game = 4, Init = 5)

/// Names the scenes, loads them and tells which one is active. A load replaces the scene at the end of the frame.
namespace MyScene {

inline constexpr const char* MAIN_MENU_SCENE = "MainMenu";
inline constexpr const char* GAME_SCENE = "Game";
inline constexpr const char* TUTORIAL_SCENE = "Tutorial";
inline constexpr const char* PRELOAD = "Preload";
inline constexpr const char* INIT = "Init";

SceneType GetCurrentScene();
void LoadMenu();
void LoadGame();
void LoadPreload();
void LoadInit();
void LoadTutorial();

} // namespace MyScene
} // namespace foundation
