/*
 * Connects the scene's controls to the LayoutBoard and its draft. Tool and tile choices set the
 * board's state directly, size fields resize the draft, and the buttons load from or save to the
 * chosen chapter's layout config. Whenever the draft's size may have changed, GenerateGrid has to
 * follow, because the board's cells are built for one size.
 */
#include "devtools/editor/LayoutEditor.h"

#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "engine/ui/Text.h"

namespace devtools {

REGISTER_COMPONENT(LayoutEditor)

void LayoutEditor::OnFirstFrame() {
    FillChoices();
    toolDropdown->onValueChanged.Subscribe(this, &LayoutEditor::OnToolButtonClicked);
    // The first character of an entry's mark is its unturned form, so new tiles start unturned.
    tileDropdown->onValueChanged.Subscribe(this,
                                           [this](int index) { board->mark = board->Palette().at(index).mark.at(0); });
    for (const Ref<InputField>& side : {xInputField, yInputField})
        side->onEndEdit.Subscribe(this, [this](const std::string&) { OnInputChanged(); });
    loadButton->onClick.Subscribe(this, &LayoutEditor::LoadGrids);
    saveButton->onClick.Subscribe(this, &LayoutEditor::OnSaveButtonClicked);
}

void LayoutEditor::FillChoices() {
    std::vector<std::string> chapters, tiles;
    for (size_t index = 0; index < AppData::Instance()->GetChapters().size(); ++index)
        chapters.push_back(fmt::format("Chapter {}", index + 1));
    // Kept in palette order, because the tile dropdown's index is used to look up the palette.
    for (const EditorTileColor& tile : board->Palette())
        tiles.push_back(tile.name);
    chapterDropdown->SetOptions(std::move(chapters));
    tileDropdown->SetOptions(std::move(tiles));
}

LayoutConfig& LayoutEditor::ChosenConfig() const {
    return AppData::Instance()->GetChapters().at(chapterDropdown->Value())->layoutConfig;
}

void LayoutEditor::OnToolButtonClicked(int index) {
    // The index is cast as it stands, so the dropdown's options must follow the order of
    // ToolTypes, from DRAW at 0 to INSTANT_PLACE at 3.
    board->tool = static_cast<ToolTypes>(index);
    Log::Info(fmt::format("Tool changed to: {}", board->tool));
}

void LayoutEditor::OnInputChanged() {
    const auto columns = ParseInt(xInputField->GetText());
    const auto rows = ParseInt(yInputField->GetText());
    // While either field does not hold a number, the board keeps its present size.
    if (!columns || !rows) return;
    board->draft.Resize(*columns, *rows);
    board->GenerateGrid();
}

void LayoutEditor::LoadGrids() {
    // A failed load returns before the name, the size fields and the grid are touched.
    if (!board->draft.Load(ChosenConfig(), levelNameToLoad->GetText()))
        return status->SetText("The chapter has no layout of that name");
    // Makes a later save go back to the loaded layout unless the designer enters another name.
    levelName->SetText(levelNameToLoad->GetText());
    xInputField->SetText(std::to_string(board->draft.Columns()));
    yInputField->SetText(std::to_string(board->draft.Rows()));
    board->GenerateGrid();
    status->SetText("Loaded");
}

void LayoutEditor::OnSaveButtonClicked() {
    const bool saved = board->draft.Save(ChosenConfig(), levelName->GetText());
    status->SetText(saved ? "Saved until the game closes; the map is in the log" : "Not saved; the log says why");
}

} // namespace devtools
