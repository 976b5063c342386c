/*
 * Plays a running chapter 1 battle through its screen with a simulated finger and compares what is
 * shown with the state of the battle. Many tests share one path: a chosen hand is offered, a card
 * is tapped, the screen enters a mode such as placement, and confirm or cancel leads back to play
 * or to the hand. Controls and labels are found by path, while modes, towers, gems and time are
 * read from the game's own objects. The waits are part of the checks, because hands, flips and
 * panels need a moment before they take a tap.
 */
#include "app/time/TimeScaleHandler.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/ui/hand/CardLooks.h"
#include "battle/ui/hand/CardStatRows.h"
#include "battle/ui/hand/DeckItemView.h"
#include "battle/ui/hand/DeckUI.h"
#include "battle/ui/screen/HeaderUI.h"
#include "battle/ui/screen/SideUI.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/records/CardItems.h"
#include "data/save/PlayerData.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "foundation/config/BuildConfig.h"
#include "support/BattleTest.h"

namespace battle {
namespace {

using support::Finger;

constexpr int kStarSlots = 7;

class BattleScreenTest : public support::BattleTest {
protected:
    void SetUp() override {
        driver.Start({.chapter = 1});
        Wait(1);
    }

    static GameUI& Ui() { return *GameUI::Instance(); }
    static DeckUI& Hand() { return *Ui().GetDeckUI(); }
    static int64_t Gems() { return Hub().GetCurrencyBalance(CurrencyType::Gem); }
    // An empty reference counts as not shown, so this suits things that may be absent. TextOf
    // follows the reference unchecked and needs a label that exists.
    static bool IsShown(std::string_view path) { return static_cast<bool>(Finger::Find(path)); }
    static std::string TextOf(std::string_view path) { return Finger::Find(path)->GetComponent<Text>()->GetText(); }

    // A new hand still refuses touches at 0.5 and takes them at 0.7, as
    // AHandTakesNoTouchBeforeItWasSeen checks, so a shorter wait could lose a raw tap that
    // follows.
    void Offer(const std::vector<std::string>& keys) {
        Manager().ShowCheatSuggestCards(keys);
        Wait(0.7);
    }

    // The wait lets flips and panels settle. Tests about the moment in between use the finger or
    // the handlers directly, because this would step over it.
    void Press(std::string_view path) {
        finger.TapWhenReady(path);
        Wait(0.5);
    }

    // Waits up to 5 seconds for the landing to bring the screen back to play. It returns the first
    // tower of the list, which is the new cannon only if no tower stood before.
    Ref<BaseTurret> PlaceCannon() {
        Offer({"Cannon"});
        Press("Card0/Play");
        Press("ConfirmPlacement");
        EXPECT_TRUE(WaitUntil([] { return Ui().CurrentUiState() == GameUIState::GamePlayState; }, 5));
        return TurretManager::Instance()->Turrets().at(0);
    }

