#include "data/files/DataSecurityManager.h"
#include "data/save/KeptSaves.h"
#include "data/save/ProfileCompletion.h"
#include "engine/assets/Content.h"
#include "engine/core/Strings.h"
#include "engine/ui/Text.h"
#include "foundation/encoding/Base64.h"
#include "foundation/encoding/Digest.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/StringHelper.h"
#include "foundation/time/TrustedClock.h"
#include "online/cloudsave/CloudAccount.h"
#include "online/cloudsave/CloudVariables.h"
#include "online/cloudsave/IosPlayServicesManager.h"
#include "online/cloudsave/PlayServicesManager.h"
#include "online/cloudsave/RecoveryProfilePopup.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "platform/Settings.h"
#include "platform/common/FilePreferences.h"
#include "platform/common/FolderFiles.h"
#include "sandbox/online/FolderCloud.h"
#include "sandbox/online/FolderCloudValues.h"
#include "support/LoopbackServer.h"
#include "support/PlayerFixture.h"
#include "support/RefusedWrites.h"

namespace online {
namespace {

using foundation::SceneType;
using testing::ElementsAre;

constexpr auto kProfile = ESaveJsonKey::UserProfile;
constexpr auto kAccount = ESaveJsonKey::UserAccount;

enum class Store { Android, Ios };

struct PopupHolder : IProfileData {
    Ref<SceneObject> RecoveryProfilePopup() const override { return popup ? popup->Owner() : nullptr; }
    Ref<online::RecoveryProfilePopup> popup;
};

class CloudTest : public support::PlayerFixture {
protected:
    explicit CloudTest(Store store) : store(store) {
        Step(2); // The new profile's first save ends before there is a cloud to hand it to.
        StartCloud();
        CurrentProgression().playerLevel.totalExperience = 100;
    }

    void StartCloud() {
        const auto holder = std::make_shared<PopupHolder>();
        popup = holder->popup = Prefab("online/RecoveryProfilePopup").Instantiate<RecoveryProfilePopup>();
        if (store == Store::Android) {
            const auto android = std::make_shared<PlayServicesManager>(holder);
            android->Initialization();
            cloud = android;
        } else {
            cloud = std::make_shared<IosPlayServicesManager>(holder);
        }
        const auto provider = std::make_shared<ServiceProvider>();
        provider->SetSingletonService(typeid(IPlayProfile), cloud);
        AppServiceLocator::SetSingletonProvider(provider);
    }

    sandbox::FolderCloud& Games() { return sandbox::As<sandbox::FolderCloud>(Device().playServices); }
    sandbox::FolderCloudValues& Values() { return sandbox::As<sandbox::FolderCloudValues>(Device().cloudValues); }
    sandbox::StandIn& Service() { return store == Store::Android ? static_cast<sandbox::StandIn&>(Games()) : Values(); }

    void Put(ESaveJsonKey document, const std::string& text) {
        if (store == Store::Android) return void(Games().Folder().Write(EnumName(document), text));
        CloudVariables::Write(Values(), document, text);
        Values().Save([](bool) {});
    }
    std::string Held(ESaveJsonKey document) {
        if (store == Store::Android) return Games().Folder().Read(EnumName(document)).value();
        return CloudVariables::Read(Values(), document).value();
    }
    static std::string ProfileWith(int64_t experience) {
        UserProfile profile = Clone(CurrentProfile());
        profile.progressionData->playerLevel.totalExperience = experience;
        profile.earnedGem = 1;
        return ToJson(profile).Dump();
    }
    static std::string TextOf(const UserAccount& account) {
        return DataSecurityManager::ApplyChecksum(ToJson(account).Dump());
    }
    static std::string AccountWith(int64_t gems) {
        UserAccount account;
        account.iapGem = gems;
        return TextOf(account);
    }

    std::vector<std::string> ShownTexts() const {
        std::vector<std::string> shown;
        for (const Ref<Text>& label : popup->GetComponentsInChildren<Text>())
            shown.push_back(label->GetText());
        return shown;
    }

    void Login() {
        cloud->Login([this] { ++continued; });
        Wait(1);
    }
    void FailReads() { Games().readsFail = Values().loadsFail = true; }
    /// Starts the game again, as it was saved.
    void StartAs(const std::string& player, const std::function<void()>& breakCloud = {}) {
        Hub().SaveProfile();
        Hub().SaveAccount();
        Step(2);
        RestartAndLoad();
        Games().Folder().player = player;
        if (breakCloud) breakCloud();
        StartCloud();
        Login();
    }
    static int64_t Experience() { return CloudSaveService::TotalExperience(CurrentProfile()); }
    static void SetExperience(int64_t experience) { CurrentProgression().playerLevel.totalExperience = experience; }
    void Save(ESaveJsonKey document, const std::string& text, bool force = true,
              SceneType scene = SceneType::MainMenu) {
        cloud->SaveString(document, text, scene, force, [this](bool saved) { reports.push_back(saved); });
    }
    void Enter(const std::string& scene) {
        App().Owner()->KeepAcrossScenes();
        popup->Owner()->KeepAcrossScenes();
        Content::Provide("scenes/" + scene + ".xml", "<Scene/>");
        Scenes::Load(scene);
        Step();
    }

