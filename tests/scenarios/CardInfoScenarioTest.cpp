#include "support/CardStock.h"
#include "support/GameTest.h"
#include "support/MenuPlayer.h"

namespace menu {
namespace {

using app::UIScreenName;
using support::Finger;
using support::GiveCards;

constexpr const char* kInDeck = "Deck/Unlocked-Tower-Cannon";
constexpr const char* kInList = "Lists/Unlocked-Tower-Cannon";

TurretItemPtr DeckCannon() {
    return FindCardOfType(CurrentDeckList<TurretItem>().Items(), TurretType::Cannon);
}

class CardInfoScenario : public support::GameTest {
protected:
    CardInfoScenario() {
        BootTo(foundation::SceneType::MainMenu, {.lastUnlockedChapter = 9});
        support::MenuPlayer(*this).Settle();
    }

    void Tap(std::string_view path) {
        finger.TapWhenReady(path);
        Wait(1);
    }

    void TapCard(std::string_view path) {
        ASSERT_TRUE(Finger::Find(path)) << path;
        finger.ScrollTo(Finger::Find(path));
        Tap(path);
    }
};

TEST_F(CardInfoScenario, ACardIsLevelledTakenApartUnequippedAndEquippedAgain) {
    support::SetBalance(CurrencyType::Coin, 5000);
    CardFamily<TurretItem>::AddPrints(CurrentInventory(), TurretType::Cannon, 5);
    Tap("Collection/button");
    TapCard(kInDeck);
    Tap("upgrade");
    EXPECT_EQ(DeckCannon()->level, 1);
    Tap("disassemble");
    Tap("confirm");
    EXPECT_EQ(DeckCannon()->level, 0);

    support::MenuPlayer(*this).Settle();
    Tap("Collection/button");
    TapCard(kInDeck);
    Tap("equip");
    EXPECT_FALSE(DeckCannon());
    TapCard(kInList);
    Tap("equip");
    EXPECT_TRUE(DeckCannon());
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
}

TEST_F(CardInfoScenario, ADeckCardIsMergedFromTheCollectionPage) {
    GiveCards(*DeckCannon(), 2);
    Tap("Collection/button");
    Tap("Merge");
    for (int i = 0; i < 3; ++i)
        Tap("grid/Unlocked-Tower-Cannon");
    Tap("MergeTurretTabUI-Canvas/merge");
    Tap("MergeResultPopup/ok");
    EXPECT_EQ(DeckCannon()->rarityType, RarityType::Uncommon);
    EXPECT_FALSE(Finger::Find(kInList));
    TapCard(kInDeck);
    EXPECT_TRUE(Navigation().IsOpenPopup(UIScreenName::TurretInfoPopUp));
}

} // namespace
} // namespace menu
