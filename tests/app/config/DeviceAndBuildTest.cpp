#include "app/graphics/GraphicSettings.h"
#include "app/region/TimezoneManager.h"
#include "app/services/URLHolder.h"
#include "app/services/UpdateService.h"
#include "engine/render/Renderer.h"
#include "foundation/config/BuildNumber.h"
#include "platform/DeviceInfo.h"
#include "platform/Preferences.h"
#include "platform/headless/HeadlessWindow.h"
#include "support/EngineTest.h"

namespace app {
namespace {

using DeviceAndBuild = support::EngineTest;

TEST(BuildNumber, IsFoundInEveryFormOfVersionText) {
    const std::pair<const char*, std::optional<int64_t>> cases[] = {
        {"1.4.27", 27},   {"2+77", 77}, {"release (45) ", 45}, {"1.0.0+15", 0},
        {"1.2 (345)", 2}, {"7.x", 7},   {"beta", {}},          {"", {}}};
    for (const auto& [version, number] : cases)
        EXPECT_EQ(BuildNumber::TryParseFromVersion(version), number) << version;
}

TEST(BuildConfig, MigratesItsLegacyTypeOnceAndAlwaysHasLinks) {
    BuildConfig config;
    config.legacyBuildType = LegacyBuildType::ReleaseAPK;
    config.activeRateUsUrl = "  ";
    EXPECT_EQ(config.GetStoreConfigOrFallback().name, "DirectApk (Generated)");
    config.legacyBuildType = LegacyBuildType::ReleaseApple;
    EXPECT_EQ(config.GetStoreConfigOrFallback().storeType, StoreType::DirectApk);
    EXPECT_EQ(config.ActiveRateUsUrl(), DefaultRateUsUrl);
}

TEST(BuildConfig, ItsStoresLinksAreTheActiveOnes) {
    const auto config = FromJsonText<BuildConfig>(R"({"storeType": "AppleAppStore", "hasMigratedLegacyBuildType": true,
        "storeConfigs": [{"storeType": "GooglePlay", "rateUsUrl": "https://a.test"},
                         {"storeType": "AppleAppStore", "rateUsUrl": "https://b.test", "supportEmail": "c@d.test"}]})");
    EXPECT_EQ(config.ActiveRateUsUrl(), "https://b.test");
    EXPECT_EQ(config.ActiveSupportEmail(), "c@d.test");
}

TEST(UpdateService, PicksItsPlatformsEntryIgnoringCase) {
    const auto remote = FromJsonText<UpdateData>(
        R"({"_items": [null, {"_key": "GooglePlay", "_forceVersion": 1}, {"_key": "iranstore", "_forceVersion": 40}]})");
    UpdateService updates;
    updates.SetupData(remote, updates.StoreTypeToPlatformKey(StoreType::Myket));
    EXPECT_EQ(updates.ForceUpdateVersion(), 40);
    updates.SetupData(remote, " ");
    EXPECT_FALSE(updates.IsDataValid());
}

TEST(Graphics, TheScorePicksThePresetAndThePresetTheResolution) {
    GraphicsHardwareSnapshot phone{3800, 2000, 8, 2000, 50, 8192, true, "Phone"};
    EXPECT_EQ(AutoGraphicPreset::Assess(phone).Score, 3);
    EXPECT_EQ(AutoGraphicPreset::Assess(phone).Preset, GraphicsPreset::Performance);
    phone.SystemMemoryMb = 5700;
    EXPECT_EQ(AutoGraphicPreset::Assess(phone).Preset, GraphicsPreset::Quality);
    phone.GraphicsDeviceName = "LLVMpipe";
    EXPECT_EQ(AutoGraphicPreset::Assess(phone).Score, -5);

    using platform::PixelSize;
    EXPECT_EQ(GraphicSettings::CalculateTargetResolution({1080, 2400}, 720), (PixelSize{720, 1600}));
    EXPECT_EQ(GraphicSettings::CalculateTargetResolution({2560, 1600}, 720), (PixelSize{1152, 720}));
    EXPECT_EQ(GraphicSettings::CalculateTargetResolution({720, 1280}, 1080), (PixelSize{720, 1280}));
}

TEST_F(DeviceAndBuild, TheOldGraphicsSwitchIsMigrated) {
    for (const auto& [old, mode] :
         {std::pair(0, GraphicsPresetMode::Performance), std::pair(1, GraphicsPresetMode::Auto)}) {
        Device().preferences->DeleteAll();
        Device().preferences->SetInt("IsQualityOn", old);
        EXPECT_EQ(GraphicsPresetPreferences::LoadOrMigrate(), mode);
        EXPECT_EQ(Device().preferences->GetInt("GraphicsPresetSchemaVersion"), 1);
    }
}

TEST_F(DeviceAndBuild, AWindowThatGrowsKeepsToThePreset) {
    GraphicSettings::SetUserPreset(GraphicsPreset::Performance);
    EXPECT_EQ(Renderer::RenderResolution(), Vec2i(540, 960));
    platform::HeadlessWindow::Of(Device()).Resize({1440, 2560});
    Step();
    EXPECT_EQ(Renderer::RenderResolution(), Vec2i(720, 1280));
}

TEST_F(DeviceAndBuild, VerticalSyncStaysOnUntilItIsDisabled) {
    GraphicSettings::InitializeAndApply();
    EXPECT_TRUE(platform::HeadlessWindow::Of(Device()).IsVerticalSyncOn());
    GraphicSettings::DisableVSync();
    EXPECT_FALSE(platform::HeadlessWindow::Of(Device()).IsVerticalSyncOn());
}

TEST_F(DeviceAndBuild, TheRegionComesFromTheTimeZone) {
    const std::tuple<const char*, int, const char*> cases[] = {{"Asia/Tehran", 0, "tehran"},
                                                               {"Europe/Berlin", 0, "berlin"},
                                                               {"UTC", 0, "utc"},
                                                               {"", 12600, "tehran"},
                                                               {"", 3600, "london"}};
    for (const auto& [zone, offset, city] : cases) {
        Device().device->timeZone = zone;
        Device().device->utcOffsetSeconds = offset;
        EXPECT_EQ(TimezoneManager::GetCity(), city);
        EXPECT_EQ(TimezoneManager::InsideCountry(), std::string(city) == "tehran");
    }
}

TEST_F(DeviceAndBuild, TheSupportChatLinkCarriesEncodedFields) {
    BuildConfig::Current().storeConfigs.at(0).supportGoftinoUrl = "https://chat.test/?room=1";
    BuildConfig::Current().version = "2.0";
    Device().device->model = "A&B 9";
    EXPECT_EQ(URLHolder::BuildGoftinoUrl(),
              "https://chat.test/?room=1&userName=&userId=&appVersion=2.0--GooglePlay&device=A%26B+9");
}

} // namespace
} // namespace app