    Store store;
    std::shared_ptr<IPlayProfile> cloud;
    Ref<RecoveryProfilePopup> popup;
    int continued = 0;
    std::vector<bool> reports;
};

struct CloudSave : CloudTest, testing::WithParamInterface<Store> {
    CloudSave() : CloudTest(GetParam()) {}
};
INSTANTIATE_TEST_SUITE_P(Stores, CloudSave, testing::Values(Store::Android, Store::Ios));

TEST_P(CloudSave, TheDeviceWinsATieAndWhatWasHeldThenGoesOut) {
    Put(kProfile, ProfileWith(100));
    Save(kProfile, "newer");
    Login();
    EXPECT_EQ(continued, 1);
    EXPECT_FALSE(popup->IsActive());
    EXPECT_EQ(Held(kProfile), "newer");
    Wait(20);
    EXPECT_EQ(continued, 1);
}

TEST_P(CloudSave, CoinsBeyond32BitsAreShownAsTheMostThatFits) {
    const auto rich = std::make_shared<UserProfile>(Clone(CurrentProfile()));
    rich->earnedCoin = (int64_t{1} << 32) + 5;
    popup->SetActive(true);
    popup->Init(Hub().userProfile, rich, nullptr, nullptr);
    EXPECT_THAT(ShownTexts(), testing::Contains(StringHelper::FormatNumber(std::numeric_limits<int>::max())));
}

TEST_P(CloudSave, WhatWasBoughtOnTheDeviceOrElsewhereIsKeptAndReachesTheCloud) {
    UserAccount& device = CurrentAccount();
    device.iapGem = 700;
    device.iapCoin = 5;
    device.isAdFree = true;
    device.boughtChapterPacks = {"pack_2", "pack_1"};
    device.endSubscriptionsDate = {{"renewed", "2026-05-01T00:00:00"}, {"claimed", "2026-04-01T00:00:00"}};
    device.lastClaimDailySubscriptionsDate = {{"claimed", "2026-03-09T00:00:00"}};
    device.subscriptionClaimCount = {{"renewed", 1}, {"claimed", 9}};
    UserAccount inCloud;
    inCloud.iapGem = 500;
    inCloud.iapCoin = 40;
    inCloud.boughtChapterPacks = {"pack_1", "pack_3"};
    inCloud.endSubscriptionsDate = {{"renewed", "2026-04-01T00:00:00"}, {"claimed", "2026-04-01T00:00:00"}};
    inCloud.lastClaimDailySubscriptionsDate = {{"renewed", "2026-03-09T00:00:00"}, {"claimed", "2026-03-08T00:00:00"}};
    inCloud.subscriptionClaimCount = {{"renewed", 8}, {"claimed", 8}};
    Put(kAccount, TextOf(inCloud));

    // The sign-in happens while the game loads.
    Enter("Preload");
    Login();
    const UserAccount& joined = CurrentAccount();
    EXPECT_EQ(joined.iapGem, 700);
    EXPECT_EQ(joined.iapCoin, 40);
    EXPECT_TRUE(joined.isAdFree);
    EXPECT_THAT(joined.boughtChapterPacks, ElementsAre("pack_1", "pack_3", "pack_2"));
    EXPECT_EQ(joined.endSubscriptionsDate.at("renewed"), "2026-05-01T00:00:00");
    EXPECT_FALSE(joined.lastClaimDailySubscriptionsDate.contains("renewed"));
    EXPECT_EQ(joined.lastClaimDailySubscriptionsDate.at("claimed"), "2026-03-09T00:00:00");
    EXPECT_EQ(joined.subscriptionClaimCount, (std::map<std::string, int>{{"renewed", 1}, {"claimed", 9}}));
    EXPECT_EQ(Held(kAccount), TextOf(joined));
}

TEST_P(CloudSave, TwoDevicesAndAFailingCloudLoseNoPurchaseAndCountNoneTwice) {
    Rng random(7);
    std::string accounts[2];
    int64_t bought = 0;
    const auto visit = [&](std::string& account, bool cloudMayFail) {
        if (account.empty())
            Device().files->Delete(DataHub::kAccountFileName);
        else
            Device().files->Replace(DataHub::kAccountFileName, account);
        RestartAndLoad();
        StartCloud();
        const auto happens = [&] { return cloudMayFail && random.Value() < 0.3f; };
        Service().failing = happens();
        Games().readsFail = Values().loadsFail = happens();
        Games().commitsFail = happens();
        Service().delayFrames = random.Range(1, 60);
        cloud->Login({});
        for (int purchases = cloudMayFail ? random.Range(0, 3) : 0; purchases > 0; --purchases) {
            Wait(random.Range(0.0f, 2.0f));
            const int gems = random.Range(1, 100);
            CurrentAccount().purchases.push_back(
                {std::to_string(random.NextDouble()), "gem_pack_1", true, {{CurrencyType::Gem, gems}}});
            CurrentAccount().iapGem += gems;
            bought += gems;
            Hub().SaveAccount(true);
        }
        Wait(cloudMayFail ? random.Range(0.0f, 2.0f) : 20);
        account = Device().files->Read(DataHub::kAccountFileName).value_or("");
    };
    for (int i = 0; i < 60; ++i)
        visit(accounts[random.Range(0, 2)], true);
    visit(accounts[0], false);
    for (std::string& account : {std::ref(accounts[1]), std::ref(accounts[0])}) {
        visit(account, false);
        EXPECT_EQ(CurrentAccount().iapGem, bought);
    }
}

TEST_P(CloudSave, WhatAPlayerBoughtStaysHisAndWaitsForHisReturn) {
    StartAs("ann");
    CurrentAccount().iapGem = 1200;
    CurrentAccount().isAdFree = true;
    CurrentProfile().spentGem = CurrentProfile().earnedGem + 700;
    for (const char* player : {"ben", "cleo"}) {
        StartAs(player);
        EXPECT_EQ(CurrentAccount().gameCenterId, player);
        EXPECT_EQ(CurrentAccount().iapGem, 0);
        EXPECT_FALSE(CurrentAccount().isAdFree);
        EXPECT_EQ(Balance(CurrencyType::Gem), 0) << "what Ann had spent is no debt";
    }
    StartAs("ann");
    EXPECT_EQ(CurrentAccount().iapGem, 1200);
    EXPECT_TRUE(CurrentAccount().isAdFree);
    EXPECT_EQ(Balance(CurrencyType::Gem), 500) << "and what she had spent stays spent";
}

TEST_P(CloudSave, WhatANewcomerBuysIsHisThoughHisSaveCannotBeRead) {
    StartAs("ann");
    CurrentAccount().iapGem = 1200;
    CurrentProfile().spentGem = CurrentProfile().earnedGem + 700;
    StartAs("ben", [this] { FailReads(); });
    EXPECT_EQ(Balance(CurrencyType::Gem), 0);
    CurrentAccount().iapGem += 300;
    StartAs("ben");
    EXPECT_EQ(Balance(CurrencyType::Gem), 300);

    // It lets him sign in, and then says nothing for too long.
    StartAs("cleo", [this] { Service().delayFrames = 600; });
    EXPECT_EQ(CurrentAccount().gameCenterId, "ben");
    Wait(15);
    EXPECT_EQ(CurrentAccount().gameCenterId, "cleo");
    StartAs("ann");
    EXPECT_EQ(CurrentAccount().iapGem, 1200);
    EXPECT_EQ(Balance(CurrencyType::Gem), 500);
}

TEST_P(CloudSave, APlayerIsAskedWhenTheDevicesSaveIsNotKnownToBeHis) {
    struct {
        std::string owner;
        int64_t cloudExperience;
        bool isAsked;
    } const cases[] = {{"sandbox-player", 99, false},
                       {"sandbox-player", 101, true},
                       {"", 99, true},
                       {"", 100, false},
                       {"ann", 99, true},
                       {"ann", 100, true},
                       {"ann", 101, true}};
    // The second start follows a kill over the question.
    for (const auto& [owner, cloudExperience, isAsked] : cases) {
        Device().preferences->DeleteAll(); // As in an install of an older version.
        CurrentProfile().loan = {};
        CurrentAccount().gameCenterId = owner;
        Put(kProfile, ProfileWith(cloudExperience));
        for (int start = 0; start < 2; ++start) {
            StartCloud();
            Login();
            EXPECT_EQ(popup->IsActive(), isAsked) << owner << " " << cloudExperience;
            EXPECT_EQ(CurrentAccount().gameCenterId == "ann", isAsked && owner == "ann") << "Ann's save stays whole";
            const bool isAnothers = popup->Owner()->FindDescendant("warningOfAnothers")->IsActive();
            EXPECT_EQ(isAnothers, isAsked && owner == "ann") << "and the popup says so";
        }
    }
}

TEST_P(CloudSave, WhatCannotBeReadInTheCloudIsKeptAndAProfileIsNotWrittenOver) {
    const std::string account = "0" + AccountWith(500);
    const std::string profile = R"({"adUses":"of a newer kind"})";
    Put(kAccount, account);
    Put(kProfile, profile);
    Login();
    ExpectError("OnFetchProfile failed");
    Save(kProfile, "worse");
    Wait(70);
    EXPECT_EQ(continued, 1);
    EXPECT_EQ(Held(kProfile), profile);
    EXPECT_EQ(Device().files->Read("UserProfile.json.cloud"), profile);
    EXPECT_NE(Held(kAccount), account);
    EXPECT_EQ(Device().files->Read("UserAccount.json.cloud"), account);
}

TEST_P(CloudSave, ABetterCloudProfileStopsTheBootAndNothingOverwritesItWhileThePlayerThinks) {
    const std::string better = ProfileWith(101);
    Put(kAccount, "0" + AccountWith(500));
    Put(kProfile, better);
    Login();
    EXPECT_TRUE(popup->IsActive());
    EXPECT_EQ(CurrentAccount().iapGem, 0) << "an account with a wrong digest is not applied";

    Save(kProfile, "worse");
    Login(); // As every start does twice.
    Wait(70);
    cloud->OnProfileChosen(RestoreType::Cloud);
    Wait(70);
    EXPECT_EQ(continued, 0);
    EXPECT_EQ(Held(kProfile), better);
    EXPECT_THAT(reports, testing::Each(false));
}

TEST_P(CloudSave, TheChosenDeviceProfileIsWrittenEvenFromTheLoadingScene) {
    Put(kProfile, ProfileWith(101));
    Login();
    cloud->OnProfileChosen(RestoreType::Device);
    Save(kProfile, "chosen", true, SceneType::Preload);
    Wait(1);
    EXPECT_EQ(Held(kProfile), "chosen");
    EXPECT_THAT(reports, ElementsAre(true));
}

TEST_P(CloudSave, AFailedReadIsNotTakenForAnEmptyCloud) {
    Put(kProfile, "precious");
    Put(kAccount, "precious");
    FailReads();
    Login();
    Save(kProfile, "new");
    Save(kAccount, "new");
    Wait(130);
    EXPECT_EQ(continued, 1);
    EXPECT_EQ(Held(kProfile), "precious");
    EXPECT_EQ(Held(kAccount), "precious");
}

TEST_P(CloudSave, ASignInDuringABattleAppliesTheAccountAndLeavesTheProfileAlone) {
    const std::string better = ProfileWith(101);
    Put(kProfile, better);
    Put(kAccount, AccountWith(500));
    Enter("Game");
    Login();
    Save(kProfile, "worse");
    Wait(70);
    EXPECT_FALSE(popup->IsActive());
    EXPECT_EQ(CurrentAccount().iapGem, 500);
    EXPECT_EQ(Held(kProfile), better);
}

TEST_P(CloudSave, TheBootGoesOnAfterFifteenSecondsAndOnlyAndroidHeedsALateAnswer) {
    const std::string better = ProfileWith(101);
    Put(kProfile, better);
    Service().stalled = true;
    Login();
    Wait(13.9);
    EXPECT_EQ(continued, 0);
    Wait(0.2);
    EXPECT_EQ(continued, 1);

    Service().stalled = false;
    Wait(1);
    Save(kProfile, "worse");
    Wait(1);
    EXPECT_EQ(continued, 1);
    EXPECT_EQ(popup->IsActive(), store == Store::Android);
    EXPECT_EQ(Held(kProfile), better);
}

TEST_P(CloudSave, ARefusedSignInLetsTheBootGoOnAtOnce) {
    Service().failing = true;
    Login();
    Save(kAccount, "text");
    EXPECT_EQ(continued, 1);
    EXPECT_FALSE(cloud->IsAuthenticated());
    EXPECT_THAT(reports, ElementsAre(false));
}

struct AndroidCloud : CloudTest {
    /// Of a sign-in: the account has been read by then, and the profile has not.
    static constexpr int kStepsToTheProfile = 3;

