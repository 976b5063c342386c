/*
 * Plays a device change in two boots. A veteran's run saves to a folder that stands in for the
 * cloud, then a beginner's install gets the same cloud files and is asked which save to keep.
 * StartAndGetAsked ends with the popup open, ChooseCloud answers it, and ArriveInTheMenu waits
 * until the run after the restart has settled, so a test has to call them in that order. The third
 * test skips the popup and triggers the restart directly.
 */
#include "data/AppData.h"
#include "data/files/IPlayProfile.h"
#include "foundation/services/AppServiceLocator.h"
#include "online/cloudsave/CloudAccount.h"
#include "online/cloudsave/RecoveryProfilePopup.h"
#include "platform/DeviceInfo.h"
#include "platform/Files.h"
#include "sandbox/online/DeviceDate.h"
#include "sandbox/online/FolderCloud.h"
#include "support/GameTest.h"

namespace boot {
namespace {

using platform::OperatingSystem;

/// A beginner on a new device is asked whether he would rather go on with the veteran's save in his cloud.
class RestartTest : public support::GameTest {
protected:
    // The fault is injected after the beginner is installed and before the second boot, so the
    // veteran's save is always made without it.
    void StartAndGetAsked(OperatingSystem system, const std::function<void()>& breakSomething) {
        Reinstall();
        Device().device->system = system;
        BootTo(SceneType::MainMenu, {.lastUnlockedChapter = 5});
        CurrentProgression().playerLevel.totalExperience = 50;
        Hub().AddCurrency(70, CurrencyType::Gem, /*isIAP=*/true, SinkSourceReason::CheatConsole);
        LeaveLastMonthsSeasonUnpaid();
        Hub().SaveProfile(true);
        // The copy below takes what lies in the folder at that moment, so the save needs time to
        // get there first.
        Wait(3);
        std::map<std::string, std::string> copies;
        for (const std::string& name : Cloud().Folder().Files().List(""))
            copies[name] = Cloud().Folder().Read(name).value();

        // The cloud files cross the second Reinstall in memory and are written back before the
        // boot that has to find them.
        Reinstall();
        Device().device->system = system;
        for (const auto& [name, text] : copies)
            Cloud().Folder().Write(name, text);
        // Chapter 2 here against the veteran's 5 lets the tests tell from one number which save
        // won.
        support::InstallPlayer(*this, {.lastUnlockedChapter = 2, .edit = LeaveLastMonthsSeasonUnpaid});
        breakSomething();
        MyScene::LoadInit();
        ASSERT_TRUE(WaitUntil([] { return Popup() && Popup()->IsActive(); }, 20));
    }

    static void LeaveLastMonthsSeasonUnpaid() {
        CurrentProfile().seasonPassState.seasonKey = "2026-02";
        CurrentProfile().seasonPassState.totalScore = 4000;
        CurrentProfile().seasonPassState.epicPassOwned = true;
    }

    void ArriveInTheMenu() {
        const auto hasArrived = [this] {
            // The condition also acts: on any poll that finds the offline choice on screen it taps
            // it, otherwise the wait could hang on that dialog.
            if (support::Finger::CanPress("choice/cancel")) finger.Tap("choice/cancel"); // "Play offline"
            return !Scenes::IsLoading() && MyScene::GetCurrentScene() == SceneType::MainMenu;
        };
        // Lets the restart get going first, since a menu still standing from the old run would
        // count as arrival.
        Step(3);
        ASSERT_TRUE(WaitUntil(hasArrived, 60)) << "in the scene " << Scenes::ActiveName();
        ASSERT_TRUE(AppServiceLocator::Get<IPlayProfile>()) << "The menu has no services.";
    }

    sandbox::FolderCloud& Cloud() { return sandbox::As<sandbox::FolderCloud>(Device().playServices); }
    static Ref<online::RecoveryProfilePopup> Popup() {
        // Looked up again on each call and never kept, because a restart can replace the object.
        // Null means that there is no popup, so waiting code tests for it before asking IsActive.
        const Ref<SceneObject> popup = AppData::Instance()->RecoveryProfilePopup();
        return popup ? popup->GetComponent<online::RecoveryProfilePopup>() : nullptr;
    }
};

TEST_F(RestartTest, TheChosenSaveSurvivesWhateverTheOldRunWasWaitingFor) {
    const auto silent = [this] { sandbox::As<sandbox::DeviceDate>(Device().date).failing = true; };
    const auto slow = [this] { sandbox::As<sandbox::DeviceDate>(Device().date).delayFrames = 300; };
    for (const OperatingSystem system : {OperatingSystem::Android, OperatingSystem::Ios}) {
        // The two lambdas have different types, and the list needs one, hence the explicit
        // std::function.
        for (const auto& breakDate : {std::function<void()>(silent), std::function<void()>(slow)}) {
            StartAndGetAsked(system, breakDate);
            Wait(3);
            Popup()->ChooseCloud();
            ArriveInTheMenu();
            EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 5);
        }
    }
}

TEST_F(RestartTest, AnAnswerInTheFirstFramesEndsInAWorkingMenu) {
    // Answers 0, 1, 2 and 3 frames after the popup became active, with a new pair of installs for
    // each round.
    for (int frame = 0; frame < 4; ++frame) {
        StartAndGetAsked(OperatingSystem::Ios, [] {});
        Step(frame);
        Popup()->ChooseCloud();
        ArriveInTheMenu();
        EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 5) << frame;
    }
}

TEST_F(RestartTest, ASaveBeforeThePlayersFilesAreReadReplacesNothing) {
    BootTo(SceneType::MainMenu, {.lastUnlockedChapter = 5});
    online::RecoveryProfilePopup::OnRestart();
    Step();
    // This save falls one frame into the restart. If it wrote whatever profile is in memory then,
    // chapter 5 would be gone in the menu.
    Hub().SaveProfile();
    ArriveInTheMenu();
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 5);
}

TEST_F(RestartTest, TheOldRunsCloudSaveWritesNoMore) {
    StartAndGetAsked(OperatingSystem::Android, [this] { Cloud().commitsFail = true; });
    Popup()->ChooseCloud();
    ArriveInTheMenu();
    // Commits work again from here on, so a save left over from the old run would now get through
    // if it were still being retried.
    Cloud().commitsFail = false;
    Hub().AddCurrency(300, CurrencyType::Gem, /*isIAP=*/true, SinkSourceReason::CheatConsole);
    Wait(60);
    // The veteran's 70 gems plus the 300 added after the restart make 370; another sum means that
    // the wrong run wrote last.
    EXPECT_EQ(online::CloudAccount::Parse(Cloud().Folder().Read("UserAccount").value())->iapGem, 370);
    EXPECT_TRUE(Popup()) << "The next choice cannot be offered.";
}

} // namespace
} // namespace boot
