#include "analytics/AnalyticManager.h"
#include "app/time/TimeManager.h"
#include "boot/AndroidStorageGuard.h"
#include "boot/Preload.h"
#include "data/AppData.h"
#include "data/DataHub.h"
#include "data/design/rewards/StartingRewards.h"
#include "engine/FramePacer.h"
#include "engine/assets/Content.h"
#include "engine/core/Strings.h"
#include "engine/ui/Text.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/resources/ResourceData.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/StringTables.h"
#include "foundation/ui/animation/AnimatedLoadingTxt.h"
#include "platform/DateSource.h"
#include "platform/DeviceInfo.h"
#include "platform/Files.h"
#include "platform/Notifications.h"
#include "platform/PlayServices.h"
#include "platform/Preferences.h"
#include "platform/common/FolderFiles.h"
#include "sandbox/StandIn.h"
#include "sandbox/analytics/JournalAnalytics.h"
#include "support/FullDisk.h"
#include "support/GameTest.h"

namespace boot {
namespace {

using Boot = support::GameTest;
using support::Finger;

TEST_F(Boot, ANewPlayerGoesStraightToTheTutorialAndKeepsTheDevicesLanguage) {
    Device().device->language = "fr-CA";
    BootTo(SceneType::Tutorial);
    EXPECT_EQ(StringTables::SelectedLocale(), "fr");
    EXPECT_EQ(Device().preferences->GetInt("IsFarsi"), 1);
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, -1);

