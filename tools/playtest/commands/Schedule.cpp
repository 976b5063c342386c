/*
 * Plays a new install day by day and writes an entry for each arrival in the menu: what
 * interrupted the player, what was newly unlocked, and the running totals. Diary plays the
 * tutorial, then the chapters, with a relaunch a day later before each but the first. EnterMenu
 * lets the menu settle while a detached task watches Interruption, then compares Unlocked with the
 * names already known. Chapter, battle count and seconds are shared state and must be up to date
 * before EnterMenu reads them.
 */
#include "playtest/Playtest.h"

#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/CardFamily.h"
#include "data/cards/decks/CardQueries.h"
#include "data/enums/FeatureType.h"
#include "features/rewards/quests/QuestState.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "menu/battletab/sidebuttons/BattleTabButtonsManager.h"
#include "playtest/Measuring.h"
#include "support/BattleRobot.h"
#include "support/MenuPlayer.h"
#include "support/PlayerStrength.h"
#include "support/TutorialPlayer.h"
#include "tutorial/menu/MenuTutorialManager.h"

#include <set>

namespace playtest {
namespace {

using namespace engine;
using namespace data;

/// After which the player gives up.
constexpr int kMostRunsOfAChapter = 15;

/// The guide that runs, or else the popup on show; empty when the menu is free.
std::string Interruption() {
    if (MyScene::GetCurrentScene() != foundation::SceneType::MainMenu || Scenes::IsLoading()) return {};
    // A running guide is reported in place of any popup, and the suffix keeps its name apart from
    // a popup's.
    if (const auto guide = tutorial::MenuTutorialManager::Instance()->CurrentTutorial())
        return EnumName(guide->TutorialType()) + "Guide";
    const auto popups = app::NavigationManager::Instance()->PopupList();
    const auto shown = std::ranges::find_if(popups, [](const auto& popup) { return popup->Owner()->IsActive(); });
    return shown == popups.end() ? "" : EnumName((*shown)->Name());
}

std::set<std::string> Unlocked() {
    std::set<std::string> names;
    for (const FeatureType feature : EnumValues<FeatureType>()) {
        if (feature != FeatureType::None && !CurrentProgression().IsFeatureLocked(feature))
            names.insert(EnumName(feature));
    }
    if (features::SeasonPassService::Current()->IsUnlocked()) names.insert("SeasonPass");
    if (menu::BattleTabButtonsManager::LuckySpinAvailable()) names.insert("LuckyWheel");
    for (const TurretItemPtr& card : OwnedCards<TurretItem>(CurrentInventory()))
        names.insert(EnumName(card->turretType));
    for (const AbilityItemPtr& card : OwnedCards<AbilityItem>(CurrentInventory()))
        names.insert(EnumName(card->abilityType));
    return names;
}

int DailyMedalsEarned() {
    int medals = 0;
    // Every state but NotReached counts: with rewards of 10, 20 and 30, of which the last is not
    // reached, the sum is 30.
    for (const QuestConfig& quest : QuestLists::Shipped().DailyQuests)
        medals += features::StateOf(quest) == features::QuestState::NotReached ? 0 : quest.QuestReward.Amount;
    return medals;
}

/// A new player who takes one chapter a day, and notes what each entry into the menu brings.
class Diary {
public:
    Diary(support::Harness& game, int runsOfEachChapter) : game(game), runsOfEachChapter(runsOfEachChapter) {}

    /// It ends early when a chapter is too hard.
    Json Write(int chapters) {
        support::TutorialPlayer(game).PlayFromInstall();
        // The chapter is still -1 here, so this entry is written as chapter 0.
        EnterMenu("tutorial");
        for (chapter = 0; chapter < chapters; ++chapter) {
            if (chapter > 0) StartDay();
            if (!WinsChapter()) break;
        }
        return entries;
    }

private:
    void StartDay() {
        support::Relaunch(game, TimeSpan::FromDays(1));
        EnterMenu("launch");
    }

