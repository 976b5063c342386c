#include "support/TutorialPlayer.h"

#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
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
constexpr int kMostAnswers = 60;
constexpr const char* kConfirmButton = "ConfirmPlacement";
constexpr const char* kContinueButton = "Finish/continue";

} // namespace

void TutorialPlayer::PlayFromInstall() {
    BootTo(game, foundation::SceneType::Tutorial);
    PlayToMenu();
}

void TutorialPlayer::PlayToMenu() {
    PlayUntil(kFinish);
    Answer();
    WaitForScene(game, foundation::SceneType::Preload);
    FinishStartup(game);
    WaitForScene(game, foundation::SceneType::MainMenu);
}

void TutorialPlayer::PlayUntil(const std::string& prompt) {
    for (int answers = 0; WaitForPrompt() != prompt; ++answers) {
        if (answers == kMostAnswers) throw std::runtime_error("the tutorial does not get past " + Prompt());
        Answer();
    }
}

std::string TutorialPlayer::Prompt() {
    const Ref<TutorialController> controller = TutorialController::Running();
    if (!controller) return {};
    if (controller->CurrentStep() != TutorialSteps::None) {
        const Ref<TutorialScreen> screen = controller->GetComponent<TutorialScreen>();
        const bool isPointing = controller->GetComponent<TutorialHand>()->IsShown();
        return isPointing && !screen->IsInputBlocked() ? screen->GuideTextKey() : "";
    }
    if (Finger::CanPress(kConfirmButton)) return kFreePlacement;
    if (Finger::CanPress("Card0/Play")) return kFreeCard;
    return Finger::CanPress(kContinueButton) ? kFinish : "";
}

std::string TutorialPlayer::WaitForPrompt() {
    constexpr double kGlanceSeconds = 0.25;
    for (double waited = 0; waited < kLongestWait; waited += kGlanceSeconds) {
        const std::string prompt = Prompt();
        game.Wait(prompt.empty() ? kGlanceSeconds : kSettleSeconds);
        if (!prompt.empty() && Prompt() == prompt) return prompt;
    }
    throw std::runtime_error("the tutorial asks for nothing after " +
                             (answered.empty() ? "its start" : answered.back()));
}

void TutorialPlayer::Answer() {
    const std::string prompt = Prompt();
    if (onPrompt) onPrompt(prompt);
    answered.push_back(prompt);
    if (prompt == kFreeCard) return finger.Tap(fmt::format("Card{}/Play", freeCard));
    if (prompt == kFreePlacement) return finger.Tap(kConfirmButton);
    if (prompt == kFinish) return finger.Tap(kContinueButton);

    const Ref<TutorialHand> hand = TutorialController::Instance()->GetComponent<TutorialHand>();
    const auto drag = hand->Drag();
    if (!drag) return finger.Tap(hand->Fingertip());
    finger.Drag(Camera::Main()->WorldToScreenPoint(drag->first), Camera::Main()->WorldToScreenPoint(drag->second));
}

} // namespace support
