/*
 * Sets up a board for tests that need roads and tiles but no battle: it makes a chapter in memory
 * and lets the level manager draw it.
 */
#include "support/BareBoard.h"

#include "app/NavigationManager.h"
#include "battle/board/LevelManager.h"
#include "data/design/chapters/ChapterConfig.h"
#include "support/Harness.h"

namespace support {

using namespace battle;

Ref<SceneObject> BuildBareBoard(Harness& game, std::vector<std::string> map, const std::string& theme) {
    ChapterConfig chapter;
    chapter.chapterThemeConfig = Asset<ChapterThemeConfig>("design/themes/" + theme);
    LevelLayout& layout = chapter.layoutConfig.levelLayouts.emplace_back();
    layout.map = std::move(map);
    // Called by hand, since this layout is filled in code and not read from a file.
    layout.OnDeserialized();

    app::NavigationManager::Instance()->SetActive(false); // its backdrop would hide the world
    const Ref<SceneObject> root = game.Build(R"(<Use template="board/Board"><InputManager/><RewardSystem/></Use>)");
    const Ref<LevelManager> level = LevelManager::Instance();
    // Waits for the end, as `chapter` is a local.
    game.Await(level->Init(chapter, level->DrawLayout(chapter)));
    return root;
}

} // namespace support
