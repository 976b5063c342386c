#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <future>
#include <thread>

#include "data/files/CustomJson.h"
#include "data/files/DataSecurityManager.h"
#include "engine/core/Worker.h"
#include "platform/Files.h"
#include "support/FullDisk.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

/// Keeps the worker busy while it lives, as a slow disk would.
class StalledWorker {
public:
    StalledWorker() {
        Worker::Post([released = release.get_future().share()] { released.wait(); });
    }
    ~StalledWorker() { release.set_value(); }

private:
    std::promise<void> release;
};

Task<> StoreOutcome(Task<bool> save, std::shared_ptr<std::vector<bool>> outcomes) {
    outcomes->push_back(co_await save);
}

class SaveFiles : public support::PlayerFixture {
protected:
    platform::Files& Files() { return *Device().files; }
    std::string Text(const char* name) { return Files().Read(name).value_or("missing"); }
    std::string SavedName() {
        Worker::Drain();
        const std::string json = DataSecurityManager::EnsureChecksum(Text(DataHub::kProfileFileName)).value();
        return FromJsonText<UserProfile>(json).username;
    }
    bool SomeFileHolds(const std::string& text) {
        return std::ranges::any_of(Files().List(""),
                                   [&](const std::string& name) { return Files().Read(name) == text; });
    }
};

