#include "tutorial/messages/TutorialSetup.h"

#include "engine/scene/Registry.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace tutorial {

REGISTER_COMPONENT(TutorialSetup)

void TutorialSetup::Setup(TutorialsData record) {
    tutorialData = std::move(record);
    messageText->SetText(tutorialData.tutorialMessage);
}

} // namespace tutorial