    AndroidCloud() : CloudTest(Store::Android) {}
};

TEST_F(AndroidCloud, AProfileWaitsForTheLoopWhichAlsoRetriesAFailedAccountFirst) {
    Games().needsInteractiveSignIn = true;
    Login();
    Games().commitsFail = true;
    Save(kAccount, "account", false);
    Save(kProfile, "one", false);
    Save(kProfile, "two", false);
    Wait(1);
    Games().commitsFail = false;
    Wait(60);
    EXPECT_EQ(Held(kAccount), "account");
    EXPECT_EQ(Held(kProfile), "");
    Wait(60);
    EXPECT_EQ(Held(kProfile), "two");
    EXPECT_THAT(reports, ElementsAre(false, true, true));
}

TEST_F(AndroidCloud, AnOlderWriteNeverLandsLast) {
    Login();
    Games().delayFrames = 30;
    Save(kAccount, "older");
    ASSERT_TRUE(WaitUntil([&] { return Games().commitsInFlight == 1; }));
    Games().delayFrames = 1;
    Save(kAccount, "newer");
    Wait(2);
    EXPECT_EQ(Held(kAccount), "newer");
    EXPECT_THAT(reports, ElementsAre(false, true));
}

TEST_F(AndroidCloud, AHandoverThatIsCutShortCostsNobodyHisSave) {
    StartAs("ann");
    CurrentProfile().battleBill.battle = 7;
    for (const auto& [player, experience] : {std::pair("ann", 40), std::pair("ben", 50)}) {
        Games().Folder().player = player;
        Put(kProfile, ProfileWith(experience));
    }
    StartAs("ben");
    {
        const std::string digest = Digest::ToHex(Digest::Sha256("ann")).substr(0, 16);
        const support::RefusedWrites refusal(*Device().files, "UserAccount.json.of-" + digest);
        popup->ChooseCloud();
        Wait(1);
        ExpectError("Cannot ");
    }
    RestartAndLoad();
    EXPECT_EQ(CloudSaveService::TotalExperience(CurrentProfile()), 100) << "with her account refused, Ann keeps both";

    // Ben chooses again, and the game is killed once his profile is stored.
    const auto bens = std::make_shared<UserProfile>(FromJsonText<UserProfile>(ProfileWith(50)));
    const auto bensAccount = CloudAccount::JoinKept(nullptr, "ben");
    CloudSaveService::PrepareForCloudProfile(*bens, bensAccount.get());
    Await(Hub().LoadFileFromCloud(bens, nullptr));
    RestartAndLoad();
    EXPECT_GT(CurrentProfile().battleBill.battle, 7) << "Ann's unfinished battle is not his";
    Games().Folder().player = "ann";
    StartCloud();
    Login();
    EXPECT_TRUE(popup->IsActive()) << "the device's profile is not Ann's";
}

TEST_F(AndroidCloud, WhatAPlayerDidHereWaitsForHisReturnHoweverAnotherTookOver) {
    struct {
        const char* way;
        const char* player;
        /// Of his cloud; none for 0.
        int64_t experience;
        void (RecoveryProfilePopup::*choice)();
        int64_t remaining;
    } const cases[] = {{"he takes his own save", "ben", 50, &RecoveryProfilePopup::ChooseCloud, 50},
                       {"he goes on with hers", "cleo", 50, &RecoveryProfilePopup::ChooseDevice, 500},
                       {"he has no save, and goes on with hers", "dan", 0, nullptr, 500}};
    for (const auto& [way, player, experience, choice, remaining] : cases) {
        SCOPED_TRACE(way);
        StartAs("ann");
        Put(kProfile, ProfileWith(400));
        SetExperience(500);
        Hub().SaveProfile();
        Step(2);

        Games().Folder().player = player;
        Put(kProfile, experience > 0 ? ProfileWith(experience) : "");
        StartAs(player);
        ASSERT_EQ(popup->IsActive(), choice != nullptr);
        if (choice) {
            ((*popup).*choice)();
            Wait(1);
            StartAs(player);
        }
        EXPECT_EQ(Experience(), remaining);
        SetExperience(60);

        StartAs("ann");
        ASSERT_TRUE(popup->IsActive());
        popup->ChooseCloud();
        Wait(1);
        StartAs("ann");
        EXPECT_FALSE(popup->IsActive());
        EXPECT_EQ(Experience(), 500);
        EXPECT_FALSE(KeptSaves::FindProfile("ann")) << "it is in force";
        EXPECT_TRUE(KeptSaves::FindProfile(player));
    }
}

TEST_F(AndroidCloud, APlayerWhoWonNothingSinceStillComesBackToTheNewerSave) {
    StartAs("ann");
    Put(kProfile, ToJson(CurrentProfile()).Dump());
    CurrentProfile().TotalPlayTimeInSeconds += 60;
    CurrentProfile().earnedGem = 1000;
    Games().commitsFail = true;
    for (const char* player : {"ben", "ann"}) {
        Games().Folder().player = player;
        if (player == std::string("ben")) Put(kProfile, ProfileWith(50));
        StartAs(player);
        ASSERT_TRUE(popup->IsActive());
        popup->ChooseCloud();
        Wait(1);
    }
    EXPECT_EQ(Balance(CurrencyType::Gem), 1000);
}

TEST_F(AndroidCloud, AProfileThatCannotBeKeptChangesNoHandsAndADamagedOneIsNotOffered) {
    StartAs("ann");
    const std::string file = "UserProfile.json.of-" + Digest::ToHex(Digest::Sha256("ann")).substr(0, 16);
    {
        const support::RefusedWrites refusal(*Device().files, file);
        Hub().SaveProfile();
        Hub().SaveAccount();
        Step(2);
        RestartAndLoad();
        Games().Folder().player = "ben";
        StartCloud();
        Login();
        ExpectError("Cannot ");
        EXPECT_EQ(CurrentAccount().gameCenterId, "ann");
        EXPECT_EQ(Held(kProfile), "");
    }
    StartAs("ben");
    EXPECT_EQ(CurrentAccount().gameCenterId, "ben");
    SetExperience(50);
    Device().files->Replace(file, "0" + Device().files->Read(file).value());
    StartAs("ann");
    EXPECT_FALSE(popup->IsActive());
}

TEST_F(AndroidCloud, TheFirstPlayersPurchasesAreHisThoughHisCloudIsSilentAndJoinWhatItHolds) {
    Games().Folder().player = "ben";
    UserAccount older; // Of a version that kept no list of purchases.
    older.gameCenterId = "ben";
    older.iapGem = 500;
    Put(kAccount, TextOf(older));
    FailReads();
    Login();
    EXPECT_EQ(CurrentAccount().gameCenterId, "ben");
    CurrentAccount().purchases = {{"order", "gem_pack_1", true, {{CurrencyType::Gem, 80}}}};
    CurrentAccount().iapGem = 80;
    SetExperience(200);

    StartAs("ann");
    EXPECT_EQ(CurrentAccount().iapGem, 0);
    SetExperience(300);
    StartAs("ben");
    ASSERT_TRUE(popup->IsActive()) << "what he played waits for him, too";
    popup->ChooseCloud();
    Wait(1);
    EXPECT_EQ(CurrentAccount().iapGem, 580);
    EXPECT_EQ(Experience(), 200);
}

TEST_F(AndroidCloud, TheFirstPlayersSaveIsHisThoughNeitherHisCloudNorTheNextOnesHasAnswered) {
    struct {
        const char* way;
        /// The first player's and the guest's clouds; none for 0.
        int64_t bens, cleos;
    } const cases[] = {{"she takes her own save", 0, 50},
                       {"she goes on with his", 0, 0},
                       {"his cloud has another save of his", 60, 50}};
    for (const auto& [way, bens, cleos] : cases) {
        SCOPED_TRACE(way);
        Device().preferences->DeleteAll();
        CurrentProfile().loan = {};
        CurrentAccount().gameCenterId.reset();
        for (const auto& [player, experience] : {std::pair("ben", bens), {"cleo", cleos}}) {
            KeptSaves::DropProfile(player);
            Games().Folder().player = player;
            Put(kProfile, experience > 0 ? ProfileWith(experience) : "");
        }
        SetExperience(500);
        StartAs("ben", [this] { FailReads(); });
        StartAs("cleo", [this] { FailReads(); });
        if (bens == 0) {
            StartAs("cleo");
            ASSERT_EQ(popup->IsActive(), cleos > 0);
            if (cleos > 0) popup->ChooseCloud();
            Wait(1);
            SetExperience(80);
        }

        StartAs("ben");
        ASSERT_TRUE(popup->IsActive());
        bens == 0 ? popup->ChooseCloud() : popup->ChooseDevice();
        Wait(1);
        EXPECT_EQ(Experience(), 500);
    }
}

TEST_F(AndroidCloud, AGuestIsAskedOnceThoughTheGameIsKilledRightAfterHisSaveIsStored) {
    CurrentAccount().gameCenterId.reset();
    const auto bens = std::make_shared<UserProfile>(FromJsonText<UserProfile>(ProfileWith(50)));
    Games().Folder().player = "ben";
    Put(kProfile, ToJson(*bens).Dump());
    StartAs("ann", [this] { FailReads(); });
    StartAs("ben", [this] { FailReads(); });
    CloudSaveService::PrepareForCloudProfile(*bens, nullptr);
    Await(Hub().LoadFileFromCloud(bens, nullptr));
    RestartAndLoad();

    StartAs("ben", [this] { FailReads(); });
    SetExperience(80);
    StartAs("ben");
    EXPECT_FALSE(popup->IsActive());
    EXPECT_EQ(Experience(), 80);
}

/// The disk of a phone on which the game is killed: after so many writes, nothing reaches it any more.
class MortalDisk : public platform::FolderFiles {
public:
    MortalDisk(const std::string& folder, int writes) : FolderFiles(folder, Durability::Cached), writesLeft(writes) {}

