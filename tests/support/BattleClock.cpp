#include "support/BattleClock.h"

#include "battle/GameManager.h"
#include "engine/Application.h"
#include "engine/core/Strings.h"
#include "foundation/scene/MyScene.h"
#include "support/Finger.h"
#include "support/Harness.h"

namespace support {

using namespace engine;
using battle::GameManager;

namespace {

constexpr int kFramesBetweenLooks = 6;
/// A window may close and open again between two looks.
constexpr int kMostLooksRunningOn = 3;
/// Towers land, cards slide out and windows shrink away before the battle goes on.
constexpr double kLongestStandstill = 5;

bool IsBattleOn() {
    if (foundation::MyScene::GetCurrentScene() != foundation::SceneType::Game) return false;
    const Ref<GameManager> manager = GameManager::Instance();
    return manager && manager->IsBooted() && !manager->IsChapterEnd();
}

/// A window covers the whole battle, and so the pause button. Empty when nothing does.
std::string FindCover() {
    const std::string obstacle = Finger::WhyNotPressable(Finger::Find("Pause"));
    return Contains(obstacle, "covered") ? obstacle : "";
}

} // namespace

BattleClock::BattleClock(Harness& game) : game(game) {
    game.afterFrame = [this] {
        if (++frame % kFramesBetweenLooks == 0) Look();
    };
}

BattleClock::~BattleClock() {
    game.afterFrame = {};
}

void BattleClock::Look() {
    const std::string before = std::exchange(cover, IsBattleOn() ? FindCover() : "");
    const bool hasRun = std::exchange(battleTime, Time::Now()) != Time::Now();
    looksRunningOn = hasRun && !cover.empty() && before == cover ? looksRunningOn + 1 : 0;
    if (looksRunningOn == kMostLooksRunningOn) throw std::runtime_error("the battle runs on, although " + cover);

    const bool mayStand = !IsBattleOn() || !cover.empty() || !Application::HasFocus() ||
                          GameManager::Instance()->GameState() != battle::GameState::Play;
    if (hasRun || mayStand) lastChange = Time::RealNow();
    if (Time::RealNow() - lastChange > kLongestStandstill)
        throw std::runtime_error("the battle stands still, although nothing covers it");
}

} // namespace support
