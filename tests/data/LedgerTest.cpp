#include "data/files/DataSecurityManager.h"
#include "data/files/IPlayProfile.h"
#include "foundation/scene/MyScene.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/services/ServiceCollection.h"
#include "support/GameTest.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

constexpr SinkSourceReason kReason = SinkSourceReason::CheatConsole;

using Ledger = support::PlayerFixture;

TEST_F(Ledger, EveryCurrencyHasItsOwnCountersAndSurvivesARestart) {
    const int64_t startingGems = Balance(CurrencyType::Gem);
    // The amounts scale with the type, so a counter written to the wrong currency shows up. Each
    // balance is 100 + 10 - 1 = 109 times the type; type 3, for example, has 300 bought, 30 earned
    // and 3 spent.
    for (int type = 1; type <= 7; ++type) {
        Hub().AddCurrency(100 * type, CurrencyType(type), true, kReason);
        Hub().AddCurrency(10 * type, CurrencyType(type), false, kReason);
        Hub().DecreaseCurrency(type, CurrencyType(type), kReason);
    }
    RestartAndLoad();
    for (int type = 1; type <= 7; ++type) {
        EXPECT_EQ(Balance(CurrencyType(type)),
                  109 * type + (CurrencyType(type) == CurrencyType::Gem ? startingGems : 0));
    }
    EXPECT_EQ(CurrentAccount().iapGoldenKey, 300);
    EXPECT_EQ(CurrentProfile().earnedSilverKey, 40);
}

TEST_F(Ledger, AmountsBelowOneChangeAndRaiseNothing) {
    int changes = 0;
    DataHub::OnCurrencyBalanceChanged.Subscribe(&App(), [&] { ++changes; });
    // Zero, a negative amount and the None currency are ignored. A negative debit in particular
    // must not turn into a credit.
    Hub().AddCurrency(0, CurrencyType::Coin, false, kReason);
    Hub().DecreaseCurrency(-5, CurrencyType::Coin, kReason);
    Hub().DecreaseCurrency(5, CurrencyType::None, kReason);
    EXPECT_EQ(changes, 0);
    EXPECT_EQ(Balance(CurrencyType::Coin), 0);
    Grant(CurrencyType::Coin, 1);
    EXPECT_EQ(changes, 1);
}

TEST_F(Ledger, SpendingChargesOnlyWhatIsCoveredAndAgreed) {
    std::string calls;
    // Builds a callback that appends its word to calls, which must outlive it because it is held
    // by reference.
    const auto note = [&](const char* call) { return [&calls, call] { calls += call; }; };
    Grant(CurrencyType::Coin, 6);

    // Seven coins are not covered by six. The first callback is for success and must not run, and
    // with the last argument false the shop callback stays silent too.
    Hub().SpendCoin(7, note("short "), note("shop "), kReason, false);
    // The commit question must not even be asked when the coins are short. The comma expression
    // would log "asked " and then agree.
    Hub().SpendCoinAfterCommit(7, [&] { return calls += "asked ", true; }, note("short "), {}, kReason, false);
    // The coins are there, but the commit says no, so nothing is charged and the success callback
    // does not run.
    Hub().SpendCoinAfterCommit(2, [] { return false; }, note("refused "), {}, kReason, false);
    Hub().SpendGem(1'000'000, note("short "), note("gem-shop "), kReason);
    EXPECT_EQ(Balance(CurrencyType::Coin), 6);

    // Six coins pay for 2 and then 4, which leaves exactly zero; spending the whole balance is
    // allowed.
    Hub().SpendCoinAfterCommit(2, [] { return true; }, note("committed "), {}, kReason, false);
    Hub().SpendCoin(4, note("paid"), {}, kReason, false);
    EXPECT_EQ(Balance(CurrencyType::Coin), 0);
    EXPECT_EQ(calls, "gem-shop committed paid");
}

TEST(GemPrice, GrowsMoreSlowlyThanTheCoins) {
    // A single coin already costs one gem, while none cost nothing. A hundred times the coins,
    // from 1000 to 100000, raises the price only from 7 to 412 gems instead of 700.
    for (const auto& [coins, gems] :
         {std::pair{0, 0}, {1, 1}, {100, 1}, {250, 2}, {1000, 7}, {10'000, 52}, {100'000, 412}}) {
        EXPECT_EQ(DataHub::GetGemCostForCoinPurchase(coins), gems) << coins;
    }
}

struct RecordingCloud : data::IPlayProfile {
    bool IsAuthenticated() const override { return true; }
    void CancelPendingLoginCallback() override {}
    void LoadString(ESaveJsonKey, LoadCallback) override {}
    void Login(std::function<void()>) override {}
    void OnProfileChosen(data::RestoreType) override {}
    void SaveString(ESaveJsonKey document, std::string text, foundation::SceneType, bool forceSave,
                    SaveCallback onFinished) override {
        // A document counts as signed when its text passes the checksum test, so the record shows
        // what was sent and not just its name.
        const bool isSigned = DataSecurityManager::EnsureChecksum(text).has_value();
        calls.push_back(fmt::format("{} {}{}", document, isSigned ? "signed" : "bare", forceSave ? " forced" : ""));
        // Keeps the callback instead of calling it, which leaves the upload open. A later save
        // without a callback must not overwrite it.
        if (onFinished) answer = onFinished;
    }

    std::vector<std::string> calls;
    SaveCallback answer;
};

Task<std::shared_ptr<RecordingCloud>> InstallCloud() {
    const auto cloud = std::make_shared<RecordingCloud>();
    ServiceCollection services("Initialization");
    services.AddSingleton<AppServiceLocator>();
    services.AddSingleton<data::IPlayProfile>(cloud);
    co_await services.Build();
    // The test gets the same object that was registered, so it can read the calls and send the
    // answer.
    co_return cloud;
}

using LedgerInGame = support::GameTest;

TEST_F(LedgerInGame, OnlyTheAccountGoesToTheCloudDuringTheTutorial) {
    BootTo(foundation::SceneType::Tutorial);
    // Installed only after the boot, so saves made while booting are not in the record.
    const auto cloud = Await(InstallCloud());
    Await(Hub().SaveAllFiles());
    EXPECT_THAT(cloud->calls, testing::ElementsAre("UserAccount signed"));
}

TEST_F(Ledger, ADebitForcesTheProfileToTheCloudOnceTheAccountIsThere) {
    // Runs a step before the cloud exists, so that its work does not appear among the recorded
    // calls.
    Step();
    const auto cloud = Await(InstallCloud());

    Hub().DecreaseCurrency(1, CurrencyType::Gem, kReason);
    Step();
    EXPECT_EQ(cloud->calls.front(), "UserAccount signed forced");
    EXPECT_EQ(cloud->calls.back(), "UserProfile bare");
    // Reports the upload as successful. Only then may the profile go out forced; before that it
    // was sent without force, behind the forced account.
    cloud->answer(true);
    Step();
    EXPECT_EQ(cloud->calls.back(), "UserProfile bare forced");
}

} // namespace
} // namespace data
