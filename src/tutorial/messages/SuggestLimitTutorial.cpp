#include "tutorial/messages/SuggestLimitTutorial.h"

#include "engine/core/Waits.h"
#include "engine/scene/Registry.h"
#include "engine/scene/SceneObject.h"

namespace tutorial {

REGISTER_COMPONENT(SuggestLimitTutorial)

Task<> SuggestLimitTutorial::IEnterState() {
    if (CanShowTutorial()) {
        ShowTutorial(spawnPoin->Position());
        co_await Seconds(activeTime);
    }
    ExitState();
}

void SuggestLimitTutorial::ExitState(bool) {
    ExitState();
    DestroyTutorial();
}

void SuggestLimitTutorial::ShowMessage() {
    throw std::logic_error("SuggestLimitTutorial::ShowMessage is not implemented");
}

} // namespace tutorial
