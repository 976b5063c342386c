#include "data/AppData.h"
#include "data/design/remote/GameSpeedConfig.h"
#include "data/liveops/LiveOpsCampaignService.h"
#include "engine/ui/RectTransform.h"
#include "monetization/ads/AdProvider.h"
#include "platform/DeviceInfo.h"
#include "platform/Files.h"
#include "sandbox/online/FileNotifications.h"
#include "sandbox/online/FileRemoteValues.h"
#include "sandbox/online/FolderCloud.h"
#include "support/GameTest.h"
#include "support/RefusedWrites.h"

namespace online {
namespace {

using foundation::SceneType;

constexpr auto kKeepCloud = "RecoveryProfilePopup/cloud/keep";
constexpr auto kKeepDevice = "RecoveryProfilePopup/device/keep";
constexpr auto kGiveUpTheBetter = "RecoveryProfilePopup/sure/confirm";

class Recovery : public support::GameTest {
protected:
    /// A veteran's saves reach the cloud; then the device is wiped, and a beginner on it is asked.
    Recovery() {
        BootTo(SceneType::MainMenu, {.lastUnlockedChapter = 5});
        CurrentProgression().playerLevel.totalExperience = 50;
        Hub().AddCurrency(300, CurrencyType::Gem, /*isIAP=*/true, SinkSourceReason::CheatConsole);
        Hub().AddCurrency(20, CurrencyType::Gem, /*isIAP=*/false, SinkSourceReason::CheatConsole);
        Hub().SaveProfile(true);
        Wait(1);
        const std::string profile = Cloud().Read("UserProfile").value();
        const std::string account = Cloud().Read("UserAccount").value();

        Reinstall();
        Cloud().Write("UserProfile", profile);
        Cloud().Write("UserAccount", account);
        support::InstallPlayer(*this, {.edit = [] { CurrentProfile().earnedGem = 1; }});
        MyScene::LoadInit();
        EXPECT_TRUE(WaitUntil([] { return AppData::Instance()->RecoveryProfilePopup()->IsActive(); }));
        // These touches were meant for what lay there before.
        for (int i = 0; i < 3; ++i) {
            finger.Tap(RectTransform::Of(support::Finger::Find(kKeepCloud))->ScreenRect().Center());
            Wait(0.4);
        }
        EXPECT_TRUE(WaitUntil([] { return support::Finger::CanPress(kKeepCloud); }));
    }

    sandbox::CloudFolder& Cloud() { return sandbox::As<sandbox::FolderCloud>(Device().playServices).Folder(); }
    int ChapterInCloud() {
        return FromJsonText<UserProfile>(Cloud().Read("UserProfile").value()).progressionData->lastUnlockedChapter;
    }
};

TEST_F(Recovery, KeepingTheCloudBringsTheProgressBack) {
    Wait(70);
    EXPECT_EQ(MyScene::GetCurrentScene(), SceneType::Preload);
    finger.Tap(kKeepCloud);
    WaitForScene(SceneType::MainMenu);
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 5);
    EXPECT_EQ(CurrentAccount().iapGem, 300);
    EXPECT_TRUE(monetization::AdProvider::OnAdPaid.HasListeners()) << "ad revenue is still reported after the restart";

    Wait(70);
    EXPECT_EQ(ChapterInCloud(), 5);
    Relaunch();
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 5);
}

TEST_F(Recovery, KeepingTheWorseSaveTakesASecondAnswer) {
    const Vec2 keep = support::Finger::PointOn(support::Finger::Find(kKeepDevice));
    finger.Tap(keep);
    finger.Tap(keep);
    finger.TapWhenReady("RecoveryProfilePopup/sure/cancel");
    Wait(1);
    EXPECT_EQ(MyScene::GetCurrentScene(), SceneType::Preload);
    EXPECT_EQ(ChapterInCloud(), 5);

    finger.Tap(kKeepDevice);
    finger.TapWhenReady(kGiveUpTheBetter);
    WaitForScene(SceneType::MainMenu);
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 0);
    EXPECT_EQ(CurrentAccount().iapGem, 300) << "purchases come back either way";
    EXPECT_EQ(ChapterInCloud(), 0);
}

TEST_F(Recovery, AFailedSaveLetsThePlayerChooseAgain) {
    auto refusal = std::make_optional<support::RefusedWrites>(*Device().files, "UserProfile.json.new");
    for (const char* choice : {kKeepCloud, kKeepDevice}) {
        finger.Tap(choice);
        if (choice == kKeepDevice) finger.TapWhenReady(kGiveUpTheBetter);
        Wait(1);
        ExpectError("Cannot ");
        EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 0);
        EXPECT_TRUE(support::Finger::CanPress(choice));
        EXPECT_TRUE(support::Finger::Find("toastBanner")) << "the player is told";
    }

    refusal.reset();
    finger.Tap(kKeepCloud);
    WaitForScene(SceneType::MainMenu);
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 5);
    EXPECT_THAT(Device().files->Read("UserProfile.json.replaced").value(),
                testing::HasSubstr(R"("lastUnlockedChapter":0)"));
}

using OnlineGame = support::GameTest;

TEST_F(OnlineGame, RemoteValuesReachTheGameAndAMalformedOneChangesNothing) {
    Device().files->Replace(sandbox::FileRemoteValues::kFileName, R"({
        "sleep_timeout": {"sleepMode": 45},
        "game_speed": {"normal": 9, "doubleSpeed": "fast"},
        "liveops_campaigns": [{"featureKeys": ["lucky_spin"]}]})");
    BootTo(SceneType::MainMenu);
    ExpectError("Failed to parse 'game_speed'");
    EXPECT_LT(AppData::Instance()->gameSpeedConfigSo->normal, 9);
    EXPECT_EQ(AppData::Instance()->GetSleepTimeoutMode(), 45);
    EXPECT_TRUE(LiveOpsCampaignService::IsFeatureActive(LiveOpsFeatureKeys::LuckySpin));
}

TEST_F(OnlineGame, OnIosTheProfileFitsTheKeyValueStore) {
    Device().device->system = platform::OperatingSystem::Ios;
    BootTo(SceneType::MainMenu);
    Hub().SaveProfile();
    Wait(1);
    auto& cloud = sandbox::As<sandbox::FolderCloud>(Device().playServices).Folder();
    EXPECT_GT(Json::Parse(cloud.Read("values.json").value())["Profile_ChunkCount"].AsInteger(), 0);
}

TEST_F(OnlineGame, LeavingTheMenuSchedulesReminders) {
    BootTo(SceneType::MainMenu);
    const auto& pending = sandbox::As<sandbox::FileNotifications>(Device().notifications).All();
    const size_t before = pending.size();
    Application::SetFocused(false);
    EXPECT_EQ(pending.size(), before + 7);
    Application::SetFocused(true);
    EXPECT_EQ(pending.size(), before);
}

} // namespace
} // namespace online
