/*
 * Plays the tutorial by reading what the game shows and turning each prompt into one touch.
 * `PlayUntil` waits for a prompt that holds still and passes it to `Answer`, which reads it again
 * and taps a button, a card or the hand's fingertip, or follows the hand's drag. A guided step is
 * known by its guide text, and the free offers by the buttons that can be pressed. The list of
 * answered prompts serves to name the last one when nothing more is asked.
 */
#include "support/TutorialPlayer.h"

#include "battle/GameManager.h"
#include "battle/ground/placing/DeckItem.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/pointer/PointerRouter.h"
#include "support/Boot.h"
#include "support/Harness.h"
#include "tutorial/firstbattle/TutorialController.h"
#include "tutorial/firstbattle/TutorialHand.h"
#include "tutorial/firstbattle/TutorialScreen.h"

namespace support {

using namespace engine;
using namespace tutorial;

namespace {

constexpr double kLongestWait = 120;
constexpr double kSettleSeconds = 0.7;
constexpr double kLongestReturn = 2;
constexpr int kMostAnswers = 60;
constexpr const char* kConfirmButton = "ConfirmPlacement";
constexpr const char* kCancelButton = "CancelPlacement";
constexpr const char* kContinueButton = "Finish/continue";

// Needs a live tutorial controller, since the instance is used unchecked.
const TutorialHand& Hand() {
    return *TutorialController::Instance()->GetComponent<TutorialHand>();
}

Vec2 OnScreen(Vec3 point) {
    return Camera::Main()->WorldToScreenPoint(point);
}

// A point under an interface element does not count, as the touch would go to that element and not
// to the board.
bool IsOnFreeScreen(Vec2 point) {
    return Rect::FromCorners(Vec2(0), Screen::Size()).Contains(point) && !PointerRouter::Raycast(point);
}

} // namespace

void TutorialPlayer::PlayFromInstall() {
    BootTo(game, foundation::SceneType::Tutorial);
    PlayToMenu();
}

void TutorialPlayer::PlayToMenu() {
    PlayUntil(kFinish);
    // `PlayUntil` returns with the finish prompt still unanswered, so this is the touch that
    // presses the continue button.
    Answer();
    WaitForScene(game, foundation::SceneType::Preload);
    FinishStartup(game);
    WaitForScene(game, foundation::SceneType::MainMenu);
}

void TutorialPlayer::PlayUntil(const std::string& prompt) {
    for (int answers = 0; WaitForPrompt() != prompt; ++answers) {
        // Sixty answers are allowed; if yet another prompt comes up after them, the tutorial
        // counts as stuck.
        if (answers == kMostAnswers) throw std::runtime_error("the tutorial does not get past " + Prompt());
        Answer();
    }
}

std::string TutorialPlayer::Prompt() {
    const Ref<TutorialController> controller = TutorialController::Running();
    if (!controller) return {};
    // During a guided step the free offers are not looked at. The step asks for something only
    // while its hand is shown and input is open.
    if (controller->CurrentStep() != TutorialSteps::None) {
        const Ref<TutorialScreen> screen = controller->GetComponent<TutorialScreen>();
        const bool isPointing = controller->GetComponent<TutorialHand>()->IsShown();
        return isPointing && !screen->IsInputBlocked() ? screen->GuideTextKey() : "";
    }
    // The order matters when several buttons can be pressed: an open placement has to be settled
    // before a card or the end.
    if (Finger::CanPress(kConfirmButton)) return kFreePlacement;
    if (Finger::CanPress("Card0/Play")) return kFreeCard;
    return Finger::CanPress(kContinueButton) ? kFinish : "";
}

std::string TutorialPlayer::WaitForPrompt() {
    constexpr double kGlanceSeconds = 0.25;
    for (double waited = 0; waited < kLongestWait; waited += kGlanceSeconds) {
        const std::string prompt = Prompt();
        game.Wait(prompt.empty() ? kGlanceSeconds : kSettleSeconds);
        // A prompt must still be the same after the settling time, so one that flashes by is not
        // answered. The loop gives up after 120 / 0.25 = 480 rounds.
        if (!prompt.empty() && Prompt() == prompt) return prompt;
    }
    throw std::runtime_error("the tutorial asks for nothing after " +
                             (answered.empty() ? "its start" : answered.back()));
}

void TutorialPlayer::Answer() {
    const std::string prompt = Prompt();
    if (onPrompt) onPrompt(prompt);
    // Noted before the touch, so a prompt whose touch throws is in the list too.
    answered.push_back(prompt);
    if (prompt == kFreeCard) return finger.Tap(fmt::format("Card{}/Play", freeCard));
    if (prompt == kFreePlacement) return ConfirmFreePlacement();
    if (prompt == kFinish) return finger.Tap(kContinueButton);
    if (const auto drag = Hand().Drag()) return FollowDrag(drag->first, drag->second);
    finger.Tap(Hand().Fingertip());
}

void TutorialPlayer::FollowDrag(Vec3 from, Vec3 to) {
    // After a slip the board takes a moment to come back.
    game.WaitUntil([&] { return IsOnFreeScreen(OnScreen(from)) && IsOnFreeScreen(OnScreen(to)); }, kLongestReturn);
    // Projected and checked again, because the wait may have run out with a point still off the
    // screen or covered.
    const Vec2 start = OnScreen(from), end = OnScreen(to);
    if (!IsOnFreeScreen(start) || !IsOnFreeScreen(end))
        throw CannotPress(fmt::format("The hand leads from {} {} to {} {}", start.x, start.y, end.x, end.y));
    finger.Drag(start, end);
}

/// A grey check says that the item cannot stay where it is, and the marked cells show where a tower can. A new road
/// finds its own place.
void TutorialPlayer::ConfirmFreePlacement() {
    const Ref<battle::GameManager> battle = battle::GameManager::Instance();
    if (battle->CanConfirm()) return finger.Tap(kConfirmButton);
    for (const Vec3& cell : battle->DeckItem().As<battle::DeckItem>()->AllowedCells()) {
        // One call makes one touch. After a tap on a cell the prompt can come up again, and the
        // next answer then confirms.
        if (IsOnFreeScreen(OnScreen(cell))) return finger.Tap(OnScreen(cell));
    }
    finger.Tap(kCancelButton);
}

// For a drag this is its start, where the finger goes down.
Vec2 TutorialPlayer::AskedPoint() {
    const std::string prompt = Prompt();
    if (prompt == kFreeCard) return Finger::PointOn(Finger::Find("Card0/Play"));
    if (prompt == kFreePlacement) return Finger::PointOn(Finger::Find(kConfirmButton));
    const auto drag = Hand().Drag();
    return drag ? OnScreen(drag->first) : Hand().Fingertip();
}

} // namespace support
