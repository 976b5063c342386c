/*
 * Photographs what a battle shows around its end and between waves: victory and defeat screens,
 * banners, reward drops, popups, the revive panel and score icons. Every entry begins with
 * StartBattle, which sets up two towers and fixed damage statistics, and then calls the views
 * directly instead of playing a battle through. Picture adds the common file prefix and the wait
 * before each shot. Within an entry the same views are reused, so each is hidden or closed before
 * its next use.
 */
#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "battle/GameUI.h"
#include "battle/damage/DamageStatsService.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/ui/results/FinishMessageView.h"
#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "battle/ui/waves/WaveLoadingView.h"
#include "battle/ui/waves/WavePreviewDataFactory.h"
#include "battle/ui/waves/WaveUICanvas.h"
#include "data/CurrentSave.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/input/Screen.h"
#include "engine/render/Bitmap.h"
#include "engine/ui/controls/Button.h"
#include "menu/share/ShareGameStatManager.h"
#include "menu/shop/minishop/ShopRedirectorPopUp.h"
#include "platform/Files.h"
#include "playtest/Playtest.h"
#include "support/BattleDriver.h"
#include "support/Finger.h"

namespace playtest {

using namespace battle;
using support::BattleDriver;
using support::Finger;
using support::Harness;

namespace {

constexpr int kChapter = 1;

// The wait decides which moment of an animation is caught: callers go below a second for banners
// and icons that soon vanish, and above it for screens that take longer to fill.
void Picture(Harness& game, const std::string& name, double wait = 1) {
    game.Wait(wait);
    TakePicture(game, "results-" + name);
}

void StartBattle(Harness& game) {
    BattleDriver driver(game);
    driver.Start({.chapter = kChapter});
    driver.PlaceTower(TurretType::Cannon);
    driver.PlaceTower(TurretType::Tesla);
    game.Wait(3);

    using enum DamageSourceKind;
    const auto noTower = TurretType::None;
    const auto noAbility = AbilityType::None;
    // Fixed figures keep the damage tables the same on every run. The first number is the total
    // and must match the rows: 52300 + 31000 + 12500 + 3800 + 400 + 0 = 100000, so Cannon has 52.3
    // percent. Mortar and Vulcan have rows without being placed, and Shield covers the case of an
    // ability that dealt no damage.
    DamageStatsService::RestoreRun(DamageStatsSaveData{100000,
                                                       0,
                                                       {{Turret, TurretType::Cannon, noAbility, 4, 4, 5, 6, 52300},
                                                        {Turret, TurretType::Tesla, noAbility, 2, 2, 3, 6, 31000},
                                                        {Ability, noTower, AbilityType::RainBomb, 1, 3, 2, 4, 12500},
                                                        {Turret, TurretType::Mortar, noAbility, 1, 1, 1, 6, 3800},
                                                        {Turret, TurretType::Vulcan, noAbility, 1, 1, 1, 6, 400},
                                                        {Ability, noTower, AbilityType::Shield, 0, 0, 1, 4, 0, true}}});
}

void Finish(Harness& game) {
    StartBattle(game);
    DataRewardResult result;
    result.playerXpReward = 120;
    result.coinReward = 2450;
    result.turretRewards = {{TurretType::Tesla, RarityType::Rare}};
    result.abilityTypes = {{AbilityType::RainBomb, RarityType::Common}};
    result.blueprintItems = {{TurretType::Cannon, 12}, {TurretType::Mortar, 5}};
    result.greenBlueprintItems = {{AbilityType::RainBomb, 3}};
    result.chestTypes = {ChestType::Gold};
    GameUI::Instance()->HideUiForFinish();
    const auto finish = Scenes::Find<FinishMessageView>(true);
    // Show is awaited, so the wait in Picture counts from its completion and not from the call.
    game.Await(finish->Show(248, 12, true, result, true));
    Picture(game, "victory", 1.4);

    Finger finger(game);
    finger.Tap("Finish/damageTab");
    Picture(game, "damage", 2);
    finger.Tap("Finish/share");
    // Sharing leaves its picture in the device's files; it is read back and saved beside the
    // screenshots. If there is no such file, the results-shared picture is simply left out.
    if (const auto file = game.Device().files->Read(menu::ShareGameStatManager::kPictureFile))
        game.SavePicture("results-shared", Bitmap::Decode(*file).value());

    finish->Hide();
    using enum TurretType;
    // The result is edited, not rebuilt: the 120 experience, 2450 coins, the RainBomb ability and
    // the gold chest carry over from the first victory. Only the three lists assigned here change,
    // growing to two turrets, seven blueprints and three green blueprints to crowd the screen.
    result.turretRewards = {{Tesla, RarityType::Rare}, {Laser, RarityType::Epic}};
    result.blueprintItems = {{Cannon, 12},  {Mortar, 5},   {Vulcan, 9}, {Spike, 118},
                             {Garrison, 7}, {FrostGun, 4}, {Laser, 3}};
    result.greenBlueprintItems = {{AbilityType::RainBomb, 3}, {AbilityType::Shield, 14}, {AbilityType::FrostFall, 6}};
    game.Await(finish->Show(1248, 24, true, result, true));
    Picture(game, "victory-many-rewards", 1.8);

    finish->Hide();
    // A whole new value, so every reward list not named here is empty again and the defeat shows
    // only coins, experience and one chest.
    result = {.coinReward = 180, .playerXpReward = 20, .chestTypes = {ChestType::Silver}};
    game.Await(finish->Show(37, 4, false, result, false));
    Picture(game, "defeat", 1.4);
    finger.Tap("Finish/Slot/info");
    Picture(game, "reward-bubble");
}

void Waves(Harness& game) {
    StartBattle(game);
    const auto banner = Scenes::Find<WaveUICanvas>();
    banner->ShowWaveBanner(WaveIncomingType::BossIncoming, BossType::Juggernaut);
    // The last wave of the current data supplies the preview rows, shown together with the boss
    // banner.
    const WaveData& lastWave = WaveManager::Instance()->CurrentWaveData().back();
    GameUI::Instance()->ShowWavePreviewInfo(WavePreviewDataFactory::BuildRows(lastWave), Vec3(0), true);
    Picture(game, "boss-banner-and-preview", 0.5);
    GameUI::Instance()->HideWavePreviewInfo();
    game.Wait(2);

    banner->ShowWaveBanner(WaveIncomingType::EnemyWaveCompleted);
    economy::RewardSystem::GrantInGameReward({RewardType::Blueprint, 1}, BattleDriver::RoadPoint(2));
    const auto particles = UIParticleCollectableManager::Instance();
    // Staggers the drops: at the picture the blueprint granted on the road is 1.3 seconds old,
    // while the coins and keys are 0.7 seconds old.
    game.Wait(0.6);
    particles->SpawnParticle(particles->CenterPos(), UIParticleType::Coin, 20);
    const RewardItems keys = economy::RewardSystem::CreateConfiguredRewardItems({RewardType::GoldenKey, 3});
    // Half the centre position lies midway between the origin and the centre, which keeps the keys
    // apart from the coins. Taking the first item relies on the configured reward giving at least
    // one.
    particles->SpawnRewardParticle(particles->CenterPos() / 2.0f, keys.at(0), 3);
    Picture(game, "cleared-banner-and-drops", 0.7);
}

void Popups(Harness& game) {
    StartBattle(game);
    const auto navigation = app::NavigationManager::Instance();
    navigation->ShowPopup(app::UIScreenName::DamageStatsPopup);
    Picture(game, "damage-popup");
    navigation->ShowPopup<menu::ShopRedirectorPopUp>(app::UIScreenName::ShopRedirector)
        ->InitView({RewardType::Coin, SectionType::Gem, 1000, 7});
    game.Wait(1);
    RewardItems contents;
    for (const RewardType type : {RewardType::Coin, RewardType::Gem, RewardType::Blueprint, RewardType::SilverKey})
        contents.push_back({.text = "", .amount = 25, .rewardType = type});
    app::AppUI::Instance()->ShowChestRewardPopup(contents, Screen::Size() * Vec2(0.9f, 0.68f));
    Picture(game, "missing-coins-and-chest-bubble");
    // The chest bubble was shown through AppUI and not as a navigation popup, so it gets a tap of
    // its own before the popups are closed.
    Finger(game).Tap(Vec2(10));
    game.Await(navigation->CloseAllPopupsAsync());

    // Opened only after the popups have finished closing, so nothing from the earlier pictures
    // lies over the panel.
    GameUI::Instance()->ShowRevivePanel();
    // A subscriber's has the most on it.
    GameUI::Instance()->Owner()->FindDescendant("Revive")->FindDescendant("noAd")->SetActive(true);
    Picture(game, "revive", 3);
    GameUI::Instance()->ShowMiniShop();
    Picture(game, "mini-shop");
}

void Kills(Harness& game) {
    StartBattle(game);
    // Spawning half a second apart spreads the enemies along the road, so their score icons don't
    // all rise from one point when they die together.
    for (int i = 0; i < 3; ++i) {
        BattleDriver::SpawnEnemy(EnemyType::Infantry);
        game.Wait(0.5);
    }
    BattleDriver::KillAllEnemies();
    // Called straight after the kills, so the picture 0.45 seconds later has both the score icons
    // and the early call view.
    WaveManager::Instance()->ShowLoadingWaveView(WaveLoadingMode::EarlyCall);
    Picture(game, "score-icons", 0.45);
    game.Wait(1);
    // Taps the first Button found beneath the view; another one placed ahead of it in the
    // hierarchy would be tapped instead.
    Finger(game).Tap(WaveManager::Instance()->WaveLoadingView()->GetComponentInChildren<Button>()->Owner());
    Picture(game, "wave-preview");
}

const GalleryEntry kKills({"results-kills", Kills});
const GalleryEntry kFinish({"results-finish", Finish});
const GalleryEntry kWaves({"results-waves", Waves});
const GalleryEntry kPopups({"results-popups", Popups});

} // namespace

} // namespace playtest
