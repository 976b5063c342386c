/*
 * Checks three separate ways to a popup about app versions: the update event judged by remote
 * values, the news shown after an update, and an older check that reads a record from the
 * preferences. Each test sets the build number or version, triggers one check and looks for the
 * popup a second later. Popups stay open between checks unless a test closes them, so the order of
 * the expectations matters.
 */
#include "app/time/TimeManager.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/events/IEvent.h"
#include "foundation/services/AppServiceLocator.h"
#include "menu/update/ForceUpdatePopupManager.h"
#include "menu/update/UpdateInfoPopupManager.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "sandbox/online/FileRemoteValues.h"
#include "support/GameTest.h"

namespace menu {
namespace {

using app::UIScreenName;
using support::Finger;

class UpdatePrompts : public support::GameTest {
protected:
    /// Builds below 40 must update, and those below 42 are asked to.
    void BootWithRelease(const std::string& release) {
        // Build 42 is below neither limit, so the boot itself raises no prompt that would use up
        // the only one.
        foundation::BuildConfig::Current().bundleVersionCode = 42;
        // The file must be in place before the boot. The release goes into the JSON unescaped, so
        // it must not contain a quote or a backslash.
        Device().files->Replace(sandbox::FileRemoteValues::kFileName,
                                R"({"game_update_data": {"_items": [{"_key": "googleplay", "_forceVersion": 40,
                                    "_optionalVersion": 42, "_lastBuildVersion": ")" +
                                    release + R"("}]}})");
        BootTo(foundation::SceneType::MainMenu);
    }
    // Leaves an opened popup open, so a further call would return true whatever the build.
    bool IsPromptedAs(int build) {
        foundation::BuildConfig::Current().bundleVersionCode = build;
        AppServiceLocator::Require<IEvent>().BroadcastEvent(EEventType::OnCheckForUpdate);
        return Shows(UIScreenName::NewUpdatePopup);
    }
    bool Shows(UIScreenName popup) {
        Wait(1);
        return Navigation().IsOpenPopup(popup);
    }
};

TEST_F(UpdatePrompts, OnlyAKnownOlderBuildIsAskedAndOnlyOnce) {
    BootWithRelease("2.0");
    EXPECT_FALSE(IsPromptedAs(42));
    EXPECT_FALSE(IsPromptedAs(-1)) << "the build number is unknown";
    // Build 40 is below 42 but not below 40, so this prompt is optional and can be closed.
    ASSERT_TRUE(IsPromptedAs(40));
    finger.Tap("NewUpdatePopup/close");
    Wait(1);
    // Even a build under the forced limit is not prompted again in the same run.
    EXPECT_FALSE(IsPromptedAs(39));
}

TEST_F(UpdatePrompts, AForcedPromptStaysAndShowsTheVersionLiterally) {
    BootWithRelease("<size=300>2.0");
    ASSERT_TRUE(IsPromptedAs(39));
    const Ref<Text> release = Finger::Find("NewUpdatePopup/release")->GetComponent<Text>();
    EXPECT_EQ(release->GetText(), "Version: <size=300>2.0");
    EXPECT_LT(RectTransform::Of(release)->Size().y, 200) << "the tag must not be obeyed";
    EXPECT_FALSE(Finger::CanPress("NewUpdatePopup/close"));
    finger.Tap(Vec2(5, 5));
    finger.Tap("NewUpdatePopup/store");
    EXPECT_TRUE(Shows(UIScreenName::NewUpdatePopup));
}

TEST_F(UpdatePrompts, WhoHasNoNetworkMayPlay) {
    BootWithRelease("2.0");
    app::TimeManager::SetOnlineState(false);
    app::TimeManager::SetInitialized(false); // The question on the connection is still open.
    EXPECT_FALSE(IsPromptedAs(39));
    // The same build is prompted now, so the refusal while offline did not use up the prompt.
    app::TimeManager::SetOnlineState(true);
    EXPECT_TRUE(IsPromptedAs(39));
}

TEST_F(UpdatePrompts, WhatsNewShowsOnceForAHigherBuild) {
    BootTo(foundation::SceneType::MainMenu);
    EXPECT_FALSE(Shows(UIScreenName::UpdateInfoPopup)) << "a first install";
    // The last part of the version is what counts: 46 is news once, then equals the stored number,
    // and 45 is lower.
    for (const auto& [version, isNews] : {std::pair("1.0.46", true), {"1.0.46", false}, {"1.0.45", false}}) {
        foundation::BuildConfig::Current().version = version;
        Scenes::Find<UpdateInfoPopupManager>()->CheckForShowPopup();
        EXPECT_EQ(Shows(UIScreenName::UpdateInfoPopup), isNews) << version;
        // Without this the popup of the first pass would still be open and make the next two look
        // like news.
        Await(Navigation().CloseAllPopupsAsync());
    }
    // The check with 45 did not lower the stored number.
    EXPECT_EQ(Device().preferences->GetInt(UpdateInfoPopupManager::kLastBuildKey), 46);
}

TEST_F(UpdatePrompts, TheOlderCheckFollowsItsStoredRecord) {
    BootTo(foundation::SceneType::MainMenu);
    const auto isPromptedAs = [&](const char* version) {
        foundation::BuildConfig::Current().version = version;
        Scenes::Find<ForceUpdatePopupManager>()->CheckVersion();
        return Shows(UIScreenName::NewUpdatePopup);
    };
    EXPECT_FALSE(isPromptedAs("1.0.39")) << "there is no record";
    Device().preferences->SetString(ForceUpdatePopupManager::kRecordKey,
                                    R"({"minBundleVersion": 40, "currentBundleVersion": 42})");
    EXPECT_FALSE(isPromptedAs("1.0.42"));
    // 39 is below the minimum of 40, so the popup comes without a usable close button. This case
    // is last because the popup then stays open.
    EXPECT_TRUE(isPromptedAs("1.0.39"));
    EXPECT_FALSE(Finger::CanPress("NewUpdatePopup/close"));
}

} // namespace
} // namespace menu
