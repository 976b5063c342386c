#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"
#include "tutorial/messages/TutorialMessages.h"

namespace tutorial {

class BaseIngameTutorial;

class BaseTutorialFactory {
public:
    virtual ~BaseTutorialFactory() = default;
    virtual Ref<BaseIngameTutorial> GetTutorial(TutorialType type, Ref<SceneObject> container) = 0;
};

/// Spare: knows who makes each kind of in-battle message, and which messages are on screen.
class IngameTutorialManager : public SceneSingleton<IngameTutorialManager> {
public:
    /// A stack: the newest is last.
    std::vector<Ref<SceneObject>> AllActiveTutorials;

    /// Empty for a type without a factory.
    Ref<BaseIngameTutorial> GetTutorial(TutorialType type);

private:
    OptionalRef<SceneObject> tutorialsContainer;
    FIELDS(tutorialsContainer)

    std::map<TutorialType, std::shared_ptr<BaseTutorialFactory>> _tutorialFactories;
};

} // namespace tutorial