    Relaunch();
    EXPECT_EQ(MyScene::GetCurrentScene(), SceneType::Tutorial);
    EXPECT_EQ(StringTables::SelectedLocale(), "fr");
}

TEST_F(Boot, TheSplashSpeaksOnlyThePlayersLanguage) {
    support::InstallPlayer(*this, {.edit = [] { CurrentProfile().localizationId = "fa"; }});
    Device().preferences->SetInt("IsFarsi", 1);
    Restart();
    Device().device->language = "de-DE";
    std::set<std::string> words;
    MyScene::LoadInit();
    WaitUntil([&] {
        for (const Ref<AnimatedLoadingTxt>& loading : Scenes::FindAll<AnimatedLoadingTxt>())
            words.insert(loading->GetComponent<Text>()->GetText());
        return MyScene::GetCurrentScene() == SceneType::MainMenu;
    });
    const std::string persian = StringTables::GetTable(StringTables::DynamicTextTableName, "fa")->at("Loading");
    EXPECT_THAT(words, testing::AllOf(testing::Not(testing::IsEmpty()), testing::Each(testing::StartsWith(persian))));
}

TEST_F(Boot, AWindowInTheBackgroundIsDrawnUntilTheGameHasLoaded) {
    const auto isDrawn = [] {
        FramePacer pacer;
        pacer.BeginFrame(10, false, false);
        return pacer.IsDrawn();
    };
    MyScene::LoadInit();
    Step(2);
    EXPECT_TRUE(isDrawn());
    WaitForScene(SceneType::Tutorial);
    EXPECT_TRUE(WaitUntil([&] { return !isDrawn(); }));
}

TEST_F(Boot, TheMenuWaitsForTheConsentWhichIsAskedOnce) {
    support::InstallPlayer(*this);
    Device().preferences->DeleteAll();
    MyScene::LoadInit();
    Wait(120);
    EXPECT_EQ(MyScene::GetCurrentScene(), SceneType::Preload);

    finger.Tap("consent/accept");
    WaitForScene(SceneType::MainMenu);
    EXPECT_TRUE(WaitUntil([] { return TimeManager::IsOnline().Value(); }, 1));
    EXPECT_TRUE(AppData::Instance()->HasInitialized);

    Restart();
    MyScene::LoadInit();
    WaitForScene(SceneType::MainMenu);
}

TEST_F(Boot, WithNoWayToAskTheStartUpGoesOnAndReportsNoConsent) {
    const auto hasReportedConsent = [this] {
        return Contains(Device().files->Read("sandbox/analytics.jsonl").value_or(""), "analyticsStorage");
    };
    support::InstallPlayer(*this);
    Device().preferences->DeleteAll();
    Content::Provide("scenes/Preload.xml",
                     R"(<Scene><Use template="app/Navigation" splash="true"/><Object><Preload/></Object></Scene>)");
    MyScene::LoadInit();
    WaitForScene(SceneType::MainMenu);
    EXPECT_FALSE(hasReportedConsent());

    analytics::AnalyticManager::ConfirmPrivacy();
    Wait(1);
    EXPECT_TRUE(hasReportedConsent());
}

TEST_F(Boot, ASecondBootInOneRunKeepsTheServicesAndTheCardDefinitions) {
    BootTo(SceneType::MainMenu);
    const auto provider = AppServiceLocator::SingletonProvider();
    const size_t turrets = AppData::Instance()->turrets.size();

    boot::Preload::PrepareForReload();
    support::Launch(*this);
    EXPECT_EQ(AppServiceLocator::SingletonProvider(), provider);
    EXPECT_EQ(AppData::Instance()->turrets.size(), turrets);
}

TEST_F(Boot, TheLoadingSceneBootsByItselfWhenItIsOpenedFirst) {
    support::InstallPlayer(*this, {.lastUnlockedChapter = 2});
    Restart();
    MyScene::LoadPreload();
    WaitForScene(SceneType::MainMenu);
    EXPECT_EQ(CurrentInventory().currentChapter, 2);
}

TEST_F(Boot, AProfileOfAnOlderVersionIsMigratedAndStamped) {
    BootTo(SceneType::MainMenu, {.lastUnlockedChapter = 3, .edit = [] { CurrentProfile().gameVersion = "0.9.0"; }});
    EXPECT_TRUE(CurrentProfile().playerXpMigrationCheckDone);
    EXPECT_EQ(CurrentProfile().gameVersion, AppVersion());
    EXPECT_EQ(CurrentAccount().lastGameVersion, AppVersion());
}

TEST_F(Boot, ADamagedSaveWaitsForThePlayerAndIsKept) {
    const std::string damaged = std::string(40, '0') + "\n{\"username\":\"Ada\"}";
    Device().files->Replace(DataHub::kProfileFileName, damaged);
    Device().preferences->SetInt("IsFarsi", 1);
    for (int start = 0; start < 2; ++start) { // The first is closed at the message.
        Restart();
        Device().device->language = "de-DE";
        MyScene::LoadInit();
        Wait(200);
        ASSERT_EQ(MyScene::GetCurrentScene(), SceneType::Init);
        EXPECT_EQ(finger.Find("plainMessage")->GetComponent<Text>()->GetText(),
                  StringTables::GetTable(StringTables::DynamicTextTableName, "de")->at("_DATA_CORRUPTED_MESSAGE"));
    }

    finger.Tap("plainOk");
    WaitForScene(SceneType::Tutorial);
    EXPECT_EQ(StringTables::SelectedLocale(), "de");
    const auto holdsDamaged = [&](const std::string& name) { return Device().files->Read(name) == damaged; };
    EXPECT_TRUE(std::ranges::any_of(Device().files->List(""), holdsDamaged));
    errors.clear();
}

TEST_F(Boot, AProfileThatCannotBeReadIsNeverSavedOver) {
    // A folder in the file's place makes every read fail.
    Device().files->Replace(std::string(DataHub::kProfileFileName) + "/progress", "precious");
    MyScene::LoadInit();
    finger.TapWhenReady("dialog/cancel");
    Wait(1);
    ASSERT_EQ(MyScene::GetCurrentScene(), SceneType::Init);
    finger.Tap("dialog/confirm");
    WaitForScene(SceneType::Tutorial);
    Await(Hub().SaveProfileAndWait());

    using Walk = std::filesystem::recursive_directory_iterator;
    const auto isKept = [](const auto& entry) { return entry.path().filename() == "progress"; };
    EXPECT_TRUE(std::any_of(Walk(Device().files->DataFolder()), Walk(), isKept));
    errors.clear();
}

TEST_F(Boot, AFailedReadOfTheAccountCostsNeitherTheProfileNorThePurchases) {
    support::InstallPlayer(*this, {.lastUnlockedChapter = 6, .edit = [] { CurrentAccount().iapGem = 500; }});
    const std::string account = Device().files->PathOf(DataHub::kAccountFileName);
    std::filesystem::rename(account, account + ".away");
    std::filesystem::create_directory(account);
    Restart();
    MyScene::LoadInit();
    Wait(2);
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 6);

    std::filesystem::remove(account);
    std::filesystem::rename(account + ".away", account);
    finger.Tap("dialog/cancel");
    WaitForScene(SceneType::MainMenu);
    EXPECT_EQ(CurrentAccount().iapGem, 500);
    errors.clear();
}

TEST_F(Boot, AFirstStartThatIsCutShortPaysTheStartingGemsOnce) {
    const auto isPaid = [] { return FindHub() && CurrentProfile().earnedGem > 0; };
    for (int frames = 0; frames < 4; ++frames) {
        MyScene::LoadInit();
        ASSERT_TRUE(WaitUntil(isPaid));
        Step(frames);
        Restart();
    }
    BootTo(SceneType::Tutorial);
    EXPECT_EQ(CurrentProfile().earnedGem, AppData::Instance()->initialRewardSo->gem);
    EXPECT_THAT(CurrentPlayerData().playerReachedEventProgression->eventProgressions, testing::Not(testing::IsEmpty()));
}