TEST_F(SaveFiles, AKilledProcessLeavesTheLastOrTheLastButOneState) {
    CurrentPlayerData().SetPreTutorialData();
    Await(Hub().SaveProfileAndWait());
    void* shared = mmap(nullptr, sizeof(int64_t), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    std::atomic_ref<int64_t> begun(*static_cast<int64_t*>(shared));
    Rng random(7);

    for (int round = 0; round < 200; ++round) {
        const int64_t start = begun = CurrentProfile().earnedCoin;
        const pid_t child = fork();
        ASSERT_GE(child, 0);
        while (child == 0) {
            CurrentProfile().earnedCoin = ++begun;
            Hub().SaveProfileEditor();
        }
        // The first save shows how long one takes on this machine; the kill falls anywhere in the next.
        while (begun == start)
            usleep(20);
        const auto firstSaveBegan = std::chrono::steady_clock::now();
        while (begun == start + 1)
            usleep(20);
        std::this_thread::sleep_for((std::chrono::steady_clock::now() - firstSaveBegan) * random.NextDouble());
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        App().datahub = std::make_shared<DataHub>();
        Await(Hub().LoadFiles());
        ASSERT_THAT(CurrentProfile().earnedCoin, testing::AnyOf(begun.load(), begun - 1));
        ASSERT_TRUE(CurrentProfile().playerData);
    }
    munmap(shared, sizeof(int64_t));
}

TEST_F(SaveFiles, AFileThatThisRunHasNotReadIsKept) {
    Await(Hub().SaveAllFiles());
    const std::string unread[] = {Text(DataHub::kProfileFileName), Text(DataHub::kAccountFileName)};
    App().datahub = std::make_shared<DataHub>();
    CurrentProfile().username = "Blank";
    CurrentAccount().isAdFree = true;
    {
        const support::FullDisk full;
        EXPECT_FALSE(Await(Hub().TrySaveProfile()));
    }
    ExpectError("SaveProfile failed: ");
    EXPECT_EQ(Text(DataHub::kProfileFileName), unread[0]);

    Await(Hub().SaveAllFiles());
    EXPECT_EQ(SavedName(), "Blank");
    for (const std::string& text : unread)
        EXPECT_TRUE(SomeFileHolds(text));
}

TEST_F(SaveFiles, ADamagedFileIsKeptAndNotUsed) {
    for (const char* name : {DataHub::kProfileFileName, DataHub::kAccountFileName}) {
        CurrentProfile().earnedCoin = CurrentAccount().iapCoin = 123;
        Await(Hub().SaveAllFiles());
        const std::string good = Text(name);
        const std::string damagedTexts[] = {
            "",
            good.substr(0, good.size() / 2),
            std::string(good).replace(good.find(":123"), 4, ":999"),
            std::string(good).insert(40, "\r"),
            good.substr(41),
            DataSecurityManager::ApplyChecksum(R"({"earnedCoin":[1],"iapCoin":{"a":1}})"),
            DataSecurityManager::ApplyChecksum("[1,2]"),
            DataSecurityManager::ApplyChecksum("{not json"),
        };
        for (const std::string& damaged : damagedTexts) {
            Worker::Drain();
            Files().Replace(name, damaged);
            RestartAndLoad();
            ExpectError(" Save file ");
            EXPECT_EQ(name == DataHub::kProfileFileName ? CurrentProfile().earnedCoin : CurrentAccount().iapCoin, 0);

            Await(Hub().SaveAllFiles());
            EXPECT_TRUE(SomeFileHolds(damaged)) << name << " lost: " << damaged.substr(0, 60);
        }
    }
}

TEST_F(SaveFiles, AFailedWriteLeavesTheOldFileAndTheNextOneWorks) {
    Await(Hub().SaveAllFiles());
    const std::string account = Text(DataHub::kAccountFileName);
    const auto fromCloud = std::make_shared<UserAccount>();
    fromCloud->isAdFree = true;
    CurrentProfile().username = "Later";
    {
        const support::FullDisk full;
        EXPECT_FALSE(Await(Hub().TrySaveProfile()));
        EXPECT_THROW(Hub().ReplaceAccount(fromCloud), platform::FileError);
        EXPECT_FALSE(Hub().TrySaveNow());
    }
    ExpectError("SaveProfile failed: ");
    ExpectError("UserAccount.json");
    EXPECT_EQ(SavedName(), "General");
    EXPECT_EQ(Text(DataHub::kAccountFileName), account);

    EXPECT_TRUE(Hub().TrySaveNow());
    EXPECT_EQ(SavedName(), "Later");
    EXPECT_NE(Text(DataHub::kAccountFileName), account);
}

TEST_F(SaveFiles, APaidPurchaseIsDeliveredThoughItsSaveFails) {
    Grant(CurrencyType::Coin, 10);
    Step();
    bool delivered = false;
    {
        const support::FullDisk full;
        Hub().SpendCoin(10, [&] { delivered = true; }, {}, SinkSourceReason::Booster, false);
        Step(2);
    }
    EXPECT_TRUE(delivered);
    EXPECT_EQ(Balance(CurrencyType::Coin), 0);
    ExpectError("UserAccount.json");
    ExpectError("SaveProfile failed: ");
}

TEST_F(SaveFiles, SavesAndDebitsDoNotTouchTheDiskOnTheMainThread) {
    Grant(CurrencyType::Coin, 10);
    Await(Hub().SaveAllFiles());
    CurrentProfile().username = "Spender";
    {
        const StalledWorker stalled;
        // Any write made here would fail and be logged.
        const support::FullDisk full;
        Hub().SaveProfile();
        Hub().DecreaseCurrency(1, CurrencyType::Coin, SinkSourceReason::Booster);
    }
    Step();
    EXPECT_EQ(SavedName(), "Spender");
}

TEST_F(SaveFiles, ChangesThatBelongTogetherAreSavedOnceAlsoIfTheyFailHalfWay) {
    Grant(CurrencyType::Coin, 10);
    int saves = 0;
    DataHub::BeforeProfileSave.Subscribe(&App(), [&] { ++saves; });
    const auto pay = [] {
        for (int i = 0; i < 2; ++i)
            Hub().DecreaseCurrency(1, CurrencyType::Coin, SinkSourceReason::Booster);
    };
    const auto payAndFail = [&] {
        pay();
        throw std::runtime_error("half way");
    };
    EXPECT_THROW(Hub().SaveOnce(payAndFail), std::runtime_error);
    EXPECT_EQ(saves, 1);
    RestartAndLoad();
    EXPECT_EQ(Balance(CurrencyType::Coin), 8);
}

TEST_F(SaveFiles, TheNewestSnapshotLandsEvenIfItsCallerIsGone) {
    const auto outcomes = std::make_shared<std::vector<bool>>();
    {
        const StalledWorker stalled;
        CurrentProfile().username = "First";
        StartDetached(StoreOutcome(Hub().TrySaveProfile(), outcomes));
        CurrentProfile().username = "Second";
        StartDetached(Hub().SaveProfileAndWait()).Cancel();
        CurrentProfile().username = "Never saved";
    }
    Step(2);
    EXPECT_EQ(SavedName(), "Second");
    EXPECT_THAT(*outcomes, testing::ElementsAre(false));
}

TEST_F(SaveFiles, ASupersededSaveThatMustSucceedIsAskedForAgain) {
    const auto outcomes = std::make_shared<std::vector<bool>>();
    {
        const StalledWorker stalled;
        StartDetached(StoreOutcome(Hub().TrySaveProfileOrNewer(), outcomes));
        Hub().SaveProfile();
    }
    Step(3);
    EXPECT_THAT(*outcomes, testing::ElementsAre(true));
}

TEST_F(SaveFiles, ACloudRestoreSupersedesAWaitingSave) {
    const auto restored = std::make_shared<UserProfile>();
    restored->username = "Cloud";
    const auto account = std::make_shared<UserAccount>();
    account->iapGem = 50;
    {
        const StalledWorker stalled;
        Hub().SaveProfile();
        StartDetached(Hub().LoadFileFromCloud(restored, account));
    }
    EXPECT_EQ(SavedName(), "Cloud");
    RestartAndLoad();
    EXPECT_EQ(CurrentAccount().iapGem, 50);
}

TEST_F(SaveFiles, AKillWhileADamagedFileIsReplacedLosesNothing) {
    CurrentProfile().username = "Saved";
    Await(Hub().SaveAllFiles());
    Files().Rename(DataHub::kProfileFileName, std::string(DataHub::kProfileFileName) + ".new");
    RestartAndLoad();
    EXPECT_EQ(CurrentProfile().username, "Saved");
}

TEST_F(SaveFiles, TheToolsLoaderTakesTheProfileOnlyAfterAValidAccount) {
    int loads = 0;
    DataHub::OnProfileLoaded.Subscribe(&App(), [&] { ++loads; });
    CurrentProfile().username = "Saved";
    Await(Hub().SaveAllFiles());
    CurrentProfile().username = "Unsaved";
    Hub().LoadFileEditor();
    EXPECT_EQ(CurrentProfile().username, "Saved");
    EXPECT_EQ(loads, 0);

    CurrentProfile().username = "Unsaved";
    Files().Replace(DataHub::kAccountFileName, "damaged");
    Hub().LoadFileEditor();
    ExpectError("Account Save file Checksum Failed");
    EXPECT_EQ(CurrentProfile().username, "Unsaved");
    EXPECT_TRUE(SomeFileHolds("damaged"));
}

TEST_F(SaveFiles, APlainFileIsReadUntilItsLegacyLoadDeletesIt) {
    const Json data = Json::Parse(R"({"level": 3})");
    CustomJson::SaveJson(data, "Old");
    EXPECT_EQ(CustomJson::LoadJson("Old").value().Dump(), data.Dump());
    EXPECT_EQ(CustomJson::LoadAndDeleteJson("Old").value().Dump(), data.Dump());
    EXPECT_FALSE(CustomJson::LoadJson("Old"));
}

} // namespace
} // namespace data