    int WritesLeft() const { return writesLeft; }
    void Replace(const std::string& name, std::string_view bytes) override {
        if (TakesWrite()) FolderFiles::Replace(name, bytes);
    }
    void Rename(const std::string& from, const std::string& to) override {
        if (TakesWrite()) FolderFiles::Rename(from, to);
    }
    std::string MoveAside(const std::string& name, const std::string& suffix) override {
        return TakesWrite() ? FolderFiles::MoveAside(name, suffix) : name;
    }
    void Delete(const std::string& name) override {
        if (TakesWrite()) FolderFiles::Delete(name);
    }

private:
    bool TakesWrite() { return writesLeft > 0 && writesLeft-- > 0; }

    std::atomic<int> writesLeft;
};

struct KilledPhone : AndroidCloud {
    static constexpr int kNever = 1'000'000;

    /// Ann has just won a battle that her cloud lacks, and spent some of what she bought.
    KilledPhone() {
        Start("ann", kNever, nullptr);
        CompleteProfile();
        for (const auto& [player, experience] : {std::pair("ann", 400), {"ben", 50}, {"cleo", 70}})
            clouds[player] = ProfileWith(experience);
        SetExperience(500);
        CurrentAccount().iapGem = 1200;
        CurrentProfile().spentGem = CurrentProfile().earnedGem + 700;
        Await(Hub().SaveAllFiles());
        Restart();
        std::filesystem::copy(phone, phone + "-before");
    }

