/*
 * Takes pictures of the smaller menu popups and of the announcements for new content. The first
 * entry boots into the menu at a fixed chapter and goes from one popup to the next, closing those
 * that would be in the way. The second works in an empty scene with a single announcement popup,
 * which is filled again and again with records made from the design data. Both run as one long
 * session, so a step moved elsewhere may find another popup on top.
 */
#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/PlayerInventory.h"
#include "economy/rewards/RewardSystem.h"
#include "menu/announcements/AnnouncementPopup.h"
#include "menu/battletab/chapterinfo/ChapterPreviewPopUp.h"
#include "menu/entry/HintView.h"
#include "playtest/Playtest.h"
#include "support/Boot.h"
#include "support/Finger.h"
#include "support/Harness.h"
#include "support/MenuPlayer.h"

namespace playtest {
namespace {

using namespace data;
using app::UIScreenName;

// Used as the last unlocked chapter, as the current one and as an index into the chapter list. The
// index counts from zero, so it picks the tenth entry and the list needs at least ten.
constexpr int kChapter = 9;

void Picture(support::Harness& game, const std::string& name) {
    game.Wait(1.5);
    TakePicture(game, name);
}

void ShowExtras(support::Harness& game) {
    const auto chooseChapter = [] { CurrentInventory().currentChapter = kChapter; };
    support::BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = kChapter, .edit = chooseChapter});
    support::MenuPlayer(game).Settle();
    support::Finger finger(game);
    // Waits until the button can be pressed, taps it and pictures the result, with extras- before
    // the name.
    const auto tap = [&](std::string_view path, const std::string& name) {
        finger.TapWhenReady(path);
        Picture(game, "extras-" + name);
    };
    const auto navigation = app::NavigationManager::Instance();
    tap("Details/troops", "troops");
    tap("Options", "options");
    tap("OptionsMenu/guide", "guide");
    tap("bossTab", "bosses");
    tap("boosterTab", "boosters");
    finger.Tap("GuidePopup/close");
    tap("Profile", "profile");
    tap("rename", "rename");
    navigation->CloseAllPopups();
    // The call above is not awaited, so this gives the popups time to go before the hint opens.
    game.Wait(1);
    navigation->ShowPopup<menu::HintView>(UIScreenName::HintPopup)->InitPanel({}, {}, {});
    Picture(game, "extras-hint");
    app::CloseTopPopup();
    game.Wait(1);
    navigation->ShowPopup<menu::ChapterPreviewPopUp>(UIScreenName::ChapterPreviewPopUp)
        ->InitView(*AppData::Instance()->GetChapters()[kChapter]);
    Picture(game, "extras-preview");
    tap("ChapterPreviewPopUp/great", "chest");
    app::CloseTopPopup();
    tap("SubscriptionButton", "perks");
    // Brings the button into view first, since the tap below needs it on the screen.
    finger.ScrollTo(support::Finger::Find("DailyDrop/take"));
    tap("DailyDrop/take", "daily-drop");
    app::CloseTopPopup();
    tap("Offers", "offers");
}

void ShowAnnouncements(support::Harness& game) {
    support::BootToEmptyScene(game);
    const auto design = AppData::Instance();
    // One popup serves all the announcements; each call below replaces what the last one showed.
    const auto popup =
        app::NavigationManager::Instance()->ShowPopup<menu::AnnouncementPopup>(UIScreenName::AnnouncementPopup);
    // Takes the first reward of the list, and at(0) throws if there is none. The level-up and the
    // boss announcement both show it.
    const RewardItemDTO reward =
        economy::RewardSystem::HandleReward(design->GetNewBossReward(), false, SinkSourceReason::NewBossIntroduction)
            .at(0);
    const auto show = [&](const std::string& name, const menu::IntroduceItemUIData& record, bool pays = false) {
        // A record is shown without a reward unless pays is set, which here is done for the boss.
        popup->ShowAnnounce(record, pays ? std::optional(reward) : std::nullopt);
        Picture(game, "announce-" + name);
    };
    popup->ShowLevelUp(menu::IntroduceLevel(7), reward);
    Picture(game, "announce-level");
    show("chapter", menu::Introduce(*design->GetChapters()[1]));
    // Both endings use the last chapter and differ in the flag: campaign-end comes first, then
    // epic-end.
    for (const bool isEpic : {false, true})
        show(isEpic ? "epic-end" : "campaign-end", menu::IntroduceCampaignEnd(*design->GetChapters().back(), isEpic));
    // The records are picked by fixed positions, here the third turret and below it the fourth
    // enemy, so the design lists must be at least that long.
    show("card", menu::Introduce(*design->turrets[2]));
    show("enemy", menu::Introduce(design->enemyResources->enemiesData[3]));
    show("boss", menu::Introduce(design->bossResources->bossDatas[0]), true);
    show("feature", menu::Introduce(design->featureDataResources->featureDatas[0], VideoType::Speedup));
    show("extra-card", menu::Introduce(design->featureDataResources->featureDatas[1], VideoType::ExtraCard));

    // Starts from the third feature and is changed to a chapter record with animation before it is
    // shown, which is why it does not go through show.
    auto quests = menu::Introduce(design->featureDataResources->featureDatas[2], VideoType::None);
    quests.itemType = menu::IntroduceItemType::Chapter;
    quests.hasAnimation = true;
    popup->ShowLand(quests);
    Time::SetScale(1); // As in the menu, which an announcement does not pause.
    game.Wait(0.7);
    // Catches the animation early, at 0.7 seconds. Picture then waits another 1.5, so the second
    // one is taken about 2.2 seconds after ShowLand.
    TakePicture(game, "announce-quests-locked");
    Picture(game, "announce-quests");
}

const GalleryEntry extrasEntry({"menu-extras", ShowExtras});
const GalleryEntry announcementsEntry({"announcements", ShowAnnouncements});

} // namespace
} // namespace playtest
