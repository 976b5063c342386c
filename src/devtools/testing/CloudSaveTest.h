#pragma once

#include "devtools/console/Controls.h"

namespace engine {
class Text;
}

namespace devtools {

/// Writes and reads one test value in the cloud's store, and shows the stored documents raw.
class CloudSaveTest : public Component {
public:
    void OnCreated() override;

private:
    void Save();
    void Load();
    void LoadAll();

    Ref<Text> text;
    Ref<InputField> input;
    Ref<Button> saveButton, loadButton, loadAllButton;
    FIELDS(text, input, saveButton, loadButton, loadAllButton)
};

} // namespace devtools
