#pragma once

#include "devtools/console/Controls.h"
#include "devtools/editor/LayoutBoard.h"

namespace engine {
class Text;
}

namespace devtools {

/// The controls of the layout editor's scene. A save changes the chapter in memory, so that it can be played at once,
/// and logs the map for the chapter's file.
class LayoutEditor : public Component {
public:
    void OnFirstFrame() override;

private:
    LayoutConfig& ChosenConfig() const;
    void FillChoices();
    void OnToolButtonClicked(int index);
    void OnInputChanged();
    void LoadGrids();
    void OnSaveButtonClicked();

    Ref<LayoutBoard> board;
    Ref<Dropdown> chapterDropdown, toolDropdown, tileDropdown;
    Ref<InputField> xInputField, yInputField, levelNameToLoad, levelName;
    Ref<Button> saveButton, loadButton;
    Ref<Text> status;
    FIELDS(board, chapterDropdown, toolDropdown, tileDropdown, xInputField, yInputField, levelNameToLoad, levelName,
           saveButton, loadButton, status)
};

} // namespace devtools
