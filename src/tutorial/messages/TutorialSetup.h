#pragma once

#include "engine/scene/Component.h"
#include "tutorial/messages/TutorialMessages.h"

namespace engine {
class Text;
}

namespace tutorial {

/// Spare: shows the text of one in-battle message.
class TutorialSetup : public Component {
public:
    void Setup(TutorialsData record);

private:
    TutorialsData tutorialData;
    Ref<Text> messageText;
    FIELDS(tutorialData, messageText)
};

} // namespace tutorial