    void StartOver() {
        Restart();
        std::filesystem::remove_all(phone);
        std::filesystem::copy(phone + "-before", phone);
        for (const auto& [player, profile] : clouds) {
            Games().Folder().player = player;
            Put(kAccount, "");
            Put(kProfile, profile);
        }
    }
    /// The game is killed after so many writes. Answers how many were left.
    int Start(const std::string& player, int writes, void (RecoveryProfilePopup::*choice)()) {
        Restart();
        const auto disk = std::make_shared<MortalDisk>(phone, writes);
        Device().files = disk;
        Device().preferences = std::make_shared<platform::FilePreferences>(disk, "preferences.json");
        Boot();
        Await(Hub().LoadFiles());
        Games().Folder().player = player;
        Games().readsFail = isCloudSilent;
        StartCloud();
        Login();
        isAsked = popup->IsActive();
        if (isAsked) ((*popup).*choice)();
        Wait(1);
        return disk->WritesLeft();
    }
    void Return(const std::string& player, int64_t experience) {
        Start(player, kNever, &RecoveryProfilePopup::ChooseCloud);
        if (isAsked) Start(player, kNever, &RecoveryProfilePopup::ChooseCloud);
        EXPECT_FALSE(isAsked) << player << " is asked again";
        EXPECT_GE(Experience(), experience) << player;
        EXPECT_EQ(CurrentAccount().gameCenterId, player);
    }

