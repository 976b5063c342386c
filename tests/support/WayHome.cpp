/*
 * Touches its way from any scene to the battle page, then makes sure that it stays there. `Find`
 * repeats a glance and, when not at home, one touch from `TryOnce`, until several glances in a row
 * find the menu at rest. A tutorial prompt is answered first; otherwise a known way out is likely,
 * and a random control, the back button or a random spot is the fallback. When time runs out, it
 * takes a shot and throws with a list of what can be pressed.
 */
#include "support/WayHome.h"

#include "app/NavigationManager.h"
#include "battle/GameManager.h"
#include "engine/input/Screen.h"
#include "engine/scene/Scenes.h"
#include "foundation/scene/MyScene.h"
#include "menu/MainSceneHandler.h"
#include "support/Harness.h"
#include "support/TutorialPlayer.h"

#include <algorithm>

namespace support {

using namespace engine;
using app::NavigationManager;

namespace {

/// Long enough for a whole battle.
constexpr double kPatienceSeconds = 2400;
constexpr double kSecondsBetweenTouches = 0.5;
constexpr int kQuietGlances = 3;
constexpr float kChanceOfAWayOut = 0.8f;
constexpr const char* kBattleButton = "BattleButton";
constexpr const char* kBattleTab = "Battle/button";

/// The most direct first.
constexpr std::string_view kWaysOut[] = {"home", "accept", "confirm", "continue",         "close",           "skip",
                                         "ok",   "BarOk",  "no",      "cancel",           "later",           "back",
                                         "tap",  "claim",  "Pause",   "ConfirmPlacement", "CancelPlacement", "Play"};

bool LeadsToGivingUp(const Ref<SceneObject>& control) {
    return control->Name() == "home" || control->Name() == "Pause";
}

// A battle with its time stopped does not count as running, so the touches go on and can close
// what holds it.
bool IsBattleRunning() {
    const auto manager = battle::GameManager::Instance();
    return manager && manager->GameState() == battle::GameState::Play && Time::Scale() > 0;
}

bool IsHome() {
    const auto menu = menu::MainSceneHandler::Instance();
    return menu && menu->HasBooted() && !NavigationManager::Instance()->IsOpenAnyPopup() &&
           Finger::CanPress(kBattleButton);
}

} // namespace

void WayHome::Find() {
    const double deadline = Time::RealNow() + kPatienceSeconds;
    // The glances must follow one another: home, home and then a popup starts the count again at
    // 0. No touch is made while at home.
    for (int quiet = 0; quiet < kQuietGlances;) {
        if (Time::RealNow() > deadline) ThrowDeadEnd();
        quiet = IsHome() ? quiet + 1 : 0;
        if (quiet == 0) TryOnce();
        game.Wait(kSecondsBetweenTouches);
    }
}

void WayHome::TryOnce() {
    if (!TutorialPlayer::Prompt().empty()) return TutorialPlayer(game).Answer();
    std::vector<Ref<SceneObject>> controls = Finger::Pressable();
    // Taken out before any choice, so neither the named ways nor the random draw can press them.
    if (fightsOn) std::erase_if(controls, LeadsToGivingUp);
    // Mostly leaves a running battle alone, so that it can play itself out.
    if (fightsOn && IsBattleRunning() && random.Value() < kChanceOfAWayOut) return;
    // The remaining fifth of the turns goes to a random touch, which breaks a circle of named
    // buttons that lead back to each other.
    if (random.Value() < kChanceOfAWayOut && PressWayOut(controls)) return;

    // With three controls the draw is 0 to 4: 0 to 2 press a control, 3 goes back and 4 taps a
    // random spot.
    const int choice = random.Range(0, int(controls.size()) + 2);
    if (choice < std::ssize(controls)) {
        Log::Info("way home: tries " + controls[choice]->Describe());
        return finger.Tap(controls[choice]);
    }
    if (choice == std::ssize(controls)) return finger.Back();
    // Drawn apart, since C++ does not fix the order in which arguments are evaluated, and x and y
    // could change places.
    const float x = random.Value();
    finger.Tap(Screen::Size() * Vec2(x, random.Value()));
}

// The order of `kWaysOut` decides, not that of the controls. The battle tab comes last, when no
// named way is there.
bool WayHome::PressWayOut(const std::vector<Ref<SceneObject>>& controls) {
    for (const std::string_view name : kWaysOut) {
        const auto way = std::ranges::find_if(controls, [&](const auto& control) { return control->Name() == name; });
        if (way == controls.end()) continue;
        Log::Info("way home: presses " + (*way)->Describe());
        finger.Tap(*way);
        return true;
    }
    if (!Finger::CanPress(kBattleTab)) return false;
    finger.Tap(kBattleTab);
    return true;
}

void WayHome::ThrowDeadEnd() {
    game.Shot("dead-end");
    std::string controls;
    for (const Ref<SceneObject>& control : Finger::Pressable())
        controls += "\n  " + control->Describe();
    throw std::runtime_error(fmt::format("No touch leads from the scene '{}' to the menu. A finger can press:{}",
                                         Scenes::ActiveName(), controls));
}

} // namespace support
