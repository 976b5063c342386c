#include "support/Journey.h"

#include "app/time/TimeManager.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "economy/chests/ChestRewardHelper.h"
#include "engine/input/Screen.h"
#include "engine/ui/Text.h"
#include "foundation/text/NumberUtils.h"
#include "menu/battletab/BattleLaunch.h"
#include "menu/chests/slots/ChestManager.h"
#include "menu/chests/slots/ChestRules.h"
#include "menu/chests/slots/ChestView.h"
#include "menu/frame/bars/RewardPresentationCoordinator.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "support/BattleRobot.h"
#include "support/Harness.h"
#include "support/Require.h"
#include "support/TutorialPlayer.h"

#include <set>

namespace support {

using namespace economy;

namespace {

constexpr int kInterruptedBattle = 0;
constexpr int kLostBattle = 1;
constexpr TimeSpan kNearlyDone{5 * TimeSpan::kTicksPerMinute};
constexpr TimeSpan kLastSeconds{30 * TimeSpan::kTicksPerSecond};

struct Purse {
    int64_t coins = 0;
    int64_t gems = 0;

    static Purse Now() {
        return {Hub().GetCurrencyBalance(CurrencyType::Coin), Hub().GetCurrencyBalance(CurrencyType::Gem)};
    }
};

void RequireBalances(const Purse& expected, const char* when) {
    const Purse actual = Purse::Now();
    Require(actual.coins == expected.coins && actual.gems == expected.gems,
            fmt::format("{} there are {} coins and {} gems, not {} and {}", when, actual.coins, actual.gems,
                        expected.coins, expected.gems));
}

/// A guide has the player buy the first upgrades.
int SpentOnHallSince(int upgrade) {
    int coins = 0;
    for (; upgrade < CurrentProfile().mainHallStatLevels->levelupCount; ++upgrade)
        coins += AppData::Instance()->GetMainHallUpgradeCost(upgrade);
    return coins;
}

Ref<menu::ChestView> Slot(size_t slot) {
    return menu::ChestManager::Instance()->ChestViews().at(slot);
}

menu::ChestPtr ChestIn(size_t slot) {
    for (const menu::ChestPtr& chest : menu::ChestManager::Instance()->ActiveChests()) {
        if (menu::ChestManager::Instance()->GetViewForChest(chest) == Slot(slot)) return chest;
    }
    return nullptr;
}

TimeSpan TimeLeft(size_t slot) {
    return menu::ChestRules::RemainingTime(*ChestIn(slot), app::TimeManager::UtcNow());
}

} // namespace

JourneyReport Journey::Play(int battles) {
    TutorialPlayer(game).PlayFromInstall();
    player.Settle();
    Picture("menu");
    TendChests();
    for (int battle = 0; battle < battles; ++battle) {
        FillDeck();
        // The first chapter is the surest source of chests.
        PickChapter(battle % 2 == 1 ? CurrentProgression().lastUnlockedChapter : 0);
        PlayBattle(battle == kInterruptedBattle, battle == kLostBattle);
        SwipeThroughPages();
        TendChests();
    }
    return report;
}

void Journey::SwipeThroughPages() {
    const auto at = [](float x) { return Screen::Size() * Vec2(x, 0.55f); };
    std::set<int> pages;
    for (const float from : {0.3f, 0.3f, 0.7f, 0.7f, 0.7f}) {
        finger.Swipe(at(from), at(1 - from));
        game.Wait(1);
        pages.insert(menu::MainMenuUIMenu::Instance()->GetCurrentPage());
    }
    report.pagesVisited = std::max(report.pagesVisited, static_cast<int>(pages.size()));
    player.Settle();
}

/// The one step that is not by touch: cards that a chapter has unlocked go into the slots that it has opened.
void Journey::FillDeck() {
    for (const TurretItemPtr& card : Cards<TurretItem>(CurrentPlayerData().AllPlayerTurrets())) {
        if (!CurrentPlayerData().HasEnoughCards() && !CurrentPlayerData().GetTurretItemByType(card->turretType))
            AppData::EquipTurret(card);
    }
    for (const AbilityItemPtr& card : Cards<AbilityItem>(CurrentPlayerData().AllPlayerAbilities())) {
        if (menu::BattleLaunch::FindDeckProblem()) AppData::EquipAbility(card, false);
    }
}

void Journey::PickChapter(int chapter) {
    const std::string entry = fmt::format("Chapter {}/choose", chapter);
    finger.Tap("Chapter");
    game.Wait(2);
    finger.ScrollTo(Finger::Find(entry));
    finger.Tap(entry);
    player.Settle();
    Require(CurrentInventory().currentChapter == chapter, "the chapter that was picked is not the current one");
}

void Journey::PlayBattle(bool interrupt, bool idle) {
    const Purse before = Purse::Now();
    finger.Tap("BattleButton");
    game.Wait(1);
    if (Finger::CanPress("slotsConfirm")) finger.Tap("slotsConfirm");
    WaitForScene(game, foundation::SceneType::Game);

    if (interrupt && BattleRobot(game).PlayUntil(battle::SaveChapterController::HaveSave)) {
        Relaunch(game, TimeSpan::FromMinutes(1));
        player.SettleUntil("YesNoPopup/yes");
        finger.Tap("YesNoPopup/yes");
        WaitForScene(game, foundation::SceneType::Game);
        ++report.resumed;
    }
    BattleRobot robot(game, {.style = idle ? PlayStyle::idle : PlayStyle::sensible});
    const bool isWin = robot.Play().isWin;
    Picture("finish");
    const Purse paid = Purse::Now();
    Require(!isWin || paid.coins > before.coins, "a win paid no coins");
    const int nextHallUpgrade = CurrentProfile().mainHallStatLevels->levelupCount;
    robot.LeaveFinishScreen();
    player.Settle();
    Require(Purse::Now().coins + SpentOnHallSince(nextHallUpgrade) >= paid.coins && Purse::Now().gems >= paid.gems,
            "a battle's pay was lost");
    CheckHeader();
    ++report.battles;
    report.wins += isWin;
}

void Journey::ComeBackAfter(TimeSpan away) {
    const Purse before = Purse::Now();
    Relaunch(game, away);
    RequireBalances(before, "after a restart");
    player.Settle();
}

void Journey::TendChests() {
    while (!menu::ChestManager::Instance()->ActiveChests().empty()) {
        // A restart closes the slots up, so begin with one if the first is empty.
        if (!ChestIn(0)) ComeBackAfter({});
        TendChest(0);
    }
}

/// Takes turns at the three ways to a chest's contents.
void Journey::TendChest(size_t slot) {
    if (Slot(slot)->CurrentState() == menu::ChestViewState::Locked) {
        PressInPanel(slot, "start");
        player.Settle();
    }
    if (Slot(slot)->CurrentState() == menu::ChestViewState::Free) return OpenChest(slot, "openFree");
    if (Slot(slot)->CurrentState() == menu::ChestViewState::Ready) return OpenChest(slot);

    if (report.chestsBought < report.chestsWaitedFor) {
        ComeBackAfter(TimeLeft(slot) - kNearlyDone);
        OpenChest(slot, "openNow",
                  menu::ChestRules::CalculateGemCostForChest(*ChestIn(slot), app::TimeManager::UtcNow()));
        ++report.chestsBought;
        return;
    }
    const bool hasSpeedUpLeft = menu::ChestManager::Instance()->CurrentSpeedUpCount() > 0;
    if (hasSpeedUpLeft && report.chestsSpedUp < report.chestsWaitedFor) SpeedUp(slot);
    if (TimeLeft(slot) > kLastSeconds) {
        ComeBackAfter(TimeLeft(slot) - kLastSeconds);
        Require(Slot(slot)->CurrentState() == menu::ChestViewState::Unlocking,
                "an unlock did not last through a restart");
        ++report.chestsWaitedFor;
    }
    Require(game.WaitUntil([slot] { return Slot(slot)->CurrentState() == menu::ChestViewState::Ready; }, 60),
            "a chest did not turn ready");
    OpenChest(slot);
}

void Journey::PressInPanel(size_t slot, const std::string& button) {
    finger.Tap(Slot(slot));
    finger.TapWhenReady("ChestPanelPopup/" + button);
}

void Journey::SpeedUp(size_t slot) {
    const DateTime end = ChestIn(slot)->ChestSaveTime();
    PressInPanel(slot, "speedUp");
    finger.TapWhenReady("SandboxAd/continue");
    player.Settle();
    Require(ChestIn(slot)->ChestSaveTime() == end.AddHours(-1), "the ad did not take an hour off the chest");
    ++report.chestsSpedUp;
}

void Journey::OpenChest(size_t slot, const std::string& button, int price) {
    Purse expected = Purse::Now();
    expected.gems -= price;
    const auto preview = game.Await(ChestRewardHelper::GetChestRewardResult(*ChestIn(slot)));
    for (const RewardItemDTO& item : ChestRewardHelper::GetChestRewardData(preview.value()).rewards) {
        const CurrencyType currency = menu::RewardPresentationCoordinator::GetHeaderCurrencyType(item.rewardType);
        if (currency == CurrencyType::Coin) expected.coins += item.amount;
        if (currency == CurrencyType::Gem) expected.gems += item.amount;
    }

    if (button.empty()) {
        finger.Tap(Slot(slot));
    } else {
        PressInPanel(slot, button);
    }
    player.SettleUntil("ShopChestRewardsPopup/continue");
    Picture("chest");
    RequireBalances(expected, "after a chest");
    player.Settle();
    Require(!ChestIn(slot), "an opened chest stayed in its slot");
    CheckHeader();
}

void Journey::CheckHeader() {
    const auto shows = [](const char* path, int64_t balance) {
        return Finger::Find(path)->GetComponent<Text>()->GetText() == NumberUtils::FormatAmount(double(balance));
    };
    const auto isRight = [&] {
        return shows("HeaderUI-Canvas/coins/label", Purse::Now().coins) &&
               shows("HeaderUI-Canvas/gems/label", Purse::Now().gems);
    };
    Require(game.WaitUntil(isRight, 5), "the header does not show the balances");
}

void Journey::Picture(const std::string& name) {
    game.Shot(fmt::format("journey-{:02}-{}", game.ShotCount(), name));
}

} // namespace support
