/*
 * Plays the skill page through simulated taps and checks the result on screen, in the coin balance
 * and in the profile of the current save. The fixture boots to the page, and the tests then open a
 * node's panel, buy from it or scroll. Panels and scrolling need time to settle, so waits stand
 * between an action and its check. A test that writes levels straight into the profile calls Show
 * again before it reads the page.
 */
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "menu/hall/SkillProgress.h"
#include "menu/hall/SkillTabUI.h"
#include "menu/hall/SkillUpgradeButton.h"
#include "support/CardCollector.h"
#include "support/CardStock.h"
#include "support/GameTest.h"

namespace menu {
namespace {

using support::Finger;

class SkillPageTest : public support::GameTest {
protected:
    SkillPageTest() { support::BootAsCardCollector(*this, kSkillPage); }

    static SkillTabUI& Page() { return *Scenes::Find<SkillTabUI>(); }

    // Returns without checking that a panel opened; the caller asserts what it needs.
    void Open(int number) {
        finger.Tap(fmt::format("Upgrade{}/button", number));
        Wait(0.6);
    }
};

TEST_F(SkillPageTest, OnlyTheNextUpgradeIsSold) {
    // Upgrade 2 is next after the boot, so the panel of 3 opens without a buy button.
    Open(3);
    EXPECT_TRUE(Finger::Find("UpgradePanel"));
    EXPECT_FALSE(Finger::Find("BuyUpgrade"));

    // The balance is the exact price of upgrade 2, so zero coins afterwards prove one full charge.
    Hub().OverrideCurrency(AppData::Instance()->GetMainHallUpgradeCost(2), CurrencyType::Coin);
    Open(2);
    finger.Tap("BuyUpgrade");
    Wait(0.4);
    EXPECT_EQ(SkillProgress::NextNumber(), 3);
    EXPECT_EQ(CurrentProfile().mainHallStatLevels->damageLevel, 1);
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Coin), 0);
    EXPECT_FALSE(Finger::Find("UpgradePanel"));

    // Upgrade 3 is next now and can be tapped, but without coins the tap leads to the shop and the
    // number stays 3.
    Open(3);
    finger.Tap("BuyUpgrade");
    EXPECT_TRUE(Navigation().IsOpenPopup(app::UIScreenName::ShopRedirector));
    EXPECT_EQ(SkillProgress::NextNumber(), 3);
}

TEST_F(SkillPageTest, OneUpgradeAfterAnotherIsBoughtAsQuicklyAsOneTaps) {
    const int first = SkillProgress::NextNumber();
    for (int bought = 0; bought < 3; ++bought) {
        finger.Tap(fmt::format("Upgrade{}/button", first + bought));
        // Shorter than the wait in Open, because this test is about quick buying.
        Wait(0.35);
        finger.Tap("BuyUpgrade");
        Wait(0.4);
    }
    EXPECT_EQ(SkillProgress::NextNumber(), first + 3);
}

TEST_F(SkillPageTest, ALevelOfSpeedAddsWhatItsPanelPromises) {
    const auto textOf = [](const char* path) {
        return Finger::Find(path)->GetComponentInChildren<Text>(true)->GetText();
    };
    support::SetBalance(CurrencyType::Coin, 9'000'000);
    // The first values are 27, 30 and 147, all multiples of three, which keeps the next upgrade
    // one of attack speed, as the expected subtitle requires.
    for (const int level : {8, 9, 48}) {
        *CurrentProfile().mainHallStatLevels = {3 * level + 3, level, level, level};
        Page().Show({});
        Wait(1);
        const int before = std::stoi(textOf("HallStats/attackSpeed"));
        Open(SkillProgress::NextNumber());
        const std::string promise = textOf("UpgradePanel/subtitle");
        finger.Tap("BuyUpgrade");
        Wait(1);
        const int gain = std::stoi(textOf("HallStats/attackSpeed")) - before;
        // The gain is the difference of two displayed numbers, so rounding counts: a step from 120
        // to 124 must have been promised as +4%.
        EXPECT_EQ(promise, fmt::format("Attack speed +{}%", gain)) << before;
    }
}

TEST_F(SkillPageTest, AScrollOrAPressBesideItClosesThePanel) {
    Open(2);
    Page().ScrollRect()->SetVerticalNormalizedPosition(0.02f);
    Wait(0.4);
    EXPECT_FALSE(Finger::Find("UpgradePanel"));

    // Brings node 2 back into view, since the scroll above moved the page away.
    Page().CenterOnIndex(2, true, false);
    Open(2);
    EXPECT_TRUE(Finger::Find("UpgradePanel"));
    finger.Tap(Vec2(8, Page().ScrollRect()->Viewport()->WorldCenter().y));
    Wait(0.4);
    EXPECT_FALSE(Finger::Find("UpgradePanel"));
}

TEST_F(SkillPageTest, TheGlowEndsAtTheLastBoughtUpgradeEvenAfterAJump) {
    const auto heightOf = [](const char* path) { return Finger::Find(path)->GetTransform()->Position().y; };
    EXPECT_NEAR(heightOf("SkillTabUI-Canvas/glow"), heightOf("Upgrade1"), 1);
    Page().CenterOnIndex(60, true, false);
    Wait(1);
    // The glow must stay below the visible area instead of following the view.
    EXPECT_LT(heightOf("SkillTabUI-Canvas/glow"), Page().ScrollRect()->Viewport()->ScreenRect().Min().y);
}

TEST_F(SkillPageTest, AToolCanReachAnyNode) {
    const int last = Page().LastUpgradeNumber();
    // Display indexes run against upgrade numbers, and those out of range are clamped: a low one
    // gives the last upgrade, a high one the first.
    EXPECT_EQ(Page().GetUpgradeNumberFromDisplayIndex(-3), last);
    EXPECT_EQ(Page().GetUpgradeNumberFromDisplayIndex(last + 3), 1);
    Page().InvokeUpgradeButton(40);
    Wait(0.6);
    EXPECT_TRUE(Finger::Find("UpgradePanel/lock"));

    const Ref<SkillUpgradeButton> node = Finger::Find("Upgrade41")->GetComponent<SkillUpgradeButton>();
    Page().CenterOn(node, true, false);
    Wait(0.4);
    EXPECT_FALSE(Finger::Find("UpgradePanel"));
    const Rect view = Page().ScrollRect()->Viewport()->ScreenRect();
    // A centred node rests a tenth of the view's height above the middle: at 600 in a view from 0
    // to 1000.
    EXPECT_NEAR(node->GetTransform()->Position().y, view.Center().y + 0.1f * view.Size().y, 2);
}

TEST_F(SkillPageTest, ThePageComesToRestOnTheNextUpgradeOrTheLast) {
    const int last = Page().LastUpgradeNumber();
    // The second value means that all are bought. With 100 upgrades the cases are 50 and 101,
    // which rest on Upgrade50 and Upgrade100.
    for (const int next : {last / 2, last + 1}) {
        CurrentProfile().mainHallStatLevels->levelupCount = next;
        Page().Show({});
        Wait(0.2);
        const Ref<Button> button = Page().AvailableUpgradeButton();
        EXPECT_EQ(button->Owner()->Parent()->Name(), fmt::format("Upgrade{}", std::min(next, last)));
        const Rect view = Page().ScrollRect()->Viewport()->ScreenRect();
        EXPECT_NEAR(button->GetTransform()->Position().y, view.Center().y + 0.1f * view.Size().y, 2);
    }
}

} // namespace
} // namespace menu
