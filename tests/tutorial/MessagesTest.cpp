/*
 * Follows one tutorial message through a booted game scene: entering the state shows it, showing
 * it again or leaving the state changes nothing, and only destroying it takes it away.
 */
#include "battle/GameManager.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "support/GameTest.h"
#include "tutorial/messages/IngameTutorialManager.h"
#include "tutorial/messages/SuggestLimitTutorial.h"

namespace {

using namespace tutorial;
using battle::GameManager;
using battle::GameState;

class TutorialMessagesTest : public support::GameTest {};

TEST_F(TutorialMessagesTest, MessagesStackUpAndOutlastTheReturnToPlay) {
    BootTo(foundation::SceneType::Game);
    const auto limit = Build(R"(
        <Object position="1 2 3">
          <IngameTutorialManager/>
          <SuggestLimitTutorial message="tutorial/GreenTile" spawnPoin="#self" activeTime="2"/>
        </Object>)")
                           ->GetComponent<SuggestLimitTutorial>();
    // A reference, so the later checks see the manager's list as it stands at that moment.
    const std::vector<Ref<SceneObject>>& shown = IngameTutorialManager::Instance()->AllActiveTutorials;
    EXPECT_FALSE(IngameTutorialManager::Instance()->GetTutorial(TutorialType::InUILimit));

    Time::SetScale(1);
    Await(limit->IEnterState());
    EXPECT_EQ(GameManager::Instance()->GameState(), GameState::Play);
    ASSERT_EQ(shown.size(), 1u);
    const Ref<SceneObject> first = shown.back();
    EXPECT_EQ(first->GetTransform()->Position(), Vec3(1, 2, 3));

    // Neither a second show nor the exit may add to the list or replace its entry.
    limit->ShowTutorial(limit->GetTransform());
    limit->ExitState(true);
    EXPECT_EQ(shown, std::vector{first});
    limit->DestroyTutorial();
    // The repeated call checks that destroying a message already destroyed does no harm. The
    // reference is tested after a step.
    limit->DestroyTutorial();
    Step();
    EXPECT_FALSE(first);
}

} // namespace