    const std::string phone = Options().dataFolder + "/phone";
    std::map<std::string, std::string> clouds;
    bool isCloudSilent = false;
    bool isAsked = false;
};

TEST_F(KilledPhone, CostsNobodyHisSaveWhicheverWriteWasTheLast) {
    for (const auto choice : {&RecoveryProfilePopup::ChooseCloud, &RecoveryProfilePopup::ChooseDevice}) {
        for (const char* next : {"ann", "cleo"}) {
            int left = 0;
            for (int writes = 0; left == 0; ++writes) {
                SCOPED_TRACE(fmt::format("killed after {} writes, then {} plays", writes, next));
                StartOver();
                left = Start("ben", writes, choice);
                if (left > 0) left = Start("ben", left, choice);
                Return(next, 50);
                Return("ann", 500);
                EXPECT_EQ(Balance(CurrencyType::Gem), 500);
                Return("ben", 50);
                if (HasFailure()) return;
            }
        }
    }
}

/// He has played on with Ann's profile before, and does so after the kill.
TEST_F(KilledPhone, NeverTakesHerProfileForThatOfAPlayerWhoseCloudWasSilent) {
    for (const auto choice : {&RecoveryProfilePopup::ChooseCloud, &RecoveryProfilePopup::ChooseDevice}) {
        int left = 0;
        for (int writes = 0; left == 0; ++writes) {
            SCOPED_TRACE(fmt::format("killed after {} writes", writes));
            StartOver();
            const auto startInSilence = [this] {
                isCloudSilent = true;
                Start("ben", kNever, nullptr);
                isCloudSilent = false;
                EXPECT_GE(Balance(CurrencyType::Gem), 0);
            };
            startInSilence();
            left = Start("ben", writes, choice);
            startInSilence();
            Return("ann", 500);
            EXPECT_EQ(Balance(CurrencyType::Gem), 500);
            Return("ben", 50);
            if (choice == &RecoveryProfilePopup::ChooseCloud) EXPECT_EQ(Experience(), 50);
            if (HasFailure()) return;
        }
    }
}

TEST_F(AndroidCloud, AnAccountThatTheDiskRefusesNeverLetsAnOlderOneIntoTheCloud) {
    StartAs("ann");
    Games().Folder().player = "ben";
    Put(kAccount, AccountWith(500));
    RestartAndLoad();
    Games().Folder().player = "ben";
    StartCloud();
    Hub().SaveAccount(); // As the loading scene does.
    {
        const support::RefusedWrites refusal(*Device().files, DataHub::kAccountFileName);
        Login();
    }
    ExpectError("OnFetchProfile failed");
    Wait(70);
    EXPECT_EQ(CloudAccount::Parse(Held(kAccount))->iapGem, 500);
}

TEST_F(AndroidCloud, NoBalanceIsNegativeWhereTheDiskOrTheCloudRefusesTheNewcomersAccount) {
    StartAs("ann");
    CurrentAccount().iapGem = 1200;
    CurrentProfile().spentGem = CurrentProfile().earnedGem + 700;
    Games().Folder().player = "ben";
    Put(kAccount, AccountWith(500));
    UserProfile bens = Clone(CurrentProfile());
    bens.progressionData->playerLevel.totalExperience = 50;
    Put(kProfile, ToJson(bens).Dump());
    Hub().SaveProfile();
    Hub().SaveAccount();
    Step(2);

    RestartAndLoad();
    Games().Folder().player = "ben";
    StartCloud();
    const support::RefusedWrites refusal(*Device().files, DataHub::kAccountFileName);
    Games().readsFail = true;
    cloud->Login({});
    Step(kStepsToTheProfile);
    Games().readsFail = false;
    Wait(1);
    ExpectError("Cannot ");
    EXPECT_EQ(CurrentAccount().gameCenterId, "ben");
    EXPECT_EQ(Balance(CurrencyType::Gem), 0);
    EXPECT_FALSE(popup->IsActive()) << "his gems cannot be told yet";
}

TEST_F(AndroidCloud, ThePlayerIsShownTheGemsThatHisChoiceWillLeaveHim) {
    StartAs("ann");
    const std::string older = ProfileWith(40);
    CurrentAccount().iapGem = 1200;
    CurrentProfile().spentGem = CurrentProfile().earnedGem + 700;
    CurrentProfile().loan = {}; // As an earlier version left it.
    for (const auto& [player, bought, gems] : {std::tuple("ben", 300, "300"), {"ann", 1200, "500"}}) {
        Games().Folder().player = player;
        Put(kAccount, AccountWith(bought));
        Put(kProfile, older);
        SetExperience(Experience() + 1);
        StartAs(player);
        ASSERT_TRUE(popup->IsActive());
        EXPECT_THAT(ShownTexts(), testing::Contains(gems));
        popup->ChooseDevice();
        Wait(1);
        EXPECT_EQ(std::to_string(Balance(CurrencyType::Gem)), gems);
    }
}

TEST_F(AndroidCloud, PlayersWhoShareAProfilePayOnlyForWhatTheySpentThemselves) {
    StartAs("ann");
    CurrentAccount().iapGem = 1200;
    CurrentProfile().spentGem = CurrentProfile().earnedGem + 700;
    StartAs("ben");
    CurrentAccount().iapGem = 1000;
    CurrentProfile().spentGem += 300;
    for (const auto& [player, gems] : {std::pair("ann", 500), {"ben", 700}, {"cleo", 0}, {"ben", 700}, {"ann", 500}}) {
        StartAs(player);
        EXPECT_EQ(Balance(CurrencyType::Gem), gems) << player;
    }
    StartAs("ben");
    CurrentProfile().earnedGem += 200; // Free gems are there for both.
    for (const auto& [player, gems] : {std::pair("ann", 700), {"ben", 900}}) {
        StartAs(player);
        if (popup->IsActive()) popup->ChooseDevice();
        EXPECT_EQ(Balance(CurrencyType::Gem), gems) << player;
    }
}

TEST_F(AndroidCloud, ALoanGoesWithTheProfile) {
    StartAs("ann");
    CurrentAccount().iapGem = 1200;
    CurrentProfile().spentGem = CurrentProfile().earnedGem + 700;
    StartAs("ben");
    Device().preferences->DeleteAll(); // As on another phone that took this profile from Ben's cloud.
    StartAs("ann");
    EXPECT_EQ(Balance(CurrencyType::Gem), 500);

    StartAs("ben");
    CurrentProfile().loan = {};
    Device().preferences->SetInt("CloudProfileLentGem", 700); // As an earlier version noted it.
    StartAs("ann");
    EXPECT_EQ(Balance(CurrencyType::Gem), 500);
}

TEST_F(AndroidCloud, ADebtIsCoveredAlsoIfTheGameWasKilledRightAfterTheAccountsChange) {
    StartAs("ann");
    CurrentProfile().spentGem = CurrentProfile().earnedGem + 700;
    CurrentAccount().gameCenterId = "ben";
    StartAs("ben");
    EXPECT_EQ(Balance(CurrencyType::Gem), 0);
}

TEST_F(AndroidCloud, ADebtOfAnEarlierVersionIsCoveredOnceAndOnlyWhenThePurchasesAreKnown) {
    CurrentAccount().gameCenterId = "ben";
    CurrentProfile().spentGem = CurrentProfile().earnedGem + 700;
    Games().Folder().player = "ben";
    Put(kAccount, AccountWith(300));
    StartAs("ben", [this] { FailReads(); });
    EXPECT_EQ(Balance(CurrencyType::Gem), -700);
    StartAs("ben");
    EXPECT_EQ(Balance(CurrencyType::Gem), 0);
    CurrentProfile().spentGem += 10; // Of a purchase that has not reached this device.
    StartAs("ben");
    EXPECT_EQ(Balance(CurrencyType::Gem), -10);
}

TEST_F(AndroidCloud, APlayerWhoSignsInLateBuysForHimselfAndHisCloudIsLeftAloneUntilItIsRead) {
    StartAs("ann");
    constexpr int kLongerThanTheBootWaits = 60 * 16;
    StartAs("ben", [this] { Games().delayFrames = kLongerThanTheBootWaits; });
    Wait(20);
    EXPECT_EQ(CurrentAccount().gameCenterId, "ben");

    StartAs("ann");
    Games().Folder().player = "cleo";
    Put(kAccount, AccountWith(70));
    Put(kProfile, ProfileWith(400));
    Games().delayFrames = 30;
    cloud->Login([] {});
    for (int i = 0; i < 30; ++i) {
        Hub().SaveProfile(true);
        Hub().SaveAccount(true);
        Wait(0.1);
    }
    EXPECT_TRUE(popup->IsActive());
    EXPECT_EQ(Held(kAccount), AccountWith(70));
    EXPECT_EQ(Held(kProfile), ProfileWith(400));
}

TEST_F(AndroidCloud, WhoGetsANetworkLateIsAskedInTheMenuWhichSaveToKeep) {
    const std::string better = ProfileWith(101);
    Put(kProfile, better);
    Games().failing = true;
    Login();
    Save(kProfile, "worse");
    Games().failing = false;
    const auto isAskedIn = [this](const std::string& scene) {
        Enter(scene);
        Wait(2 * PlayServicesManager::CooldownSave);
        return popup->IsActive();
    };
    EXPECT_FALSE(isAskedIn("MainMenu")) << "though he is offline";
    TrustedClock::SetOnlineState(true);
    EXPECT_FALSE(isAskedIn("Game"));
    EXPECT_TRUE(isAskedIn("MainMenu"));
    EXPECT_EQ(Held(kProfile), better);
    EXPECT_EQ(continued, 1);
}

TEST_F(AndroidCloud, WhileThePlayerChoosesWhatCouldNotBeReadWaits) {
    Enter("MainMenu");
    TrustedClock::SetOnlineState(true);
    Put(kProfile, ProfileWith(101));
    FailReads();
    cloud->Login({});
    Step(kStepsToTheProfile);
    Games().readsFail = false;
    Wait(1);
    ASSERT_TRUE(popup->IsActive()) << "only his account could not be read";
    Save(kProfile, "worse");
    Put(kProfile, "");
    Wait(2 * PlayServicesManager::CooldownSave);
    EXPECT_EQ(Held(kProfile), "");
}

TEST_F(AndroidCloud, WhatWasPlayedWhileTheCloudCouldNotBeReadGoesOutOnceItCan) {
    FailReads();
    Login();
    Save(kAccount, "account");
    Save(kProfile, "profile");
    Enter("MainMenu");
    TrustedClock::SetOnlineState(true);
    Wait(PlayServicesManager::CooldownSave);
    EXPECT_EQ(Held(kProfile), "");
    Games().readsFail = false;
    Wait(2 * PlayServicesManager::CooldownSave);
    EXPECT_EQ(Held(kProfile), "profile");
    EXPECT_TRUE(CloudAccount::Parse(Held(kAccount)));
}

/// Game services that let nobody in, and count who tries.
struct ClosedGames : platform::PlayServices {
    using Answer = std::function<void(platform::SignInStatus)>;

