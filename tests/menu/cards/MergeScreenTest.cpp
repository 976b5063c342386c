/*
 * Plays the merge screens for turrets and skills, where cards of one type and rank, with a joker's
 * help, become one card of a higher rank. A test gives the player cards, opens a screen, picks
 * cards into slots or merges all at once, and then compares the result pop-up with the cards
 * owned. Levels matter as well as ranks, since a merged card inherits one.
 */
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "menu/cards/cardinfo/InfoTexts.h"
#include "menu/cards/collection/views/UnlockedSkillView.h"
#include "menu/cards/collection/views/UnlockedTowerView.h"
#include "menu/cards/merge/SkillMergeTabManager.h"
#include "menu/cards/merge/TurretMergeTabManager.h"
#include "support/CardStock.h"
#include "support/GameTest.h"

namespace menu {
namespace {

using app::UIScreenName;
using support::Finger;
using support::GiveCards;
using enum RarityType;

// This path can be picked repeatedly: a card that went into a slot no longer answers to it, so the
// next pick takes another Laser.
constexpr const char* kLaserInGrid = "grid/Unlocked-Tower-Laser";

TurretItem Laser(RarityType rank) {
    return {TurretType::Laser, rank, ClassType::Swift};
}

int CountLasers(RarityType rank) {
    const auto isOne = [&](const TurretItemPtr& card) { return HaveSameTypeAndRank(*card, Laser(rank)); };
    return static_cast<int>(std::ranges::count_if(OwnedCards<TurretItem>(), isOne));
}

int LevelOfLaser(RarityType rank) {
    // The list is kept in a local because the iterator points into it. At least one matching card
    // must exist, as the result is dereferenced directly.
    const Cards<TurretItem> owned = OwnedCards<TurretItem>();
    const auto isOne = [&](const TurretItemPtr& card) { return HaveSameTypeAndRank(*card, Laser(rank)); };
    return (*std::ranges::find_if(owned, isOne))->level;
}

class MergeScreen : public support::GameTest {
protected:
    // Closes the pop-ups of the start, because tests later ask whether any is open and read the
    // last one in the list.
    MergeScreen() {
        BootTo(foundation::SceneType::MainMenu);
        Wait(2);
        Await(Navigation().CloseAllPopupsAsync());
    }

    // The owned cards are gathered here, so cards have to be given before the call. A test that
    // adds some later opens the screen again.
    void Open(UIScreenName screen = UIScreenName::TurretMergeTabMenu) {
        Navigation().ShowMenu(screen, support::OwnedCardsData());
        Wait(0.2);
    }

    void Pick(std::string_view path) {
        finger.Tap(path);
        Wait(0.8);
    }

