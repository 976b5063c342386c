#pragma once

#include "data/enums/CardTypes.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "engine/scene/Prefab.h"
#include "tutorial/messages/TutorialMessages.h"

namespace tutorial {

/// Spare: a short state of a battle that shows a message, and then hands the battle back to play.
class BaseIngameTutorial : public Component {
public:
    virtual void EnterState() = 0;
    virtual void EnterState(TurretType turretType) = 0;
    virtual Task<> IEnterState() = 0;
    virtual void ExitState();
    virtual void ExitState(bool fromUpgrade) = 0;
    virtual void ShowTutorial(Vec3 position);
    virtual void ShowTutorial(Ref<Transform> holder);
    /// Removes the message that was shown last.
    virtual void DestroyTutorial();
    virtual void ShowMessage() = 0;
    virtual bool CanShowTutorial() const = 0;

protected:
    Prefab message;
    OptionalRef<SceneObject> parent;
    TutorialType tutorialType = TutorialType::None;
    Asset<TutorialMessages> tutorialMessages;
    float activeTime = 0;
    FIELDS(message, parent, tutorialType, tutorialMessages, activeTime)
};

} // namespace tutorial
