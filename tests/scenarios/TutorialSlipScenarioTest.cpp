/*
 * Plays the whole tutorial once for each kind of clumsy touch, and expects every run to end in a
 * win. A slip is made in place of the answer when a prompt is first met; when the prompt comes
 * again, it is answered as the hand shows. The slips form a table, from which the test framework
 * makes one test each.
 */
#include "battle/GameManager.h"
#include "engine/Application.h"
#include "engine/input/Screen.h"
#include "platform/headless/HeadlessWindow.h"
#include "support/GameTest.h"
#include "support/TutorialPlayer.h"

#include <set>

namespace {

using namespace engine;
using support::Finger;
using support::TutorialPlayer;

/// A clumsy touch, given where the prompt wants the finger.
struct Slip {
    // Becomes the end of the test's name, so it has to be unique and may contain only letters and
    // digits.
    const char* name;
    // The last argument is the asked point as it was before the slip. It is not updated, so a
    // second tap lands on the same spot even if the hand has moved on.
    std::function<void(support::Harness&, Finger&, Vec2)> make;
};

// Turns shares of the screen into a point. The slips call it while they run, so the size is read
// at the time of the touch and not when the table is built.
Vec2 At(float x, float y) {
    return Screen::Size() * Vec2(x, y);
}

const Slip kSlips[] = {
    {"DoubleTap",
     [](auto& game, Finger& finger, Vec2 asked) {
         finger.Tap(asked);
         game.Wait(0.05);
         finger.Tap(asked);
     }},
    {"SlowDoubleTap",
     [](auto& game, Finger& finger, Vec2 asked) {
         finger.Tap(asked);
         game.Wait(0.3);
         finger.Tap(asked);
     }},
    {"TapBeside", [](auto&, Finger& finger, Vec2 asked) { finger.Tap(asked + At(0.12f, 0.05f)); }},
    {"TapOnTheText", [](auto&, Finger& finger, Vec2) { finger.Tap(At(0.5f, 0.19f)); }},
    {"ReleaseOverTheSky", [](auto&, Finger& finger, Vec2 asked) { finger.Drag(asked, At(0.02f, 0.97f)); }},
    {"HoldAtTheEdge",
     [](auto& game, Finger& finger, Vec2 asked) {
         finger.Down(asked);
         // The finger rests at the rim for a while before it lifts, so whatever is dragged is let
         // go there.
         finger.MoveTo(At(0.34f, 0.01f), 0.3);
         game.Wait(1);
         finger.Up();
     }},
    {"Pull", [](auto&, Finger& finger, Vec2) { finger.Drag(At(0.3f, 0.5f), At(0.35f, 0.72f)); }},
    {"PinchAndPull",
     [](auto&, Finger& finger, Vec2) {
         finger.Pinch(At(0.5f, 0.6f), 100, 500);
         finger.Drag(At(0.7f, 0.8f), At(0.3f, 0.4f));
     }},
    {"PinchTogether", [](auto&, Finger& finger, Vec2) { finger.Pinch(At(0.5f, 0.6f), 500, 50); }},
    {"Flick", [](auto&, Finger& finger, Vec2 asked) { finger.Swipe(asked, At(0.98f, 0.49f)); }},
    {"CallFromAnotherApp",
     [](auto& game, Finger& finger, Vec2 asked) {
         finger.Down(asked);
         finger.MoveTo(At(0.9f, 0.9f), 0.1);
         // The focus goes while the finger is down, and no `Up` follows. The rest of the run shows
         // that the broken touch does not block later ones.
         platform::HeadlessWindow::Of(game.Device()).Inject({platform::InputType::FocusLost});
         game.Wait(1);
         platform::HeadlessWindow::Of(game.Device()).Inject({platform::InputType::FocusGained});
     }},
    {"BackKey", [](auto&, Finger& finger, Vec2) { finger.Back(); }},
};

class TutorialSlipScenario : public support::GameTest, public testing::WithParamInterface<Slip> {
protected:
    TutorialPlayer player{*this};
};

TEST_P(TutorialSlipScenario, AtEachPromptIsMendedByFollowingTheHand) {
    // Far more than the lesson needs. A slip that leads in circles runs out of prompts here and
    // fails at the check below, instead of hanging.
    constexpr int kMostPrompts = 120;
    BootTo(foundation::SceneType::Tutorial);
    std::set<std::string> slipped;
    for (int prompts = 0; prompts < kMostPrompts; ++prompts) {
        const std::string prompt = player.WaitForPrompt();
        if (prompt == TutorialPlayer::kFinish) break;
        SCOPED_TRACE(prompt);
        const int offer = battle::GameManager::Instance()->totalCardSuggestCount;
        // `insert` reports true only for a new key. The number of the offer is part of it because
        // names repeat: "1 _TUT_STEP_1" and "2 _TUT_STEP_1" are two places to slip. After a slip
        // nothing is answered; the next round waits for whatever prompt the game shows then.
        if (slipped.insert(fmt::format("{} {}", offer, prompt)).second)
            GetParam().make(*this, finger, TutorialPlayer::AskedPoint());
        else
            player.Answer();
    }
    EXPECT_EQ(player.Prompt(), TutorialPlayer::kFinish);
    EXPECT_EQ(battle::GameManager::Instance()->GameState(), battle::GameState::Win);
}

INSTANTIATE_TEST_SUITE_P(Slips, TutorialSlipScenario, testing::ValuesIn(kSlips),
                         [](const auto& info) { return info.param.name; });

} // namespace