    template <class View>
    static size_t ResultCount() {
        return Navigation().PopupList().back()->GetComponentsInChildren<View>().size();
    }
};

TEST_F(MergeScreen, TwoCardsAndAJokerBecomeTheNextRank) {
    GiveCards(Laser(Rare), 2);
    CurrentInventory().jokerInventory->Add(JokerKind::TurretCard, 2, Rare);
    Open();
    Pick(kLaserInGrid);
    Pick("grid/JokerTurretCard");
    finger.ScrollTo(Finger::Find("grid/JokerTurretCard"));
    Pick("grid/JokerTurretCard");
    EXPECT_FALSE(Finger::CanPress("merge")) << "only one joker may stand in";
    Pick(kLaserInGrid);
    finger.Tap("merge");
    // Checked with no wait after the tap, so that a second tap cannot start another merge.
    EXPECT_FALSE(Finger::CanPress("merge"));
    Wait(2);

    EXPECT_EQ(ResultCount<UnlockedTowerView>(), 1u);
    finger.Tap("ok");
    Wait(1);
    EXPECT_TRUE(Navigation().IsOpen(UIScreenName::MainMenu));
    // The counts below are read after a restart, so they show what was saved: two Rare cards and
    // one joker made one Epic card, and 2 - 1 = 1 joker is left.
    Relaunch();
    EXPECT_EQ(CountLasers(Rare), 0);
    EXPECT_EQ(CountLasers(Epic), 1);
    EXPECT_EQ(CurrentInventory().jokerInventory->GetCount(JokerKind::TurretCard, Rare), 1);
}

TEST_F(MergeScreen, CardsPickedAsTheyLieLoseTheFewestLevels) {
    for (const int level : {0, 5, 9, 0})
        GiveCards(Laser(Rare))->level = level;
    Open();
    for (int i = 0; i < 3; ++i)
        Pick(kLaserInGrid);
    finger.Tap("merge");
    Wait(2);
    // Of the levels 0, 5, 9 and 0, the three picks take 9, 0 and 0. The Epic card inherits the 9,
    // and the 5 stays with the card left over.
    EXPECT_EQ(LevelOfLaser(Epic), 9);
    EXPECT_EQ(LevelOfLaser(Rare), 5);
}

TEST_F(MergeScreen, WhoBeginsWithASpareLosesNoLevelsOfTheTrainedCard) {
    for (const int level : {0, 9, 0})
        GiveCards(Laser(Rare))->level = level;
    Open();
    const auto screen = Navigation().CurrentMenu().As<TurretMergeTabManager>();
    // Starts with the second view instead of the first. The merged card must still get level 9, so
    // its level cannot simply be that of the first card picked.
    finger.Tap(screen->GetTurretsView(TurretType::Laser, Rare).at(1));
    Wait(0.8);
    Pick(kLaserInGrid);
    Pick(kLaserInGrid);
    finger.Tap("merge");
    Wait(2);
    EXPECT_EQ(LevelOfLaser(Epic), 9);
}

TEST_F(MergeScreen, TheJokerComesIntoViewWhenOnlyItIsMissing) {
    for (const TurretType type : {TurretType::Cannon, TurretType::Spike, TurretType::Tesla, TurretType::Mortar})
        GiveCards(TurretItem{type, Rare}, 6);
    GiveCards(Laser(Common), 2);
    GiveCards(TurretItem{TurretType::Bowling, Common});
    CurrentInventory().jokerInventory->Add(JokerKind::TurretCard, 1, Common);
    Open();
    const auto list = Navigation().CurrentMenu().As<TurretMergeTabManager>()->MergeScrollRect();
    list->SetVerticalNormalizedPosition(0);
    Wait(0.2);
    Pick("grid/Unlocked-Tower-Bowling");
    // A Common merge takes three cards. One Bowling and the joker make only two, so the list stays
    // where it is. Two Lasers and the joker make three, and then the list moves to the joker.
    EXPECT_LT(list->VerticalNormalizedPosition(), 0.5f) << "another card is missing as well";
    Pick("slot1/Unlocked-Tower-Bowling");
    Pick(kLaserInGrid);
    Pick(kLaserInGrid);
    EXPECT_TRUE(Finger::CanPress("grid/JokerTurretCard"));
}

TEST_F(MergeScreen, AnotherKindIsRefusedAndATapOnASlotStartsOver) {
    GiveCards(Laser(Epic), 2);
    GiveCards(TurretItem{TurretType::Tesla, Epic, ClassType::Elemental});
    Open();
    Pick(kLaserInGrid);
    Pick("grid/Unlocked-Tower-Tesla");
    EXPECT_FALSE(Finger::CanPress("merge"));
    Pick(kLaserInGrid);
    EXPECT_TRUE(Finger::CanPress("merge"));
    // Two cards were enough at Epic, where Rare takes three. Tapping slot 2 empties slot 1 as
    // well, and leaving afterwards costs no card.
    Pick("slot2/Unlocked-Tower-Laser");
    EXPECT_TRUE(Finger::CanPress("mergeAll"));
    EXPECT_FALSE(Finger::Find("slot1/Unlocked-Tower-Laser"));
    finger.Tap("MergeTurretTabUI-Canvas/back");
    EXPECT_TRUE(Navigation().IsOpen(UIScreenName::MainMenu));
    EXPECT_EQ(CountLasers(Epic), 2);
}

TEST_F(MergeScreen, TheTutorialGateLetsOneCardThrough) {
    GiveCards(Laser(Rare), 3);
    Open();
    const auto screen = Navigation().CurrentMenu().As<TurretMergeTabManager>();
    const auto views = screen->GetTurretsView(TurretType::Laser, Rare);
    ASSERT_EQ(views.size(), 3u);
    screen->SetTutorialCardGate(true, views[1]->Button());
    finger.Tap(views[0]);
    EXPECT_FALSE(Finger::Find("slot1/Unlocked-Tower-Laser"));
    finger.Tap(views[1]);
    EXPECT_TRUE(Finger::Find("slot1/Unlocked-Tower-Laser"));
}

TEST_F(MergeScreen, ARejectedMergeReturnsToTheCollectionWithoutClaimingSuccess) {
    const TurretItemPtr lost = GiveCards(Laser(Epic), 2);
    Open();
    Pick(kLaserInGrid);
    Pick(kLaserInGrid);
    // Removes a card after it was picked, so the merge fails although the screen still offers it.
    // The other card must not be used up.
    std::erase(CurrentInventory().GetCollectionTurrets(), lost);
    finger.Tap("merge");
    Wait(1.5);
    EXPECT_EQ(CountLasers(Epic), 1);
    EXPECT_TRUE(Navigation().IsOpen(UIScreenName::MainMenu));
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
    EXPECT_FALSE(Finger::Find("toastText"));
}

TEST_F(MergeScreen, AGainOfLessThanOneIsStillShownAsAGain) {
    for (const RarityType rank : {Common, Uncommon, Rare, Epic}) {
        GiveCards(AbilityItem{AbilityType::SleepMist, rank, ClassType::Utility});
        Open(UIScreenName::SkillMergeTabMenu);
        const auto screen = Navigation().CurrentMenu().As<SkillMergeTabManager>();
        finger.Tap(screen->GetSkillsView(AbilityType::SleepMist, rank).at(0));
        const auto textOf = [](const char* path) { return Finger::Find(path)->GetComponent<Text>()->GetText(); };
        // The old text is put in the same colour, so that a difference must lie in the number
        // itself. A gain from 3 to 3.4 shown as 3 would fail here.
        EXPECT_NE(textOf("row2/next"), InfoTexts::InColor(textOf("row2/last"), InfoTexts::kEnoughColor));
    }
}

TEST_F(MergeScreen, MergeAllShowsOnlyWhatCameOutAtTheEnd) {
    Open(UIScreenName::SkillMergeTabMenu);
    Pick("mergeAll");
    EXPECT_TRUE(Navigation().IsOpen(UIScreenName::SkillMergeTabMenu)) << "there is nothing to merge yet";

    // Nine Common cards make three Uncommon ones, and these make one Rare card, which alone is
    // shown.
    GiveCards(AbilityItem{AbilityType::SleepMist, Common, ClassType::Utility}, 9);
    Open(UIScreenName::SkillMergeTabMenu);
    Pick("mergeAll");
    ASSERT_EQ(ResultCount<UnlockedSkillView>(), 1u);
    EXPECT_EQ(Navigation().PopupList().back()->GetComponentInChildren<UnlockedSkillView>()->AbilityItem()->rarityType,
              Rare);
}

TEST_F(MergeScreen, ANewCardThatMergedOnWithOlderOnesIsNotShown) {
    // The three Uncommon cards make a new Rare one, which joins the two older ones to make an Epic
    // card. The Rare step in between must not appear.
    GiveCards(Laser(Uncommon), 3);
    GiveCards(Laser(Rare), 2);
    Open();
    Pick("mergeAll");
    EXPECT_EQ(CountLasers(Epic), 1);
    EXPECT_EQ(ResultCount<UnlockedTowerView>(), 1u);
}

TEST_F(MergeScreen, MergeAllShowsCardsAtTheLevelsThatThePlayerHas) {
    TurretItem raised = Laser(Common);
    raised.level = 5;
    GiveCards(raised);
    // Twelve Common cards make four Uncommon ones; three of these make a Rare card and one stays,
    // hence two views. Each has to match an owned card, so a level that changed in a later step
    // may not be shown as it was before.
    GiveCards(Laser(Common), 11);
    Open();
    Pick("mergeAll");
    const auto views = Navigation().PopupList().back()->GetComponentsInChildren<UnlockedTowerView>();
    EXPECT_EQ(views.size(), 2u);
    for (const Ref<UnlockedTowerView>& view : views)
        EXPECT_TRUE(FindEqualCard(OwnedCards<TurretItem>(), *view->TurretItem())) << view->TurretItem()->level;
}

} // namespace
} // namespace menu
