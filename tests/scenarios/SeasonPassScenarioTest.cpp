#include "app/NavigationManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"
#include "engine/ui/Text.h"
#include "features/seasonpass/page/SeasonPassPaidTrackOfferView.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "sandbox/online/DeviceDate.h"
#include "sandbox/store/Till.h"
#include "support/GameTest.h"
#include "support/MenuPlayer.h"
#include "support/StoreChoice.h"

namespace features {

namespace {

using support::Finger;

class SeasonPassScenario : public support::GameTest {
protected:
    void BootWithScore(int score, int chapter = 4) {
        const auto edit = [score] {
            State().totalScore = score;
            Hub().OverrideCurrency(100, CurrencyType::Gem);
        };
        BootTo(foundation::SceneType::MainMenu, {.lastUnlockedChapter = chapter, .edit = edit});
        support::MenuPlayer(*this).Settle();
    }

    void Tap(std::string_view path) {
        finger.TapWhenReady(path);
        Wait(1);
    }

    static SeasonPassProfileState& State() { return CurrentProfile().seasonPassState; }
    static std::string TextOf(std::string_view path) { return Finger::Find(path)->GetComponent<Text>()->GetText(); }
    static int64_t Gems() { return Hub().GetCurrencyBalance(CurrencyType::Gem); }
};

TEST_F(SeasonPassScenario, TheWidgetWaitsForTheSecondChapter) {
    BootWithScore(0, 1);
    EXPECT_FALSE(Finger::CanPress("SeasonPass/open"));
}

TEST_F(SeasonPassScenario, APlayerEarnsClaimsStepsUpAndBuysATrack) {
    BootWithScore(0);
    StartDetached(Discard(SeasonPassService::Current()->AddScoreAsync(70)));
    Wait(2);
    EXPECT_EQ(TextOf("SeasonPass/claimText"), "CLAIM REWARD");
    Tap("SeasonPass/open");
    Tap("Level 01/Free/card");
    Tap("RewardPreviewPopup/continue");

    const int64_t gems = Gems();
    Tap("Level 02/unlock");
    Tap("SeasonPassStepUpPopup/confirm");
    EXPECT_EQ(Gems(), gems - 18);
    // Leaving in the middle of the rise must not leave the page locked.
    Tap("SeasonPassMenu/back");
    EXPECT_TRUE(Finger::CanPress("BattleButton"));
    Tap("SeasonPass/open");
    EXPECT_TRUE(Finger::CanPress("Level 03/unlock"));

    Tap("EpicOffer/buy");
    Tap("SeasonPassOfferPopup/buy");
    Tap("StoreSheet/confirm");
    Tap("Level 01/Epic/card");
    EXPECT_FALSE(Finger::CanPress("EpicOffer/buy"));

    Relaunch();
    EXPECT_EQ(State().totalScore, 100);
    EXPECT_TRUE(State().IsClaimed(SeasonPassTrack::Free, 1));
    EXPECT_TRUE(State().IsClaimed(SeasonPassTrack::Epic, 1));
}

TEST_F(SeasonPassScenario, AnOpenPageShowsAPassWhosePaymentArrivesLate) {
    BootWithScore(70);
    Tap("SeasonPass/open");
    Tap("EpicOffer/buy");
    Tap("SeasonPassOfferPopup/buy");
    sandbox::Till& till = sandbox::Find<sandbox::Till>(Device());
    till.stalled = true;
    Tap("StoreSheet/confirm");
    Wait(61);
    till.stalled = false;
    Tap("SeasonPassOfferPopup/close");
    Tap("RewardPreviewPopup/continue");
    EXPECT_TRUE(State().IsTrackOwned(SeasonPassTrack::Epic));
    EXPECT_FALSE(Finger::CanPress("EpicOffer/buy"));
    EXPECT_TRUE(Finger::CanPress("Level 01/Epic/card"));
}

TEST_F(SeasonPassScenario, AnOpenPageAndItsOfferShowThePricesOfAStoreThatAnswersLate) {
    support::SellThrough("RuStore");
    sandbox::Till& store = sandbox::Find<sandbox::Till>(Device());
    store.stalled = true;
    BootWithScore(0);
    Tap("SeasonPass/open");
    Tap("EpicOffer/buy");
    store.stalled = false;
    Wait(1);
    for (const char* price : {"EpicOffer/price", "SeasonPassOfferPopup/buy/label"})
        EXPECT_EQ(TextOf(price), "900 ₽");
}

TEST_F(SeasonPassScenario, AnOpenPageFollowsTheSeasonThatARefusedClaimBegan) {
    BootWithScore(70);
    State().seasonKey = "2020-01";
    Tap("SeasonPass/open");
    Tap("Level 01/Free/card");
    Wait(1);
    EXPECT_EQ(State().totalScore, 0);
    EXPECT_TRUE(Finger::CanPress("Level 01/unlock"));
}

TEST_F(SeasonPassScenario, AMonthThatEndsWhileTheGameIsSuspendedLeavesNothingOfItForSale) {
    BootWithScore(70);
    Tap("SeasonPass/open");
    Tap("Level 02/unlock");
    Application::SetFocused(false);
    Time::SetVirtualDate(Time::DeviceUtcNow().AddMonths(1));
    Application::SetFocused(true);
    Wait(3);
    EXPECT_FALSE(Finger::Find("SeasonPassStepUpPopup"));
    support::MenuPlayer(*this).Settle();
    Tap("SeasonPass/open");
    EXPECT_TRUE(Finger::CanPress("Level 01/unlock"));
}

TEST_F(SeasonPassScenario, ADeviceAheadOfItsTimeEndsNoSeasonAtTheStart) {
    BootWithScore(70);
    Restart(TimeSpan::FromDays(30));
    auto& dateService = sandbox::As<sandbox::DeviceDate>(Device().date);
    dateService.offsetSeconds = -30 * 24 * 60 * 60;
    dateService.delayFrames = 30;
    support::Launch(*this);
    support::MenuPlayer(*this).Settle();
    EXPECT_EQ(State().totalScore, 70);
    EXPECT_THAT(State().pendingSeasonEndSummary, testing::IsEmpty());
}

TEST_F(SeasonPassScenario, AStepUpDuringARiseChargesThePriceThatItShows) {
    BootWithScore(40);
    Tap("SeasonPass/open");
    StartDetached(Discard(SeasonPassService::Current()->AddScoreAsync(30)));
    finger.Tap("Level 01/unlock");
    Wait(1);
    EXPECT_EQ(TextOf("SeasonPassStepUpPopup/confirm/label"), "18");
    Tap("SeasonPassStepUpPopup/confirm");
    EXPECT_EQ(Gems(), 82);
}

TEST_F(SeasonPassScenario, AnOfferCardCanShowAndDoSomethingElse) {
    BootWithScore(0);
    Tap("SeasonPass/open");
    const auto card = Finger::Find("EpicOffer")->GetComponent<SeasonPassPaidTrackOfferView>();
    card->SetPresentation(Sprite("icons/gem"), "500", "");
    card->SetPurchaseAction({});
    Tap("EpicOffer/buy");
    EXPECT_EQ(TextOf("EpicOffer/price"), "500");
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
}

TEST_F(SeasonPassScenario, BonusChestsOpenAndANewMonthIsAnnouncedOnce) {
    BootWithScore(2800);
    Tap("SeasonPass/open");
    Tap("BonusChest");
    EXPECT_EQ(State().claimedExtraRewards, 1);

    const int64_t gems = Gems();
    Relaunch(TimeSpan::FromDays(32));
    EXPECT_GT(Gems(), gems);
    support::MenuPlayer(*this).SettleUntil("SeasonPassEndPopup/continue");
    Tap("SeasonPassEndPopup/continue");
    Tap("SeasonPassStartPopup/continue");
    Wait(2);
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
    EXPECT_TRUE(State().seasonStartPopupSeen);
}

} // namespace

} // namespace features