    void Select(Ref<BaseTurret> tower) {
        finger.Tap(Vec2(Camera::Main()->WorldToScreenPoint(tower->Position() + kUp * 0.3f)));
        Wait(0.6);
    }
};

// One hand serves the whole test, so each cancel must give it back playable. The first Play press
// on Card0 turns it face up again, which is why the last one places the cannon.
TEST_F(BattleScreenTest, ACardIsFlippedPlayedCancelledAndPlaced) {
    Offer({"Cannon", "Tesla", "Boomerang"});
    Press("Card0/Info");
    EXPECT_EQ(TextOf("Card0/row0/value"), "110");
    Press("Card0/Play");
    EXPECT_EQ(Ui().CurrentUiState(), GameUIState::SelectCardState) << "a click on the back only turns the card";

    Press("Card1/Play");
    EXPECT_EQ(Ui().CurrentUiState(), GameUIState::PlacementState);
    EXPECT_FALSE(IsShown("RotatePlacement"));
    EXPECT_FALSE(Finger::CanPress("Card0/Play"));
    Press("CancelPlacement");

    const Vec2 card = Finger::PointOn(Finger::Find("Card2/Play"));
    // The finger travels about 22 units between press and release, and the card must still be
    // chosen.
    finger.Drag(card, card + Vec2(20, 10));
    Wait(0.6);
    EXPECT_EQ(Ui().CurrentUiState(), GameUIState::RotatablePlacementState) << "an unsteady tap is a tap";
    Press("RotatePlacement");
    Press("CancelPlacement");

    Press("Card0/Play");
    Press("ConfirmPlacement");
    Wait(1);
    EXPECT_EQ(Ui().CurrentUiState(), GameUIState::GamePlayState);
    EXPECT_EQ(TurretManager::Instance()->Turrets().size(), 1u);
}

// Both taps go to one stored point, without asking whether the card can still be pressed. The
// second must neither leave placement nor move the tower to a spot that cannot be confirmed.
TEST_F(BattleScreenTest, ASecondTapOnACardLeavesItsTowerOnTheIsland) {
    Offer({"Cannon", "Tesla", "Mortar"});
    const Vec2 card = Finger::PointOn(Finger::Find("Card0/Play"));
    finger.Tap(card);
    Wait(0.5);
    finger.Tap(card);
    Wait(0.5);
    ASSERT_EQ(Ui().CurrentUiState(), GameUIState::PlacementState);
    EXPECT_TRUE(Manager().CanConfirm());
}

TEST_F(BattleScreenTest, EveryKindOfCardEntersItsModeAndComesBackOnCancel) {
    using enum GameUIState;
    PlaceCannon();
    const std::pair<std::string, GameUIState> cases[] = {
        {"Spike", PlacementState},      {"Straight", RotatablePlacementState},
        {"ExtraField", PlacementState}, {"ExtraRange", PlacementState},
        {"Switch", PlacementSwap},      {"Move", PlacementState}};
    // Each round ends with a cancel and a check that the card can be pressed again, so the next
    // offer starts from an open hand.
    for (const auto& [key, mode] : cases) {
        SCOPED_TRACE(key);
        Offer({key});
        Press("Card0/Play");
        EXPECT_EQ(Ui().CurrentUiState(), mode);
        const bool needsChoice = key == "Switch" || key == "Move";
        EXPECT_EQ(IsShown("GameUI/hint"), needsChoice);
        if (key == "Spike") EXPECT_TRUE(Manager().DeckItem()->CanPlace()) << "a trap starts on the road";
        Press("CancelPlacement");
        EXPECT_TRUE(Finger::CanPress("Card0/Play"));
    }
}

// The handlers are called one frame apart, since Press would let the flip finish. With the back
// still up, the Play press would only turn the card and the mode would stay SelectCardState.
TEST_F(BattleScreenTest, ACardTurnedBackInMidFlipShowsItsFace) {
    Offer({"Cannon"});
    const Ref<DeckItemView> card = Hand().DeckItems()[0];
    card->OnInfoButtonClicked();
    Step();
    card->OnReturnToCardButtonClicked();
    Wait(0.5);
    Press("Card0/Play");
    EXPECT_EQ(Ui().CurrentUiState(), GameUIState::PlacementState);
}

TEST_F(BattleScreenTest, ARefusedPlacementSaysWhyAndLeavesTheButtonsUsable) {
    Offer({"Cannon"});
    Press("Card0/Play");
    // Moves the held item itself off the island, so that confirm has something to refuse.
    // Placement stays open for another try.
    Manager().DeckItem().As<DeckItem>()->SetPlacementPosition({60, 0, 60});
    Wait(0.3);
    Press("ConfirmPlacement");
    EXPECT_EQ(TextOf("toastText"), "Can't place here\nThat is off the island.");
    EXPECT_EQ(Ui().CurrentUiState(), GameUIState::PlacementState);
    EXPECT_TRUE(Finger::CanPress("CancelPlacement"));
}

TEST_F(BattleScreenTest, AShorterOfferLeavesNoCardOfTheLastOne) {
    Offer({"Cannon", "Tesla", "Straight"});
    Offer({"Straight", "Cannon"});
    EXPECT_TRUE(Finger::CanPress("Card1/Play"));
    EXPECT_FALSE(IsShown("Card2/Play"));
}

TEST_F(BattleScreenTest, RefreshesGetDearerUntilTheGemsRunOut) {
    Hub().OverrideCurrency(270, CurrencyType::Gem);
    Offer({"Cannon"});
    // The first refresh is free and the next cost 20, 50, 100 and 100, which uses up the 270
    // exactly. The sixth press finds 0 gems, so the count stays at 5.
    for (const int gemsLeft : {270, 250, 200, 100, 0}) {
        Press("RefreshCards");
        EXPECT_EQ(Gems(), gemsLeft);
        Wait(0.5);
    }
    EXPECT_EQ(TextOf("header/gems/label"), "0");
    Press("RefreshCards");
    EXPECT_EQ(Hand().RefreshCount(), 5);
}

TEST_F(BattleScreenTest, ADoubleTapOnAFreeRefreshPaysForNoSecondOne) {
    Hub().OverrideCurrency(270, CurrencyType::Gem);
    Offer({"Cannon"});
    const Vec2 refresh = finger.PointOn(Finger::Find("RefreshCards"));
    // The taps fall at 0, 0.1 and 0.3 seconds and do not wait for the button to be ready. A second
    // refresh would cost 20 and leave 250.
    for (const double gap : {0.1, 0.2, 0.1}) {
        finger.Tap(refresh);
        Wait(gap);
    }
    EXPECT_EQ(Hand().RefreshCount(), 1);
    EXPECT_EQ(Gems(), 270);
}

TEST_F(BattleScreenTest, AnUpgradeCardPromisesWhatItDoes) {
    PlaceCannon();
    Offer({"UpgradeTurret Cannon", "Cannon"});
    EXPECT_NE(TextOf("Card0/line0").find("+44"), std::string::npos);
    const CardStars stars = StarsOf(*Hand().CardItemsData()[0], kStarSlots);
    EXPECT_EQ(std::tuple(stars.shown, stars.filled, stars.lastIsNew), std::tuple(6, 2, true));

    // The upgrade works on the press, with no placement after it: 110 damage and the promised 44
    // give 154, and the hand is closed.
    Press("Card0/Play");
    EXPECT_FLOAT_EQ(StatValue(TurretManager::Instance()->GetTurretStatsByType(TurretType::Cannon), StatTypes::Damage),
                    154);
    EXPECT_EQ(Ui().CurrentUiState(), GameUIState::GamePlayState);
    EXPECT_FALSE(Finger::CanPress("Card1/Play"));
}

TEST_F(BattleScreenTest, ACardStatesWhatItsTowerWillHave) {
    for (const TurretType type : {TurretType::Laser, TurretType::Garrison, TurretType::DroneLauncher}) {
        driver.HoldTower(type);
        Manager().CancelDeckItem();
        // Written before the stats are read and before the tower is placed, so that card and tower
        // are both computed at level 20.
        CurrentPlayerData().GetTurretItemByType(type)->level = 20;
        const StatList stated = GetCurrentTurretInfoStats(*AppData::Instance()->GetTurretItemDataByType(type));
        const Ref<BaseTurret> tower = driver.PlaceTower(type);
        for (const StatData& stat : stated)
            EXPECT_FLOAT_EQ(stat.statValue, tower->StatValueOf(stat.statType)) << tower->TurretData().itemName;
    }
}

TEST_F(BattleScreenTest, CardsAreNamedAndStarredWhateverTheyShowedBefore) {
    UpgradeItemData upgrade;
    upgrade.abilityType = AbilityType::RainBomb;
    upgrade.itemName = "UpgradeAbility RainBomb";
    EXPECT_EQ(HandleItemName(upgrade).find("Ability"), std::string::npos);

    // Makes sure the player has no entry for this tower. The card must then do without a level,
    // showing one filled star and no second, and its back must open too.
    ASSERT_FALSE(CurrentPlayerData().GetTurretItemByType(TurretType::Boomerang));
    Offer({"Boomerang"});
    EXPECT_TRUE(IsShown("Card0/star0/filled"));
    EXPECT_FALSE(IsShown("Card0/star1"));
    Press("Card0/Info");
}

TEST_F(BattleScreenTest, ATowerIsInspectedAndDeletedOnlyAfterAsking) {
    const Ref<BaseTurret> cannon = PlaceCannon();
    Select(cannon);
    EXPECT_EQ(TextOf("towerInfo/row0/number"), "110");
    // Noted while the button is on screen, because the later tap aims at this place, 1 unit inside
    // its right edge, after the question has opened there.
    const Rect bin = RectTransform::Of(Finger::Find("DeleteItem"))->ScreenRect();
    Press("DeleteItem");
    EXPECT_FALSE(IsShown("towerInfo/root"));
    EXPECT_TRUE(IsShown("deleteQuestion/root"));
    finger.Tap({bin.Max().x - 1, bin.Center().y}); // "no", for whoever taps once too often
    Wait(0.5);
    EXPECT_FALSE(IsShown("deleteQuestion/root"));
    EXPECT_EQ(TurretManager::Instance()->Turrets().size(), 1u);

    Select(cannon);
    Press("DeleteItem");
    Press("ConfirmDelete");
    EXPECT_TRUE(TurretManager::Instance()->Turrets().empty());
    EXPECT_FALSE(IsShown("deleteQuestion/root"));
}

TEST_F(BattleScreenTest, TheNextLevelsPictureStopsAtTheLastOne) {
    PlaceCannon();
    const auto& table = AppData::Instance()->turretIconResources->turretIcons;
    const auto& icons = std::ranges::find(table, TurretType::Cannon, &TurretIconData::turretType)->icons;
    const auto cannon = AppData::Instance()->GetTurretItemDataByType(TurretType::Cannon);
    EXPECT_EQ(HandleIcon(*cannon, true).Name(), icons.at(1).Name());
    // Before any upgrade the next picture is icons[1]. With 3 icons the loop upgrades twice; the
    // next index would be 3, past the end, so icons[2] has to be returned.
    for (size_t level = 1; level < icons.size(); ++level)
        TurretManager::Instance()->UpgradeTurrets(TurretType::Cannon);
    EXPECT_EQ(HandleIcon(*cannon, true).Name(), icons.back().Name());
}

TEST_F(BattleScreenTest, ATowerOutsideTheDeckIsShownWithoutARank) {
    // The cannon comes first so that the rank label holds text, which the tower without a rarity
    // must then clear.
    Select(PlaceCannon());
    EXPECT_NE(TextOf("towerInfo/rank"), "");
    Manager().DeselectDeckItem();

    ASSERT_FALSE(CurrentPlayerData().GetTurretItemByType(TurretType::Boomerang));
    const auto boomerang = AppData::Instance()->GetTurretItemDataByType(TurretType::Boomerang);
    Ui().ShowTurretInfoPanel({boomerang->itemName, RarityType::None, {}, TurretType::Boomerang});
    EXPECT_TRUE(IsShown("towerInfo/root"));
    EXPECT_EQ(TextOf("towerInfo/rank"), "");
}

TEST_F(BattleScreenTest, EachModeShowsItsOwnControls) {
    using enum GameUIState;
    const auto shownControls = [] {
        std::string names;
        for (const char* name : {"AbilityBar", "ConfirmPlacement", "RotatePlacement", "DeleteItem"}) {
            if (IsShown(name)) names += names.empty() ? name : std::string(" ") + name;
        }
        return names;
    };
    // The order of the rows matters. SelectAbility appears twice because it keeps the controls of
    // the mode before it: the ability bar after GamePlayState, the confirm button after
    // PlacementSwap.
    const std::pair<GameUIState, std::string> cases[] = {{RotatablePlacementState, "ConfirmPlacement RotatePlacement"},
                                                         {GamePlayState, "AbilityBar"},
                                                         {SelectAbility, "AbilityBar"},
                                                         {PlacementSwap, "ConfirmPlacement"},
                                                         {SelectAbility, "ConfirmPlacement"},
                                                         {ItemController, "DeleteItem"},
                                                         {BoosterCardsSate, ""},
                                                         {ItemControllerWithFlag, "DeleteItem"},
                                                         {SelectCardState, "AbilityBar"},
                                                         {SelectDeckCardByBoosterState, ""},
                                                         {PlacementState, "ConfirmPlacement"},
                                                         {ItemControllerWithRotation, "DeleteItem"}};
    for (const auto& [mode, controls] : cases) {
        Ui().EnterState(mode);
        EXPECT_EQ(Ui().CurrentUiState(), mode);
        EXPECT_EQ(shownControls(), controls) << EnumName(mode);
    }
    // Entering None leaves the current mode in place. Switching the rotation state from there
    // replaces the delete button with confirm alone.
    Ui().EnterState(None);
    EXPECT_EQ(Ui().CurrentUiState(), ItemControllerWithRotation);
    Ui().GetSideUI()->Switch_RotationState();
    EXPECT_EQ(shownControls(), "ConfirmPlacement");
}

TEST_F(BattleScreenTest, OnlyADeveloperBuildHasTheCheatButtons) {
    EXPECT_FALSE(IsShown("instantWin"));
    EXPECT_FALSE(IsShown("superSpeed"));

    // Set before the battle is entered again, since the screen from SetUp was built without the
    // buttons. The scale goes back to 1 so that the 4 comes from superSpeed.
    foundation::BuildConfig::Current().buildMode = foundation::BuildMode::Debug;
    driver.Enter({.chapter = 1});
    Wait(3);
    Time::SetScale(1);
    Press("superSpeed");
    EXPECT_FLOAT_EQ(Time::Scale(), 4);
    Press("instantWin");
    EXPECT_EQ(Manager().GameState(), GameState::Win);
}

TEST_F(BattleScreenTest, TheHeaderCountsCoinsAndOverflowsItsBar) {
    HeaderUI& header = *Ui().GetHeaderUI();
    header.UpdateCoin(0);
    header.AddCoin(1);
    Step(2);
    // 1 and 1.5 make 2.5, shown as 2 because the label drops the fraction. Had this amount
    // replaced the first, the label would read 1.
    header.AddCoin(1.5f);
    header.SetXpSlider(0.25f);
    // The bar must run past 0.95 before it rests at 0.25; a fill set straight to its target would
    // fail here.
    EXPECT_TRUE(WaitUntil([&] { return header.XpFillAmount() > 0.95f; }, 1));
    Wait(1);
    EXPECT_FLOAT_EQ(header.XpFillAmount(), 0.25f);
    EXPECT_EQ(TextOf("header/coins/label"), "2");
}

TEST_F(BattleScreenTest, APauseHoldsWhateverLandsBehindIt) {
    Offer({"Cannon"});
    Press("Card0/Play");
    // Press is avoided because its wait could let the tower land before the pause. The landing
    // puts the game state back to Play behind the panel, yet Time::Now must stand still, so Wait
    // has to run on another clock.
    finger.TapWhenReady("ConfirmPlacement");
    finger.Tap("Pause");
    Wait(0.5);
    const double paused = Time::Now();
    Wait(3);
    EXPECT_EQ(Manager().GameState(), GameState::Play) << "the tower has landed";
    EXPECT_EQ(Time::Now(), paused);

    finger.Tap("settings/continue");
    EXPECT_FALSE(Finger::CanPress("settings/home")) << "the panel is on its way out";
    Wait(1);
    EXPECT_GT(Time::Now(), paused);
}

TEST_F(BattleScreenTest, AHandTakesNoTouchBeforeItWasSeen) {
    Manager().ShowCheatSuggestCards({"Cannon", "Tesla"});
    Wait(0.5);
    EXPECT_FALSE(Finger::CanPress("Card0/Play"));
    EXPECT_FALSE(Finger::CanPress("RefreshCards"));
    Wait(0.2);
    EXPECT_TRUE(Finger::CanPress("Card0/Play"));
}

TEST_F(BattleScreenTest, TheSpeedButtonCyclesAndThePausePanelHoldsTheBattle) {
    PlaceCannon();
    Press("SpeedButton");
    EXPECT_EQ(TextOf("SpeedButton/label"), "x2");
    Press("SpeedButton");
    EXPECT_EQ(app::TimeScaleHandler::Instance()->GetGameSpeed(), app::TimeScaleState::Normal);

    Press("Pause");
    EXPECT_EQ(Manager().GameState(), GameState::Pause);
    EXPECT_EQ(TextOf("settings/towers/value"), "1");
    // Home only asks. Cancel goes on with the battle instead of returning to the panel, while
    // confirm loads the main menu and leaves no saved run.
    Press("settings/home");
    EXPECT_EQ(Manager().GameState(), GameState::Pause);
    Press("dialog/cancel");
    EXPECT_EQ(Manager().GameState(), GameState::Play);

    Press("Pause");
    Press("settings/home");
    Press("dialog/confirm");
    WaitForScene(foundation::SceneType::MainMenu);
    EXPECT_FALSE(SaveChapterController::HaveSave());
}

/// There the pause panel's X lies over them.
class PersianBattleScreen : public support::BattleTest {
protected:
    PersianBattleScreen() : BattleTest({.language = "fa"}) {}
};

TEST_F(PersianBattleScreen, RightAfterThePauseTheSpeedCanBeChangedAndNothingIsOffered) {
    driver.Start({.chapter = 1});
    driver.PlaceTower(data::TurretType::Cannon);
    // The first round taps the speed button once, giving Double. The second taps the X's old place
    // again after the panel has closed; the speed must still be Double and no popup open.
    for (const bool changesSpeed : {true, false}) {
        finger.TapWhenReady("Pause");
        Wait(1);
        const Vec2 close = Finger::PointOn(Finger::Find("settings/close"));
        finger.Tap(close);
        Wait(0.5);
        finger.Tap(changesSpeed ? Finger::PointOn(Finger::Find("SpeedButton")) : close);
        Wait(0.5);
        EXPECT_EQ(app::TimeScaleHandler::Instance()->GetGameSpeed(), app::TimeScaleState::Double);
        EXPECT_FALSE(Navigation().IsOpenAnyPopup());
    }
}

} // namespace
} // namespace battle
