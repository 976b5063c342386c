/*
 * Exercises the headless platform's files, preferences, protected storage and settings against a
 * real temporary folder, and checks which links may be opened. Several tests write through one
 * platform, let it go out of scope and open another over the same folder, so that the values read
 * back have been through the disk. Only one platform may hold the folder at a time, which is why
 * those writes sit in blocks of their own.
 */
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "platform/Settings.h"
#include "platform/StartupError.h"
#include "platform/SystemUi.h"
#include "platform/headless/HeadlessPlatform.h"
#include "support/RefusedWrites.h"
#include "support/TempFolder.h"

#include <fstream>
#include <gmock/gmock.h>

namespace platform {
namespace {

using namespace testing;

class DeviceStorage : public Test {
protected:
    Platform Open(const std::string& defaults = {}) const {
        return MakeHeadlessPlatform({.dataFolder = folder.Path() / "data", .defaultSettingsPath = defaults});
    }

    support::TempFolder folder;
};

TEST_F(DeviceStorage, FilesAreReplacedWholeAndKeptAsideUnderFreshNames) {
    const auto files = Open().files;
    EXPECT_EQ(files->Read("saves/a"), std::nullopt);
    files->Replace("saves/a", "a long first text");
    // The shorter text must leave nothing of the longer one behind. With the two appended bytes
    // the file then holds exactly five: "two", a zero byte and "!".
    files->Replace("saves/a", "two");
    files->Append("saves/a", std::string("\0!", 2));
    EXPECT_EQ(files->Read("saves/a"), std::string("two\0!", 5));

    EXPECT_EQ(files->MoveAside("saves/a", "old"), "saves/a.old");
    files->Replace("saves/a", "three");
    // The name saves/a.old is still taken by the first text, so the second one gets a number
    // instead of replacing it.
    EXPECT_EQ(files->MoveAside("saves/a", "old"), "saves/a.old2");
    EXPECT_THAT(files->List("saves"), ElementsAre("a.old", "a.old2"));
    EXPECT_THROW(files->Replace("saves", "a folder is in the way"), FileError);
}

TEST_F(DeviceStorage, NamesCannotLeadOutOfTheFolder) {
    const auto files = Open().files;
    for (const char* name : {"../x", "a/../../x", "/tmp/x"})
        EXPECT_THROW(files->Replace(name, ""), FileError) << name;
}

TEST_F(DeviceStorage, ASecondCopyOrAnUnwritableFolderIsRefused) {
    {
        const Platform first = Open();
        EXPECT_THAT([&] { Open(); }, ThrowsMessage<StartupError>(HasSubstr("already running")));
    }
    const std::string insideAFile = Open().files->PathOf(".lock/data");
    EXPECT_THAT([&] { MakeHeadlessPlatform({.dataFolder = insideAFile}); },
                ThrowsMessage<StartupError>(HasSubstr("cannot be written")));
}

TEST_F(DeviceStorage, PreferencesKeepTheirTypesAndSecretsAreNotStoredInTheClear) {
    {
        const Platform device = Open();
        device.preferences->SetString("text", "سلام");
        device.preferences->SetInt("whole", -7);
        device.preferences->SetFloat("real", 2.0f);
        device.protectedStorage->SetString("token", "very-secret");
    }
    // Nothing was flushed by hand above, so this also shows that closing a platform writes its
    // pending values.
    const Platform device = Open();
    EXPECT_EQ(device.preferences->GetString("text"), "سلام");
    EXPECT_EQ(device.preferences->GetInt("whole"), -7);
    EXPECT_EQ(device.preferences->GetFloat("real"), 2.0f);
    // A number stored as a float is not converted: asked for as an integer, the key yields the
    // given default 5, not 2.
    EXPECT_EQ(device.preferences->GetInt("real", 5), 5);
    EXPECT_EQ(device.protectedStorage->GetString("token"), "very-secret");
    // Optional also fails when the file does not exist, so the check cannot pass merely because
    // nothing was written.
    EXPECT_THAT(device.files->Read("protected.bin"), Optional(Not(HasSubstr("very-secret"))));
}

TEST_F(DeviceStorage, APreparedFlushLeavesTheWriteToALaterOneAndIsMadeUpForIfItFails) {
    const Platform device = Open();
    // Hands back the write as a callable without running it, which lets the test run prepared
    // writes late, twice or out of order.
    const auto prepare = [&](int wave) {
        device.preferences->SetInt("wave", wave);
        return device.preferences->PrepareFlush();
    };
    const auto written = [&] { return device.files->Read("preferences.json").value_or(""); };
    const auto first = prepare(1);
    const auto second = prepare(2);
    // A newer flush is already prepared, so this one writes nothing and the file is still absent.
    // Run again after the second, it must not bring back the value 1.
    first();
    EXPECT_EQ(written(), "");
    second();
    first();
    EXPECT_THAT(written(), HasSubstr("2"));
    const auto third = prepare(3);
    device.preferences->SetInt("wave", 4);
    EXPECT_TRUE(device.preferences->Flush());
    // This write was prepared with 3, but Flush has stored 4 since, so running it late must leave
    // the newer value in place.
    third();
    EXPECT_THAT(written(), HasSubstr("4"));

    const auto failed = prepare(5);
    {
        const support::RefusedWrites refused(*device.files, "preferences.json");
        EXPECT_THROW(failed(), FileError);
        EXPECT_FALSE(device.preferences->Flush());
    }
    // No value has changed since the refused write, so this passes only if the failure left the
    // preferences marked as unsaved.
    EXPECT_TRUE(device.preferences->Flush());
    EXPECT_THAT(written(), HasSubstr("5"));
}

TEST_F(DeviceStorage, DamagedStoresAreKeptAside) {
    {
        const Platform device = Open();
        device.protectedStorage->SetString("token", "t");
        // Flushed before the damage is done, so that closing the platform has no pending token to
        // write over the spoiled file.
        device.protectedStorage->Flush();
        device.files->Append("protected.bin", "x");
        device.files->Replace("preferences.json", "{\"cut\": ");
    }
    const Platform device = Open();
    EXPECT_FALSE(device.protectedStorage->HasKey("token"));
    EXPECT_FALSE(device.preferences->HasKey("cut"));
    EXPECT_EQ(device.files->Read("preferences.json.damaged"), "{\"cut\": ");
}

TEST_F(DeviceStorage, TheProtectedStoreTakesItsKeyFromTheSettings) {
    const auto useKey = [&](const std::string& key) {
        // The temporary platform is gone after this statement, so the key takes effect with the
        // next Open.
        Open().files->Replace("settings.json", R"({"preferences.key": ")" + key + R"("})");
    };
    useKey(std::string(32, 'a'));
    {
        const Platform device = Open();
        device.protectedStorage->SetString("token", "very-secret");
        device.protectedStorage->Flush();
    }
    EXPECT_EQ(Open().protectedStorage->GetString("token"), "very-secret");

    useKey(std::string(32, 'b'));
    // Under another key of valid length the old content counts as absent, whereas a key of the
    // wrong length below stops the start altogether.
    EXPECT_FALSE(Open().protectedStorage->HasKey("token"));
    useKey("short");
    EXPECT_THROW(Open(), StartupError);
}

TEST_F(DeviceStorage, SettingsComeFromTheEnvironmentThenTheFolderThenTheDefaults) {
    const std::string defaults = folder.Path() / "defaults.json";
    std::ofstream(defaults) << R"({"a.one": "shipped", "a.two": "shipped", "a.three": "shipped"})";
    const auto files = Open().files;
    files->Replace("settings.json", R"({"a.two": "folder", "a.three": "folder"})");
    // The variable's name is the setting's key in capitals, with a prefix and with dots turned
    // into underscores: a.three becomes BASTIONFALL_A_THREE.
    setenv("BASTIONFALL_A_THREE", "environment", 1);

    const Settings settings(defaults, *files, true);
    EXPECT_EQ(settings.Get("a.one"), "shipped");
    EXPECT_EQ(settings.Get("a.two"), "folder");
    EXPECT_EQ(settings.Get("a.three"), "environment");
    EXPECT_EQ(settings.Get("a.four"), "");

    files->Replace("settings.json", R"({"password": "hunter2)");
    // The text breaks off inside a value, and the error must not quote it, since settings can hold
    // secrets that would end up in a log.
    EXPECT_THAT([&] { Settings(defaults, *files, true); }, ThrowsMessage<StartupError>(Not(HasSubstr("hunter2"))));
}

TEST(Links, OnlyWebMailAndStoreLinksAreOpened) {
    for (const char* link : {"https://a.example/?q=$(x)", "HTTP://a.example", "mailto:a@b.example", "market://x"}) {
        EXPECT_TRUE(IsOpenableLink(link)) << link;
    }
    for (const char* link : {"", "file:///etc/passwd", "/bin/sh", "--help", "javascript:x", "https://a\n--b"}) {
        EXPECT_FALSE(IsOpenableLink(link)) << link;
    }
}

} // namespace
} // namespace platform
