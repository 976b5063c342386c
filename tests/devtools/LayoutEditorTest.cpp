/*
 * Plays the layout editor as a user would, with taps, drags, keys and raw input events, then
 * compares the maps that reach the first chapter's layout list. The fixture opens the editor from
 * the main menu; a test types a size, picks palette kinds, puts them on cells and saves under a
 * name. A map holds one string per row from row 0 and one character per column. The last test
 * converts layouts directly, without touching the screen.
 */
#include "battle/board/LevelManager.h"
#include "battle/hall/MainHall.h"
#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "devtools/editor/LayoutDraft.h"
#include "devtools/editor/board/EditorDragDrop.h"
#include "devtools/editor/board/GridGenerator.h"
#include "engine/input/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/InputField.h"
#include "platform/headless/HeadlessWindow.h"
#include "support/BattleRobot.h"
#include "support/ConsoleAccess.h"
#include "support/GameTest.h"
#include "support/MenuPlayer.h"

namespace devtools {
namespace {

using platform::InputType;
using support::Finger;
using testing::Contains;
using testing::HasSubstr;
using Map = std::vector<std::string>;

class LayoutEditorTest : public support::GameTest {
protected:
    LayoutEditorTest() {
        const auto fillDeck = [] { AppData::EquipTurret(CurrentPlayerData().FindTurret(TurretType::Tesla)); };
        BootTo(foundation::SceneType::MainMenu, {.edit = fillDeck});
        support::MenuPlayer(*this).Settle();
        support::OpenCheatConsole(*this);
        finger.TapWhenReady("CheatConsole/layoutEditor", 1);
    }

