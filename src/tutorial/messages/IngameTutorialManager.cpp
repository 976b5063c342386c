#include "tutorial/messages/IngameTutorialManager.h"

#include "engine/scene/Registry.h"
#include "tutorial/messages/BaseIngameTutorial.h"

namespace tutorial {

REGISTER_COMPONENT(IngameTutorialManager)

Ref<BaseIngameTutorial> IngameTutorialManager::GetTutorial(TutorialType type) {
    const auto factory = _tutorialFactories.find(type);
    return factory == _tutorialFactories.end() ? nullptr : factory->second->GetTutorial(type, tutorialsContainer);
}

} // namespace tutorial