TEST_F(Boot, EndsInTheMenuWithoutTheResourceData) {
    support::InstallPlayer(*this);
    Content::Provide(std::string(ResourceData::RESOURCES_PATH) + ".json", "{}");
    MyScene::LoadInit();
    WaitForScene(SceneType::MainMenu);
    ExpectError("ScreenShotCamera");
}

TEST_F(Boot, EndsInTheMenuWithAFullDiskAndAFailingReporter) {
    support::InstallPlayer(*this);
    Restart();
    sandbox::Find<sandbox::JournalAppAnalytics>(Device()).failing = true;
    {
        const support::FullDisk full;
        EXPECT_NO_THROW(support::Launch(*this));
    }
    errors.clear();
}

TEST_F(Boot, WithTooLittleStorageThePlayerIsToldOnceAndTheGameStarts) {
    struct FullDisk : platform::FolderFiles {
        using FolderFiles::FolderFiles;
        int64_t FreeBytes() const override { return boot::AndroidStorageGuard::MinimumFreeBytes - 1; }
    };
    Device().files = std::make_shared<FullDisk>(Device().files->PathOf("full"), FullDisk::Durability::Cached);
    support::InstallPlayer(*this);
    Device().device->language = "fa-IR";
    MyScene::LoadInit();
    ASSERT_TRUE(WaitUntil([] { return Finger::CanPress("ErrorViewPopup/ok"); }));
    EXPECT_EQ(finger.Find("ErrorViewPopup/message")->GetComponent<Text>()->GetText(),
              StringTables::GetTable(StringTables::DynamicTextTableName, "fa")->at("_MSG_OUT_OF_STORAGE"));
    finger.Tap("ErrorViewPopup/ok");
    WaitForScene(SceneType::MainMenu);
    ExpectError("[StorageGuard] Only 104857599 bytes are available.");
}

TEST_F(Boot, PlayingOfflineIsAskedOnce) {
    sandbox::As<sandbox::StandIn>(Device().date).failing = true;
    support::InstallPlayer(*this);
    // A silent sign-in keeps the loading scene up for long enough to answer there.
    sandbox::As<sandbox::StandIn>(Device().playServices).stalled = true;
    MyScene::LoadInit();
    finger.TapWhenReady("choice/cancel");
    EXPECT_FALSE(WaitUntil([] { return Finger::CanPress("choice/cancel"); }, 20));
    WaitForScene(SceneType::MainMenu);
    EXPECT_TRUE(TimeManager::Initialized());
    EXPECT_FALSE(TimeManager::IsOnline().Value());
}

TEST_F(Boot, AQuestionThatTheLoadingCutShortIsAskedAgainInTheMenu) {
    sandbox::StandIn& dates = sandbox::As<sandbox::StandIn>(Device().date);
    dates.failing = true;
    support::InstallPlayer(*this);
    MyScene::LoadInit();
    ASSERT_TRUE(WaitUntil([] { return Finger::CanPress("choice/confirm"); }));
    ASSERT_EQ(MyScene::GetCurrentScene(), SceneType::Preload);
    dates.stalled = true;
    WaitForScene(SceneType::MainMenu);
    Wait(1);
    EXPECT_FALSE(TimeManager::Instance()->IsOfflineByChoice());
    ASSERT_TRUE(Finger::CanPress("choice/confirm")) << "it may come up in a battle";
    dates.stalled = dates.failing = false;
    finger.Tap("choice/confirm");
    Wait(1);
    EXPECT_TRUE(TimeManager::IsOnline().Value());
}

TEST_F(Boot, EndsInTheMenuWhicheverServiceHangsOrFails) {
    const size_t services = Device().pollables.size();
    for (size_t i = 0; i < services; ++i) {
        for (bool sandbox::StandIn::* fault : {&sandbox::StandIn::stalled, &sandbox::StandIn::failing}) {
            Reinstall();
            const auto standIn = std::dynamic_pointer_cast<sandbox::StandIn>(Device().pollables[i]);
            // The notification prompt is the player's to answer, and holds the start-up until they do.
            if (!standIn || dynamic_cast<platform::Notifications*>(standIn.get())) continue;
            (*standIn).*fault = true;
            EXPECT_NO_THROW(BootTo(SceneType::MainMenu)) << "service " << i;
        }
    }
    errors.clear(); // Services report their own failures.
}

} // namespace
} // namespace boot