    void Activate(bool) override {}
    void SignInSilently(Answer onAnswer) override {
        ++tries;
        onAnswer(platform::SignInStatus::InternalError);
    }
    void SignInInteractively(Answer onAnswer) override {
        ++questions;
        onAnswer(answer);
    }
    std::string PlayerId() const override { return ""; }
    std::string IdToken() const override { return ""; }
    platform::SavedGames* SavedGamesClient() override { return nullptr; }

    platform::SignInStatus answer{};
    int tries = 0;
    int questions = 0;
};

TEST_F(AndroidCloud, ALateSignInAsksNobodyAndWhoHasRefusedIsLeftAlone) {
    Enter("MainMenu");
    TrustedClock::SetOnlineState(true);
    for (const auto& [answer, tries] :
         {std::pair(platform::SignInStatus::Canceled, 1), {platform::SignInStatus::InternalError, 3}}) {
        const auto games = std::make_shared<ClosedGames>();
        games->answer = answer;
        Device().playServices = games;
        StartCloud();
        Login();
        Wait(2 * PlayServicesManager::CooldownSave);
        EXPECT_EQ(games->tries, tries);
        EXPECT_EQ(games->questions, 1);
    }
}

TEST_F(AndroidCloud, ASecondLoginWaitsForTheSignInThatIsRunning) {
    BetterDebug::SetCanLog(true);
    Games().delayFrames = 10;
    for (int login = 0; login < 2; ++login)
        cloud->Login([this, login] { continued += login + 1; });
    Wait(3);
    EXPECT_EQ(continued, 2) << "the second one's continuation counts";
    const auto isStart = [](const std::string& line) { return Contains(line, "Start LOGIN"); };
    EXPECT_EQ(std::ranges::count_if(infos, isStart), 1);
}

TEST_F(AndroidCloud, TheBackendGetsTheIdTokenAndWithoutOneNothing) {
    support::LoopbackServer server(Device());
    Device().settings->Set("backend.url", server.Url("/api/"));
    Prefab("online/Backend").Instantiate();
    Login();
    EXPECT_TRUE(server.Requests().empty());

    Games().idToken = "issued";
    server.Queue({200, R"({"code": 200, "_data": {"accessToken": "a"}})"});
    Login();
    ASSERT_TRUE(WaitUntil([&] { return !server.Requests().empty(); }));
    EXPECT_THAT(server.RequestLines(), ElementsAre("POST /api/identity/google"));
    EXPECT_EQ(server.Requests()[0].body, R"({"idToken":"issued","meta":null})");
}

struct IosCloud : CloudTest {
    IosCloud() : CloudTest(Store::Ios) {}