    bool WinsChapter() {
        const auto isWon = [this] { return CurrentProgression().lastUnlockedChapter > chapter; };
        // With 3 runs, a win in the first battle is followed by two more, while three losses lead
        // on to a fourth battle, and so on up to the cap.
        for (int run = 0; run < runsOfEachChapter || !isWon(); ++run) {
            // The cap also stops a larger --runs: 20 gives 15 battles, and the chapter still
            // counts as won if one of them won it.
            if (run == kMostRunsOfAChapter) return isWon();
            support::OpenChests(game);
            support::ImproveDeckAndHall();
            PlayBattle();
        }
        return true;
    }

    void PlayBattle() {
        const double start = Time::RealNow();
        AppData::Instance()->SetCurrentChapter(chapter);
        support::Finger(game).Tap("BattleButton");
        support::WaitForScene(game, foundation::SceneType::Game);
        support::BattleRobot robot(game);
        const bool isWin = robot.Play().isWin;
        robot.LeaveFinishScreen();
        ++battles;
        // Includes loading and the finish screen, but not the menu, and must be added before
        // EnterMenu writes the total.
        battleSeconds += Time::RealNow() - start;
        EnterMenu(isWin ? "win" : "loss");
    }

    Json AnswerInterruptions() {
        Json seen = Json::MakeArray();
        // The list comes in as a parameter, as a capture would live in the lambda object and not
        // in the coroutine's own frame.
        const auto watch = [](Json* list) -> Task<> {
            for (std::string last;; co_await NextFrame()) {
                const std::string now = Interruption();
                // Notes changes, not frames: nothing, A, A, nothing, B gives A and B, and a popup
                // that comes back after a free frame is listed again.
                if (std::exchange(last, now) != now && !now.empty()) list->Push(now);
            }
        };
        const TaskHandle watching = StartDetached(watch(&seen));
        // Locals are destroyed in reverse order, so the watch is cancelled before the list it
        // points to can go, even when Settle throws.
        const Finally stop([&] { watching.Cancel(); });
        support::MenuPlayer(game).Settle();
        return seen;
    }

    void EnterMenu(const std::string& after) {
        Json entry, fresh = Json::MakeArray();
        // Settling comes first, so whatever it unlocks belongs to this entry.
        entry.Set("interruptions", AnswerInterruptions());
        for (const std::string& name : Unlocked()) {
            // Here insert tells whether the name is new, so a name is listed once in the whole
            // diary; the first entry lists all that is unlocked after the tutorial.
            if (known.insert(name).second) fresh.Push(name);
        }
        entry.Set("unlocks", fresh);
        entry.Set("after", after);
        entry.Set("chapter", chapter + 1);
        entry.Set("battles", battles);
        entry.Set("minutes", Rounded(battleSeconds / 60, 0));
        entry.Set("gems", Hub().GetCurrencyBalance(CurrencyType::Gem));
        entry.Set("daily_medals", DailyMedalsEarned());
        entries.Push(entry);
    }

    support::Harness& game;
    int runsOfEachChapter;
    Json entries = Json::MakeArray();
    std::set<std::string> known;
    /// Counted from 0; the tutorial comes before.
    int chapter = -1;
    int battles = 0;
    double battleSeconds = 0;
};

Json Schedule(support::Harness& game, const Arguments& arguments) {
    Json report;
    const int runs = arguments.Integer("runs", support::kRunsOfEachChapter);
    report.Set("entries", Diary(game, runs).Write(arguments.Integer("chapters", 1)));
    return report;
}

const Command kSchedule({"schedule",
                         "Plays a new install, a chapter a day, and lists what each entry into the menu brings",
                         {{"chapters", "How many to win"},
                          {"runs", "The least battles in each chapter, which is played until it is won"}},
                         {},
                         Schedule});

} // namespace
} // namespace playtest