    static std::vector<LevelLayout>& Layouts() {
        return AppData::Instance()->GetChapters().at(0)->layoutConfig.levelLayouts;
    }
    static Vec2 Cell(int column, int row) {
        return RectTransform::Of(Finger::Find(fmt::format("Grid-{},{}", column, row)))->LocalToScreen(Vec2(0));
    }
    void Inject(platform::InputEvent event) {
        platform::HeadlessWindow::Of(Device()).Inject(std::move(event));
        Step();
    }
    void Tap(const std::string& name) { finger.TapWhenReady("LayoutEditor/" + name, 1); }
    // Clears the field with eight backspaces from its end, so the old text may have at most eight
    // characters; "Nowhere", the longest typed here, has seven.
    void Fill(const std::string& field, const std::string& text) {
        Tap(field);
        finger.PressKey(platform::Key::End);
        for (int i = 0; i < 8; ++i)
            finger.PressKey(platform::Key::Backspace);
        finger.Type(text);
    }
    void SetSize(int columns, int rows) {
        Fill("columns", std::to_string(columns));
        Fill("rows", std::to_string(rows));
    }
    void Put(const std::string& kind, int column, int row) {
        Tap("palette/" + kind);
        finger.Tap(Cell(column, row));
    }
    /// Empty when the save was refused.
    Map Saved() {
        // The count doubles as a fresh name: with two layouts the board is saved as "2", so it is
        // appended instead of replacing one, and a longer list means success.
        const size_t count = Layouts().size();
        Fill("levelName", std::to_string(count));
        Tap("save");
        return Layouts().size() > count ? Layouts().back().map : Map();
    }
    void DrawTinyBoard() {
        SetSize(2, 2);
        Put("MAIN_HALL", 0, 1);
        Put("ROAD", 0, 0);
    }
};

TEST_F(LayoutEditorTest, ABoardIsDrawnSavedLoadedAndPlayedByTouch) {
    SetSize(5, 8);
    Tap("instant");
    Tap("palette/GROUND");
    for (int column = 0; column < 5; ++column)
        finger.Drag(Cell(column, 0), Cell(column, 7));
    Tap("palette/ROAD");
    finger.Drag(Cell(2, 6), Cell(2, 2));
    Tap("draw");
    Put("MAIN_HALL", 0, 7);
    // The hall moves and the ground it stood on stays, so row 7 reads '.' in column 0 and 'H' in
    // column 2.
    finger.Drag(Cell(0, 7), Cell(2, 7));
    Put("ENTRY_POINT", 2, 2);
    Put("SMALL_OBSTACLE", 4, 1);
    Put("LOOSE_ROAD", 0, 0);
    Tap("rotate");
    finger.Tap(Cell(0, 0));
    Tap("erase");
    finger.Tap(Cell(4, 7));
    Fill("levelName", "BEND");
    Tap("save");
    // The rotated loose road reads '-', the erased cell 4,7 is blank, and the entry point leaves
    // the '#' of its road cell 2,2 as it is.
    const Map drawn{"-....", "....o", "..#..", "..#..", "..#..", "..#..", "..#..", "..H. "};
    EXPECT_EQ(Layouts().at(0).map, drawn);
    EXPECT_THAT(infos, Contains("Tool changed to: INSTANT_PLACE"));

    // The copy replaces the chapter's other layout, so that the battle can draw no other board.
    Scenes::Load("LevelEditor");
    Step(3);
    // The board was saved as BEND, so the lookup must ignore case.
    Fill("levelNameToLoad", "bend");
    Tap("load");
    Wait(0.6);
    Fill("levelName", "Hook");
    Tap("save");
    ASSERT_EQ(Layouts().size(), 2u);
    EXPECT_EQ(Layouts().at(1).map, drawn);

    Tap("leave");
    support::MenuPlayer(*this).Settle();
    finger.Tap("BattleButton");
    WaitForScene(foundation::SceneType::Game);
    const support::BattleReport report = support::BattleRobot(*this).Play();
    EXPECT_GT(report.wave, 2);
    EXPECT_EQ(battle::LevelManager::Instance()->MainHall()->Position(), Vec3(0, 0, -3));
}

TEST_F(LayoutEditorTest, ASaveSaysWhyItIsRefused) {
    SetSize(2, 3);
    // A lone minus is no number, so the grid keeps its last valid size.
    Fill("rows", "-");
    EXPECT_EQ(GridGenerator::Instance()->Size(), Vec2i(2, 3));
    EXPECT_EQ(Saved(), Map());
    EXPECT_THAT(warnings, Contains("Fill Layout with sth, layout not saved"));
    Put("ROAD", 0, 1);
    EXPECT_EQ(Saved(), Map());
    ExpectError("File not saved, Please add a main hall");
    Put("MAIN_HALL", 0, 2);
    Put("MAIN_HALL", 0, 1);
    EXPECT_EQ(Saved(), Map());
    ExpectError("Adding more than one mail hall isn't allowed, Erase one");

    Tap("erase");
    // Takes only the hall on top. The road beneath stays, so the obstacle put there next makes two
    // things on one cell.
    finger.Tap(Cell(0, 1));
    Tap("draw");
    Put("SMALL_OBSTACLE", 0, 1);
    EXPECT_EQ(Saved(), Map());
    EXPECT_THAT(warnings, Contains(HasSubstr("two things stand on cell 0,1")));
    finger.Drag(Cell(0, 1), Cell(1, 1));
    Put("ENTRY_POINT", 1, 0);
    EXPECT_EQ(Saved(), Map());
    EXPECT_THAT(warnings, Contains(HasSubstr("entry point on cell 1,0")));
    // Cell 0,0 is as empty as 1,0, but it touches the road at 0,1, and there the entry point is
    // accepted.
    finger.Drag(Cell(1, 0), Cell(0, 0));

    Fill("levelNameToLoad", "Nowhere");
    Tap("load");
    EXPECT_THAT(warnings, Contains("No level found with the name: Nowhere"));
    // The board is in order by now, yet a name that failed to load blocks the save until its field
    // is cleared.
    EXPECT_EQ(Saved(), Map());
    Fill("levelNameToLoad", "");
    EXPECT_EQ(Saved(), (Map{"  ", "#o", "H "}));
}

TEST_F(LayoutEditorTest, AHoverTileFollowsTheMouseUntilACellTakesIt) {
    DrawTinyBoard();
    Tap("palette/SMALL_OBSTACLE");
    Tap("palette/MAIN_HALL");
    // Input counts y from the top and the tile's position from the bottom: height - 200 must come
    // out as 200.
    Inject({InputType::Hover, 0, 100, Screen::Size().y - 200});
    EXPECT_LT(Distance(Finger::Find("Obstacle/Tile")->GetTransform()->Position(), Vec3(100, 200, 0)), 0.1f);
    EXPECT_EQ(Saved(), (Map{"# ", "H "})) << "a tile in the air is not saved";

    // The press puts the obstacle down on the road at 0,0, and only the next drag carries it to
    // 1,0.
    finger.Drag(Cell(0, 0), Cell(1, 1));
    EXPECT_EQ(EditorDragDrop::At(Cell(1, 1)), nullptr) << "the press that drops a tile drags none";
    finger.Drag(Cell(0, 0), Cell(1, 0));
    finger.Drag(Cell(1, 0), {5, 300});
    EXPECT_EQ(EditorDragDrop::At(Cell(1, 0))->Kind(), TileTypesEnum::SMALL_OBSTACLE) << "it returns from off the grid";
    EXPECT_EQ(Saved(), (Map{"#o", "H "}));
}

TEST_F(LayoutEditorTest, InstantDrawingYieldsToTheKeyAAndEndsOnARightClick) {
    DrawTinyBoard();
    Tap("instant");
    Put("SMALL_OBSTACLE", 1, 0);
    Inject({.type = InputType::LetterDown, .text = "a"});
    // With A held the drag moves the obstacle to 1,1. The same gesture without A, below, paints a
    // second one at 1,0 and leaves the first.
    finger.Drag(Cell(1, 0), Cell(1, 1));
    Inject({.type = InputType::LetterUp, .text = "a"});
    EXPECT_EQ(Saved(), (Map{"# ", "Ho"}));
    finger.Drag(Cell(1, 1), Cell(1, 0));
    EXPECT_EQ(Saved(), (Map{"#o", "Ho"}));

    Fill("levelName", "B");
    Inject({.type = InputType::LetterDown, .text = "a"});
    finger.Type("a");
    Inject({.type = InputType::LetterUp, .text = "a"});
    EXPECT_EQ(Finger::Find("levelName")->GetComponent<InputField>()->GetText(), "Ba") << "a key is typed once";

    Inject({InputType::RightClick});
    EXPECT_THAT(infos, Contains("Switched to DRAW mode"));
    // An obstacle put down here would share the cell with the road, so the unchanged map shows
    // that the tap drew nothing.
    finger.Tap(Cell(0, 0));
    EXPECT_EQ(Saved(), (Map{"#o", "Ho"}));
}

TEST_F(LayoutEditorTest, EveryShippedLayoutComesBackUnchanged) {
    for (const auto& chapter : AppData::Instance()->GetChapters()) {
        for (const LevelLayout& layout : chapter->layoutConfig.levelLayouts)
            EXPECT_EQ(LayoutDraft::Of(layout).ToLayout(layout.name).map, layout.map);
    }
}

} // namespace
} // namespace devtools
