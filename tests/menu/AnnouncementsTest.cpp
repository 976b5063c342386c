#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/GameManager.h"
#include "battle/flow/waves/WaveManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/ui/Text.h"
#include "menu/announcements/AnnouncementPopup.h"
#include "menu/entry/NewAnnounceDetector.h"
#include "support/GameTest.h"
#include "support/MenuPlayer.h"

namespace menu {
namespace {

using app::UIScreenName;
using economy::RewardSystem;
using support::Finger;

class Announcements : public support::GameTest {
protected:
    Announcements() {
        BootTo(foundation::SceneType::Game);
        CurrentProfile().seenAnnouncements.clear();
    }

    static bool IsOpen() { return app::NavigationManager::Instance()->IsOpenPopup(UIScreenName::AnnouncementPopup); }
    static menu::IntroduceItemUIData Feature(FeatureType type) {
        const auto& features = AppData::Instance()->featureDataResources->featureDatas;
        return menu::Introduce(*std::ranges::find(features, type, &FeatureData::featureType), VideoType::None);
    }
    static void StartChapter(int season) {
        ChapterConfig chapter;
        chapter.season = season;
        battle::WaveManager::OnChapterStarted(chapter);
    }
    static menu::IntroduceItemUIData Win(const TurretItemData& turret) {
        const auto card = std::make_shared<TurretItem>();
        card->turretType = turret.turretType;
        RewardSystem::OnTurretAddedToInventory(card);
        return menu::Introduce(turret);
    }
};

TEST_F(Announcements, CardsWonTogetherWaitForTheEndRewardAndTheLastStaysOnScreen) {
    const auto& turrets = AppData::Instance()->turrets;
    RewardSystem::SetIsGameEndReward(true);
    const menu::IntroduceItemUIData first = Win(*turrets[2]);
    const menu::IntroduceItemUIData second = Win(*turrets[3]);
    EXPECT_FALSE(IsOpen());
    RewardSystem::SetIsGameEndReward(false);
    Wait(1);
    EXPECT_TRUE(first.IsPassedAnnouncement());
    EXPECT_TRUE(second.IsPassedAnnouncement());
    EXPECT_EQ(Finger::Find("AnnouncementPopup/name")->GetComponent<Text>()->GetText(), Localize(second.subTitleText));
    finger.TapWhenReady("AnnouncementPopup/ok");
    Wait(1);
    EXPECT_FALSE(IsOpen());
}

TEST_F(Announcements, AWonCardIsIntroducedOnceTheResultHasBeenSeen) {
    ASSERT_TRUE(WaitUntil([] { return battle::GameManager::Instance()->IsBooted(); }));
    battle::GameManager::Instance()->SetState(battle::GameState::Win);
    const menu::IntroduceItemUIData card = Win(*AppData::Instance()->turrets[3]);
    finger.TapWhenReady("Finish/continue", 20);
    finger.TapWhenReady("AnnouncementPopup/ok");
    EXPECT_TRUE(card.IsPassedAnnouncement());
    WaitForScene(foundation::SceneType::MainMenu);
}

TEST_F(Announcements, AReplacedRecordStillRunsItsFinishAction) {
    const auto popup = Navigation().ShowPopup<AnnouncementPopup>(UIScreenName::AnnouncementPopup);
    std::string finished;
    popup->ShowAnnounce(Feature(FeatureType::SpeedUp), {}, [&] { finished += "first "; });
    popup->ShowAnnounce(menu::Introduce(*AppData::Instance()->turrets[3]), {}, [&] { finished += "second "; });
    EXPECT_EQ(finished, "first ");
    finger.TapWhenReady("AnnouncementPopup/ok");
    Wait(1);
    EXPECT_EQ(finished, "first second ");
}

TEST_F(Announcements, FeaturesComeWithTheirChaptersAndAReplacedViewLeavesTheScreen) {
    StartChapter(0);
    EXPECT_FALSE(IsOpen());
    StartChapter(4);
    EXPECT_TRUE(Feature(FeatureType::SpeedUp).IsPassedAnnouncement());
    EXPECT_FALSE(Feature(FeatureType::ExtraCard).IsPassedAnnouncement());
    StartChapter(5);
    EXPECT_TRUE(Feature(FeatureType::ExtraCard).IsPassedAnnouncement());

    EXPECT_TRUE(Finger::Find("AnnouncementPopup/featurePicture"));
    Win(*AppData::Instance()->turrets[2]);
    EXPECT_FALSE(Finger::Find("AnnouncementPopup/featurePicture"));
}

using MenuAnnouncements = support::GameTest;

TEST_F(MenuAnnouncements, EachLevelOfABattleIsPaidInOneAnnouncement) {
    int64_t gems = 0;
    BootTo(foundation::SceneType::MainMenu, {.edit = [&] {
               CurrentProgression().playerLevel.currentLevel = 5;
               std::erase(CurrentProfile().seenAnnouncements, IntroduceLevel(5).ID);
               std::erase(CurrentProfile().seenAnnouncements, IntroduceLevel(4).ID);
               gems = Hub().GetCurrencyBalance(CurrencyType::Gem);
           }});
    support::MenuPlayer(*this).Settle();
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Gem), gems + 2 * NewAnnounceDetector::kLevelUpGems);
}

TEST_F(MenuAnnouncements, TheQuestsAreUnlockedAndFlyToTheirButtonBeforeTheMenuGoesOn) {
    BootTo(foundation::SceneType::MainMenu, {.lastUnlockedChapter = 2});
    support::MenuPlayer(*this).Settle();
    CurrentProfile().seenAnnouncements.clear();
    int finished = 0;
    menu::NewAnnounceDetector::Instance()->DetectNewFeature([&] { ++finished; });
    Wait(0.6);
    EXPECT_TRUE(Finger::Find("AnnouncementPopup/padlock"));
    Wait(1);
    EXPECT_FALSE(Finger::Find("AnnouncementPopup/padlock"));

    const Ref<Transform> picture = Finger::Find("AnnouncementPopup/big")->GetTransform();
    finger.Tap("AnnouncementPopup/ok");
    EXPECT_TRUE(WaitUntil([&] { return picture->LocalScale().x < 0.7f; }, 1));
    EXPECT_EQ(finished, 0);
    Wait(1);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(picture->LocalScale().x, 1);
}

} // namespace
} // namespace menu