    /// A text that does not compress.
    static std::string Noise(size_t bytes) {
        std::string text = "seed";
        while (text.size() < bytes)
            text += Base64::Encode(Digest::Sha256(text));
        return text;
    }
};

TEST_F(IosCloud, ASaveThatIsDroppedTooLargeOrRefusedSaysSo) {
    Login();
    Save(kAccount, "kept");
    Wait(1);
    Save(kAccount, "dropped", false, SceneType::Preload);
    Save(kAccount, Noise(42100));
    ExpectError("Account too large! 62 chunks needed but max is 60.");
    EXPECT_EQ(Held(kAccount), "kept");
    Values().failing = true;
    Save(kAccount, "refused");
    Wait(1);
    EXPECT_THAT(reports, ElementsAre(true, false, false, false));
}

TEST_F(IosCloud, ChunksAreReplacedWholeAndAPartialOrDamagedCopyIsNotRead) {
    for (const ESaveJsonKey document : {kAccount, kProfile}) {
        Put(document, Noise(40000));
        EXPECT_EQ(Held(document), Noise(40000)) << "as after many years";
    }
    Put(kProfile, Noise(2000));
    EXPECT_EQ(Held(kProfile), Noise(2000));
    EXPECT_EQ(Values().GetString("Profile_0", "").size(), 700u);
    Values().SetString("Profile_2", "");
    EXPECT_FALSE(CloudVariables::Read(Values(), kProfile));
    Values().SetString("Profile_2", "AAAA");
    EXPECT_FALSE(CloudVariables::Read(Values(), kProfile));
    ExpectError("Profile checksum mismatch");

    Put(kProfile, "short");
    EXPECT_EQ(Values().GetString("Profile_1", "absent"), "");
    EXPECT_EQ(Values().GetInt("Profile_Ver", 0), 3);
}

} // namespace
} // namespace online
