/*
 * Plays a battle to its end as a player would, and gathers figures about it. `PlayUntil` is the
 * loop: in each round it observes, makes at most one kind of move that suits the game's state, and
 * lets the game run for a moment. `Play` wraps it and fills in the report, while
 * `LeaveFinishScreen` goes on to the menu side. A battle that makes no progress ends in `Stall`,
 * which throws with a description of the field.
 */
#include "support/BattleRobot.h"

#include "app/NavigationManager.h"
#include "battle/GameManager.h"
#include "battle/board/LevelManager.h"
#include "battle/damage/DamageStatsService.h"
#include "battle/damage/Health.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/ui/powers/AbilityButton.h"
#include "battle/ui/powers/AbilityUI.h"
#include "battle/ui/screen/SideUI.h"
#include "engine/ui/controls/Button.h"
#include "support/Harness.h"
#include "support/robot/AbilityAim.h"

namespace support {

using namespace battle;

namespace {

constexpr double kGlanceSeconds = 0.25;
constexpr double kAimSeconds = 0.3;
/// In real seconds, with the offers that open during it.
constexpr double kLongestWave = 600;
constexpr double kLongestFinish = 30;
constexpr const char* kContinueButton = "Finish/continue";

GameManager& Manager() {
    return *GameManager::Instance();
}

// The hall's health from 0 to 1. A last blow may push the health below zero, which still counts as
// 0.
float HallShare() {
    const Ref<Health> health = LevelManager::Instance()->MainHall()->HealthComponent();
    return std::max(0.0f, health->GetCurrentHealth() / health->GetMaxHealth());
}

bool IsPopupOpen() {
    return app::NavigationManager::Instance()->IsOpenAnyPopup();
}

// Condenses the end of a battle into 16 hex digits, to see whether two runs went alike. The frame
// number is included, so they must agree in timing too. `std::hash` may differ between standard
// libraries, so compare digests of the same build only.
std::string Digest() {
    const std::string state =
        fmt::format("{} {} {} {} {} {} {}", Manager().GameState(), Time::Frame(), HallShare(),
                    Manager().totalCardSuggestCount, ToJson(PathManager::Instance()->GetEnemyPathPoints()).Dump(),
                    ToJson(TurretManager::Instance()->TurretSaveData()).Dump(),
                    ToJson(DamageStatsService::CreateSaveData()).Dump());
    return fmt::format("{:016x}", std::hash<std::string>()(state));
}

} // namespace

BattleReport BattleRobot::Play() {
    // Returns once the battle has booted, before a move is made, so the loading does not count
    // towards the game's seconds.
    PlayUntil([] { return true; });
    const double start = Time::Now();
    PlayUntil([] { return false; });

    // The loop ends without a look at the last blow, so the hall's final share is taken here.
    Observe();
    report.isWin = Manager().GameState() == GameState::Win;
    report.gameSeconds = Time::Now() - start;
    report.waveCount = WaveManager::Instance()->TotalWaveCount() + 1;
    report.digest = Digest();
    WaitForFinishScreen();
    return report;
}

// True when the wanted moment has come, false when the chapter ended first. The condition is asked
// before each move, so a moment that is already there is left untouched.
bool BattleRobot::PlayUntil(const std::function<bool()>& isThere) {
    if (!game.WaitUntil([] { return GameManager::Instance() && Manager().IsBooted(); }))
        throw std::runtime_error("the battle did not boot");

    int wave = -1;
    double deadline = 0;
    while (!Manager().IsChapterEnd()) {
        if (isThere()) return true;
        // The time limit starts anew whenever the wave's number changes. The -1 above makes the
        // first round set it.
        if (std::exchange(wave, WaveManager::Instance()->CurrentWaveIndex()) != wave)
            deadline = Time::RealNow() + kLongestWave;
        if (Time::RealNow() > deadline) Stall("the wave does not end");
        Observe();
        if (options.watch) options.watch();
        Move();
        if (!Manager().IsChapterEnd()) game.Wait(kGlanceSeconds);
    }
    return false;
}

void BattleRobot::Observe() {
    report.wave = WaveManager::Instance()->CurrentWaveIndex() + 1;
    const float hallBefore = std::exchange(report.hallShare, HallShare());
    const float damageBefore = std::exchange(damageDealt, DamageStatsService::GetSnapshot().TotalDamage);
    const bool isHallHurt = report.hallShare < hallBefore;
    // Losses add up per wave, and healing is not set against them: a fall from 0.9 to 0.7 adds
    // 0.2, even if the hall recovers later.
    if (isHallHurt) report.hallLosses[report.wave] += hallBefore - report.hallShare;
    report.lowestHallShare = std::min(report.lowestHallShare, report.hallShare);

    // A lull is time in play without damage to enemies or hall. Offers, pauses and other states
    // start the count again, so they are not taken for one.
    if (isHallHurt || damageDealt != damageBefore || Manager().GameState() != GameState::Play) lullStart = Time::Now();
    if (Time::Now() - lullStart <= report.longestLull) return;
    report.longestLull = Time::Now() - lullStart;
    report.waveOfLongestLull = report.wave;
}

void BattleRobot::Move() {
    const GameState state = Manager().GameState();
    if (state == GameState::ReviveConfirmation) {
        finger.Press("Revive/close");
    } else if (IsPopupOpen()) {
        DismissPopup();
    } else if (state == GameState::SuggestCard) {
        // An offer that could not be answered is no stall while a popup lies over it; the next
        // round dismisses the popup and tries again.
        if (!cards.AnswerOffer() && !IsPopupOpen()) Stall("no card of the offer can be played");
    } else if (state == GameState::Play && options.style == PlayStyle::sensible) {
        UseAbilities();
    }
}

void BattleRobot::DismissPopup() {
    if (app::NavigationManager::Instance()->IsOpenPopup(app::UIScreenName::RatePopup)) {
        finger.Press("RatePopup/later");
    } else if (app::NavigationManager::Instance()->IsOpenPopup(app::UIScreenName::AnnouncementPopup)) {
        // While the button cannot be pressed yet, nothing happens, and a later round tries again.
        if (Finger::CanPress("AnnouncementPopup/ok")) Finger(game).Tap("AnnouncementPopup/ok");
    } else {
        finger.Back();
    }
}

void BattleRobot::UseAbilities() {
    for (const Ref<AbilityButton>& button : SideUI::Instance()->GetAbilityUI()->AbilityButtons()) {
        if (button->AbilityType() == AbilityType::None || button->TotalSecondsLeft() > 0) continue;
        const std::optional<Vec3> aim = AimOf(button->AbilityType());
        // Uses one ability at most per round, because the use takes time and the other buttons and
        // targets may have changed after it.
        if (aim && Finger::CanPress(button->GetButton())) return Use(button, *aim);
    }
}

void BattleRobot::Use(Ref<AbilityButton> button, Vec3 aim) {
    const auto isPlaying = [] { return Manager().GameState() == GameState::Play; };
    // Moving the view lets the battle run on, so the state is checked again before the button is
    // pressed.
    if (!finger.BringIntoView(aim) || !isPlaying() || !finger.Press(button->GetButton())) return;
    if (!button->IsSelected()) return;
    // Aims anew, since the enemies have walked on since the first choice; if there is no target
    // left, the old point serves.
    finger.Touch(AimOf(button->AbilityType()).value_or(aim), kAimSeconds);
    game.Wait(kAimSeconds);
    // Still selected, the ability was not spent. A second press puts it down again, so that it
    // does not catch the next touch.
    if (button->IsSelected() && isPlaying()) finger.Press(button->GetButton());
}

void BattleRobot::WaitForFinishScreen() {
    constexpr double kRestSeconds = 1.5;
    // The button must be in reach at two looks in a row, as a popup may still slide over it after
    // the first. Any look without it starts the count at 0.
    int glancesInReach = 0;
    for (const double end = Time::RealNow() + kLongestFinish; glancesInReach < 2;) {
        if (Time::RealNow() > end) Stall("the finish screen cannot be left");
        game.Wait(kRestSeconds);
        glancesInReach = Finger::CanPress(kContinueButton) ? glancesInReach + 1 : 0;
        if (glancesInReach == 0 && IsPopupOpen()) DismissPopup();
    }
}

void BattleRobot::LeaveFinishScreen() {
    WaitForFinishScreen();
    if (!finger.Press(kContinueButton)) Stall("the finish screen cannot be left");
    game.Wait(kGlanceSeconds);
    // The cards won are introduced first.
    while (GameManager::IsExist() && IsPopupOpen()) {
        DismissPopup();
        game.Wait(kGlanceSeconds);
    }
    if (Finger::Find("SandboxAd")) Finger(game).TapWhenReady("SandboxAd/continue", kLongestFinish);
}

// Does not return. The picture is taken first, while the screen still shows the trouble, and the
// message lists the units on the field with their positions.
void BattleRobot::Stall(std::string_view what) {
    game.Shot("stall");
    std::string units;
    for (const Ref<IKillable>& unit : Manager().FindExistingEnemies()) {
        const Ref<Transform> at = unit->GetTransform();
        units += fmt::format(" {} at {}", at->Owner()->Name(), ToJson(at->Position()).Dump());
    }
    throw BattleStall(fmt::format("the battle stalled in wave {}, state {}: {}. On the field:{}",
                                  WaveManager::Instance()->CurrentWaveIndex() + 1, Manager().GameState(), what, units));
}

} // namespace support
