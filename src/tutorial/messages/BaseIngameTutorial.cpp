#include "tutorial/messages/BaseIngameTutorial.h"

#include "battle/GameManager.h"
#include "engine/scene/SceneObject.h"
#include "tutorial/messages/IngameTutorialManager.h"

namespace tutorial {

REGISTER_COMPONENT(BaseIngameTutorial)

void BaseIngameTutorial::ExitState() {
    battle::GameManager::Instance()->SetState(battle::GameState::Play);
}

void BaseIngameTutorial::ShowTutorial(Vec3 position) {
    const Ref<SceneObject> shown = message.Instantiate(parent);
    shown->GetTransform()->SetPosition(position);
    IngameTutorialManager::Instance()->AllActiveTutorials.push_back(shown);
}

void BaseIngameTutorial::ShowTutorial(Ref<Transform> holder) {
    const Ref<SceneObject> shown = message.Instantiate(holder->Owner());
    shown->GetTransform()->SetLocalPosition(Vec3(0));
    IngameTutorialManager::Instance()->AllActiveTutorials.push_back(shown);
}

void BaseIngameTutorial::DestroyTutorial() {
    std::vector<Ref<SceneObject>>& shown = IngameTutorialManager::Instance()->AllActiveTutorials;
    if (shown.empty()) return;
    if (shown.back()) shown.back()->Destroy();
    shown.pop_back();
}

} // namespace tutorial
