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
    void OnToolChosen(int index);
    void OnInputChanged();
    void LoadGrids();
    void OnSaveButtonClicked();

    Ref<LayoutBoard> board;
    Ref<Dropdown> chapterDropdown, toolDropdown, tileDropdown;
    Ref<InputField> xInputField, yInputField, levelName;
    Ref<Button> saveButton, loadButton, exitButton;
    Ref<Text> status;
    FIELDS(board, chapterDropdown, toolDropdown, tileDropdown, xInputField, yInputField, levelName, saveButton,
           loadButton, exitButton, status)
};

} // namespace devtools
