#include "support/MenuPlayer.h"

#include "app/NavigationManager.h"
#include "devtools/console/CheatConsole.h"
#include "engine/ui/controls/Button.h"
#include "menu/MainSceneHandler.h"
#include "menu/chests/opening/ShopChestRewardsView.h"
#include "support/Harness.h"
#include "tutorial/menu/MenuTutorialManager.h"

#include <algorithm>

namespace support {

using namespace engine;
using app::NavigationManager;

namespace {

constexpr double kSecondsBetweenTouches = 0.25;
constexpr double kQuietSeconds = 1;
constexpr double kPatienceSeconds = 120;
constexpr const char* kBattleButton = "BattleButton";
constexpr const char* kConsoleExit = "CheatConsole/exit";
constexpr const char* kBattleTab = "Battle/button";
/// The question on the connection can come up over the menu, and is no popup of the navigation.
constexpr const char* kPlayOffline = "choice/cancel";

/// The ways out of a popup, the most harmless first. A popup whose way out has another name adds it here.
constexpr const char* kWaysOut[] = {"close", "skip",  "continue", "ok",      "no",      "cancel",
                                    "later", "claim", "tap",      "plainOk", "headerOk"};

bool IsPresentingRewards() {
    const auto view = NavigationManager::Instance()->GetComponentInChildren<menu::ShopChestRewardsView>(true);
    return view && view->IsPresenting();
}

bool IsQuiet() {
    return menu::MainSceneHandler::Instance()->HasBooted() && !NavigationManager::Instance()->IsOpenAnyPopup() &&
           !IsPresentingRewards() && Finger::CanPress(kBattleButton);
}

[[noreturn]] void ThrowStuck() {
    std::string controls;
    for (const Ref<SceneObject>& control : Finger::Pressable())
        controls += "\n  " + control->Describe();
    throw std::runtime_error("Stuck in the menu, where a finger can press:" + controls);
}

} // namespace

Ref<Button> MenuPlayer::GuidedTarget() {
    const auto guides = tutorial::MenuTutorialManager::Instance();
    const bool insists = guides && guides->IsTutorialActive() && guides->CurrentTutorial()->LocksNavigation();
    return insists ? guides->PointedAt() : Ref<Button>();
}

void MenuPlayer::Settle() {
    double quietSince = Time::RealNow();
    AnswerUntil([&] {
        if (!IsQuiet()) quietSince = Time::RealNow();
        return Time::RealNow() - quietSince >= kQuietSeconds;
    });
}

void MenuPlayer::SettleUntil(std::string_view path) {
    AnswerUntil([&] { return Finger::CanPress(path); });
}

void MenuPlayer::AnswerUntil(const std::function<bool()>& isThere) {
    if (foundation::MyScene::GetCurrentScene() != foundation::SceneType::MainMenu)
        WaitForScene(game, foundation::SceneType::MainMenu);
    const double deadline = Time::RealNow() + kPatienceSeconds;
    while (!isThere()) {
        if (Time::RealNow() > deadline) ThrowStuck();
        if (!IsQuiet()) AnswerOnce();
        game.Wait(kSecondsBetweenTouches);
    }
}

void MenuPlayer::AnswerOnce() {
    if (Finger::CanPress(kConsoleExit)) return finger.Tap(kConsoleExit);
    if (Finger::CanPress(kPlayOffline)) return finger.Tap(kPlayOffline);
    if (const Ref<Button> target = GuidedTarget(); Finger::CanPress(target)) {
        if (onGuideStep) onGuideStep();
        return finger.Tap(target);
    }
    std::vector<Ref<SceneObject>> controls = Finger::Pressable();
    // The button of the testers' console floats over every screen, and answers nothing.
    std::erase_if(controls, [](const auto& control) {
        return bool(control->template GetComponentInParent<devtools::CheatConsole>());
    });
    if (NavigationManager::Instance()->IsOpenAnyPopup()) {
        for (const std::string_view name : kWaysOut) {
            const auto wayOut =
                std::ranges::find_if(controls, [&](const auto& control) { return control->Name() == name; });
            if (wayOut != controls.end()) return finger.Tap(*wayOut);
        }
        if (Finger::Find("YesNoPopup/no")) return; // it takes no tap before it can have been read
    } else if (!Finger::CanPress(kBattleButton) && Finger::CanPress(kBattleTab)) {
        return finger.Tap(kBattleTab);
    }
    // A popup without a known way out may have just one answer.
    if (!controls.empty() && controls.size() <= 2) finger.Tap(controls.back());
}

} // namespace support
