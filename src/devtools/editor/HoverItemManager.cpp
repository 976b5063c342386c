/*
 * Runs the tile editor's board: it makes tiles, lets one follow the pointer until it is pressed
 * onto a slot, and turns the tiles into a layout and back. Loading goes from the named layout
 * through a LayoutDraft to new tiles; saving collects the placed tiles into a draft, checks it and
 * stores the resulting layout. `tiles` is what a save reads, while `currentHover` marks the one
 * tile still being carried from the palette.
 */
#include "devtools/editor/HoverItemManager.h"

#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "devtools/editor/board/EditorDragDrop.h"
#include "devtools/editor/board/GridGenerator.h"
#include "devtools/editor/board/GroundDroppable.h"
#include "devtools/editor/board/ItemSlot.h"
#include "devtools/editor/tools/ToolManager.h"

namespace devtools {

namespace {

// LoadTiles waits this long after the grid has been resized before it makes the first tile.
constexpr float kTileDelaySeconds = 0.5f;

// Gives the first layout whose name matches without regard to case. Loading and storing share this
// rule, so saving as "ARENA" replaces a layout called "arena".
auto FindLayout(std::vector<LevelLayout>& layouts, const std::string& name) {
    return std::ranges::find_if(layouts,
                                [&](const LevelLayout& layout) { return EqualsIgnoreCase(layout.name, name); });
}

} // namespace

REGISTER_COMPONENT(HoverItemManager)

void HoverItemManager::OnFirstFrame() {
    std::vector<std::string> chapters;
    // Labels count from 1, but the dropdown's value is used as an index from 0 in ChosenLayouts.
    for (size_t index = 0; index < AppData::Instance()->GetChapters().size(); ++index)
        chapters.push_back(fmt::format("Chapter {}", index + 1));
    chapterDropdown->SetOptions(std::move(chapters));
    loadButton->onClick.Subscribe(this, &HoverItemManager::LoadGrids);
    saveButton->onClick.Subscribe(this, &HoverItemManager::OnSaveButtonClicked);
    // A mistyped name must not cost the designer the board.
    levelNameToLoad->onValueChanged.Subscribe(this, [this](const std::string&) { noLevelNameFound = false; });
}

void HoverItemManager::CreateHoverItem(const EditorTileColor& color) {
    if (currentHover) return;
    currentHover = CreateTile(color.tileTypes);
    currentHover->Carry(Input::HoverPosition());
}

void HoverItemManager::OnFrame() {
    if (!currentHover) return;
    currentHover->Carry(Input::HoverPosition());
    if (!Input::PointerPressed()) return;
    const Ref<ItemSlot> slot = GridGenerator::Instance()->SlotAt(Input::PointerPosition());
    // `currentHover` is emptied as the tile is handed over, so the tile stops following the
    // pointer and CreateHoverItem can make another. A press outside the slots leaves the tile in
    // hand.
    if (slot) slot->DropItem(*std::exchange(currentHover, {}));
}

// Throws before anything is instantiated if the palette lacks the kind. The new tile joins `tiles`
// at once, but a save passes over it until it has a cell.
Ref<EditorDragDrop> HoverItemManager::CreateTile(TileTypesEnum kind) {
    const std::vector<EditorTileColor>& palette = editorTileTypes->editorTileColor;
    const auto color = std::ranges::find(palette, kind, &EditorTileColor::tileTypes);
    if (color == palette.end()) throw std::runtime_error(fmt::format("The palette has no {}", kind));
    const Ref<EditorDragDrop> tile = hoverTemplate.Instantiate(ParentFor(kind))->GetComponent<EditorDragDrop>();
    tile->Init(*color, toolManager);
    // Ground accepts other tiles: a drag that ends over it looks for this component.
    if (kind == TileTypesEnum::GROUND) tile->Owner()->AddComponent<GroundDroppable>();
    return tiles.emplace_back(tile);
}

// The names must match children of the editing area. The default case covers all three kinds of
// road, which share one parent.
Ref<SceneObject> HoverItemManager::ParentFor(TileTypesEnum kind) const {
    switch (kind) {
    case TileTypesEnum::GROUND:
        return parent->Find("Ground");
    case TileTypesEnum::MAIN_HALL:
        return parent->Find("MainHall");
    case TileTypesEnum::ENTRY_POINT:
        return parent->Find("EntryPoint");
    case TileTypesEnum::SMALL_OBSTACLE:
    case TileTypesEnum::LARGE_OBSTACLE:
        return parent->Find("Obstacle");
    default:
        return parent->Find("Road");
    }
}

// Drops the tile from the list that saves and HasTile read; the scene object itself is not touched
// here.
void HoverItemManager::RemoveTile(Ref<EditorDragDrop> tile) {
    std::erase(tiles, tile);
}

bool HoverItemManager::HasTile(TileTypesEnum kind, Vec2i cell) const {
    // A tile without a cell compares unequal to every cell, so one still carried from the palette
    // is not counted.
    return std::ranges::any_of(tiles,
                               [&](const auto& tile) { return tile->Kind() == kind && tile->ItemLocation() == cell; });
}

// Returns the chapter's own list, not a copy, which is how Store changes the chapter in memory. An
// index outside the chapters throws.
std::vector<LevelLayout>& HoverItemManager::ChosenLayouts() const {
    return AppData::Instance()->GetChapters().at(chapterDropdown->Value())->layoutConfig.levelLayouts;
}

void HoverItemManager::LoadGrids() {
    const auto found = FindLayout(ChosenLayouts(), levelNameToLoad->GetText());
    // A failed load leaves the board alone but blocks saving through this flag until the load name
    // is edited.
    noLevelNameFound = found == ChosenLayouts().end();
    if (noLevelNameFound) return Report(Log::Warning, "No level found with the name: " + levelNameToLoad->GetText());

    Report(Log::Info, "Found layout for level: " + found->name);
    LayoutDraft draft = LayoutDraft::Of(*found);
    GridGenerator::Instance()->SetSize(draft.size);
    Log::Info("Cleared existing grids.");
    Start(LoadTiles(std::move(draft)));
}

// The draft is taken by value because the coroutine goes on after LoadGrids has returned, when a
// reference to its local would dangle.
Task<> HoverItemManager::LoadTiles(LayoutDraft draft) {
    co_await RealSeconds(kTileDelaySeconds);
    for (const LayoutDraft::Tile& stored : draft.tiles) {
        const Ref<EditorDragDrop> tile = CreateTile(stored.kind);
        tile->SetItemLocation(stored.cell);
        tile->Turn(stored.quarterTurns);
    }
}

std::optional<LayoutDraft> HoverItemManager::SaveLayout() const {
    if (noLevelNameFound) {
        BetterDebug::Log("Layout is not found");
        status->SetText("The last load failed: change the load name, then save");
        return std::nullopt;
    }
    LayoutDraft draft{GridGenerator::Instance()->Size(), {}};
    for (const Ref<EditorDragDrop>& tile : tiles) {
        // A tile dragged off its cell keeps that cell until it is dropped, so it is saved where it
        // last lay.
        if (const auto cell = tile->ItemLocation()) draft.tiles.push_back({tile->Kind(), *cell, tile->QuarterTurns()});
    }
    if (!draft.tiles.empty()) return draft;
    Report(Log::Warning, "Fill Layout with sth, layout not saved");
    return std::nullopt;
}

void HoverItemManager::OnSaveButtonClicked() {
    const std::optional<LayoutDraft> draft = SaveLayout();
    if (!draft) return Log::Warning("Fill layout with sth");
    // Exactly one hall is required. The count is taken on the draft, before the layout is built.
    const int halls = draft->Count(TileTypesEnum::MAIN_HALL);
    if (halls == 0) return Report(Log::Error, "File not saved, Please add a main hall");
    if (halls > 1) return Report(Log::Error, "Adding more than one mail hall isn't allowed, Erase one");
    try {
        // ToLayout finishes before Store begins, so a board that it rejects leaves the chapter's
        // layouts as they were.
        Store(draft->ToLayout(levelName->GetText()));
    } catch (const JsonError& fault) {
        Report(Log::Warning, fmt::format("Layout not saved: {}", fault.what()));
    }
}

void HoverItemManager::Store(LevelLayout layout) {
    // The log entry has to come first, since the layout is moved from below.
    Log::Info("Saved layout: " + ToJson(layout, JsonForm::Content).Dump(/*indented=*/true));
    status->SetText("Saved until the game closes; the map is in the log");
    std::vector<LevelLayout>& layouts = ChosenLayouts();
    const auto found = FindLayout(layouts, layout.name);
    if (found == layouts.end())
        layouts.push_back(std::move(layout));
    else
        *found = std::move(layout);
}

void HoverItemManager::Report(void (*log)(std::string_view), const std::string& message) const {
    log(message);
    status->SetText(message);
}

} // namespace devtools
