/*
 * Puts the player's data into the state that follows the tutorial and then leaves the scene, all
 * on one click. The button is wired once on creation, but whether it shows is decided anew each
 * time the component is enabled.
 */
#include "devtools/scripts/TutorialSkipper.h"

#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/progression/ProgressionSystem.h"
#include "data/save/UserProfile.h"
#include "engine/ui/controls/Button.h"
#include "foundation/scene/MyScene.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace devtools {

namespace {

void SkipTutorial() {
    CurrentProfile().isPassedGameTutorial = true;
    Hub().SetItemsDataAfterTutorial();
    Device().preferences->SetInt("MainTutorial", 1);
    ProgressionSystem::UnlockEverything();
    // Saving comes after the changes to the profile and before the scene is left, so that the
    // saved profile includes them.
    Hub().SaveProfile();
    MyScene::LoadPreload(); // as the tutorial's end does: the clock and the adverts start there
}

} // namespace

REGISTER_COMPONENT(TutorialSkipper)

void TutorialSkipper::OnCreated() {
    skipButton->onClick.Subscribe(this, [] { SkipTutorial(); });
}

void TutorialSkipper::OnEnabled() {
    skipButton->SetActive(MyScene::GetCurrentScene() == SceneType::Tutorial);
}

} // namespace devtools
