#include "app/AppUI.h"
#include "app/graphics/GraphicSettings.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/ui/pause/PanelSettingUI.h"
#include "engine/audio/AudioEngine.h"
#include "engine/core/Localization.h"
#include "engine/ui/Image.h"
#include "platform/Preferences.h"
#include "platform/headless/RecordingSystemUi.h"
#include "platform/headless/SilentAudio.h"
#include "support/GameTest.h"

namespace app {
namespace {

using support::Finger;
using testing::StartsWith;

class Settings : public support::GameTest {
protected:
    Settings() {
        support::BootToEmptyScene(*this);
        Navigation().ShowPopup(UIScreenName::SettingPopup);
        Wait(1);
    }

    platform::SilentAudio& Speaker() { return platform::SilentAudio::Of(Device()); }
    const std::vector<std::string>& Links() { return platform::RecordingSystemUi::Of(Device()).links; }
};

TEST_F(Settings, SwitchesActAtOnceAndSurviveARestart) {
    const GraphicsPreset preset = GraphicSettings::CurrentPreset();
    finger.Tap("sound");
    finger.Tap("damageText");
    EXPECT_EQ(Device().preferences->GetInt("DamageTextState"), 1) << "off until it is chosen, as in a battle";
    for (const char* name : {"music", "vibration", "damageText", "graphics"})
        finger.Tap(name);
    EXPECT_EQ(Speaker().TimesPlayed("Toggle"), 0);
    EXPECT_TRUE(Audio().IsBusMuted(kMusicBus));
    finger.Tap("sound");
    EXPECT_EQ(Speaker().TimesPlayed("Toggle"), 1);

    Relaunch();
    const SettingData& saved = CurrentProfile().settingData;
    EXPECT_TRUE(saved.sfx);
    EXPECT_FALSE(saved.music || saved.hapticFeedback || saved.damageText);
    EXPECT_TRUE(Audio().IsBusMuted(kMusicBus));
    EXPECT_EQ(Device().preferences->GetInt("DamageTextState", 1), 0);
    EXPECT_NE(GraphicSettings::CurrentPreset(), preset);
}

TEST_F(Settings, AButtonClicksOnlyWhenItMakesNoSoundOfItsOwn) {
    EXPECT_EQ(Speaker().TimesPlayed("SettingOpen"), 1);
    finger.Tap("contactUs");
    EXPECT_EQ(Speaker().TimesPlayed("BottonPositive"), 1);
    EXPECT_EQ(Speaker().TimesPlayed("StandardBtn"), 0);

    AppUI::Instance()->ShowConfirmationPanel("_MSG_COMING_SOON", {});
    finger.TapWhenReady("question/cancel");
    EXPECT_EQ(Speaker().TimesPlayed("StandardBtn"), 1);
}

TEST_F(Settings, OnlyOneTuneSoundsAtATime) {
    SoundManager::Instance()->PlayMusic(EClipType::Music_MainMenu);
    SoundManager::Instance()->PlayMusic(EClipType::Music_Game);
    Wait(2);
    ASSERT_EQ(Speaker().Voices().size(), 1u);
    EXPECT_EQ(Speaker().Voices().begin()->second.name, "Music_Game");
}

TEST_F(Settings, ChoosingPersianReloadsTheMenuRightToLeftAndIsKept) {
    finger.Tap("language");
    finger.TapWhenReady("Flag_en");
    finger.TapWhenReady("language");
    EXPECT_EQ(Scenes::ActiveName(), "Empty");

    Wait(1);
    finger.TapWhenReady("Flag_fa");
    WaitForScene(SceneType::MainMenu);
    EXPECT_TRUE(Localization::IsRightToLeft());
    Relaunch();
    EXPECT_EQ(Localize("Exit"), "خروج");
}

TEST_F(Settings, AnEarlyLowRatingIsKeptAndLeadsToSupportAndTheNextVisitStartsAfresh) {
    finger.Tap("rateUs");
    finger.TapWhenReady("star2");
    finger.TapWhenReady("rate");
    EXPECT_THAT(Links().back(),
                StartsWith("mailto:support@bastionfall.example?subject=Feedback%20for%20Bastionfall&body=Hi"));
    Wait(1);
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());

    Navigation().ShowPopup(UIScreenName::RatePopup);
    finger.TapWhenReady("rate");
    EXPECT_EQ(Finger::Find("star5/star")->GetComponent<Image>()->Alpha(), 1);
    EXPECT_THAT(Links().back(), StartsWith("https://"));
    EXPECT_TRUE(Navigation().IsOpenPopup(UIScreenName::RatePopup));
}

TEST_F(Settings, TheBattlePanelAsksBeforeLeaving) {
    Await(Navigation().CloseAllPopupsAsync());
    const auto panel = Prefab("app/BattleSettings").Instantiate<battle::PanelSettingUI>(Navigation().Owner());
    panel->InitView();
    panel->Show(false);
    for (const char* button : {"home", "dialog/close", "home", "dialog/confirm"}) {
        Wait(1);
        finger.Tap(button);
    }
    WaitForScene(SceneType::MainMenu, 1);
}

} // namespace
} // namespace app
