#pragma once

#include "devtools/console/Controls.h"
#include "devtools/editor/LayoutDraft.h"
#include "engine/ui/Text.h"

namespace devtools {

class EditorDragDrop;
class ToolManager;

/// Keeps the editor's tiles, carries the one that follows the pointer, and loads and saves the board. A save changes
/// the chosen chapter in memory, so that it can be played at once, and logs the map for the chapter's file.
class HoverItemManager : public Component {
public:
    /// Does nothing while a tile already follows the pointer.
    void CreateHoverItem(const EditorTileColor& color);
    /// It has no cell yet.
    Ref<EditorDragDrop> CreateTile(TileTypesEnum kind);
    void RemoveTile(Ref<EditorDragDrop> tile);
    bool HasTile(TileTypesEnum kind, Vec2i cell) const;

    void OnFirstFrame() override;
    void OnFrame() override;

private:
    Ref<SceneObject> ParentFor(TileTypesEnum kind) const;
    std::vector<LevelLayout>& ChosenLayouts() const;
    void LoadGrids();
    Task<> LoadTiles(LayoutDraft draft);
    /// The tiles that lie on cells; none, with the reason logged, when there is nothing to save.
    std::optional<LayoutDraft> SaveLayout() const;
    void OnSaveButtonClicked();
    void Store(LevelLayout layout);
    /// Logs the message, and shows it under the board.
    void Report(void (*log)(std::string_view), const std::string& message) const;

    Prefab hoverTemplate;
    Asset<EditorTileTypes> editorTileTypes;
    /// The editing area.
    Ref<SceneObject> parent;
    Ref<ToolManager> toolManager;
    Ref<Dropdown> chapterDropdown;
    Ref<InputField> levelNameToLoad, levelName;
    Ref<Button> saveButton, loadButton;
    Ref<Text> status;
    FIELDS(hoverTemplate, editorTileTypes, parent, toolManager, chapterDropdown, levelNameToLoad, levelName, saveButton,
           loadButton, status)

    /// Of every kind, in the order of their making.
    std::vector<Ref<EditorDragDrop>> tiles;
    Ref<EditorDragDrop> currentHover;
    bool noLevelNameFound = false;
};

} // namespace devtools
