#include "menu/entry/NewAnnounceDetector.h"

#include "app/NavigationManager.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/FindBy.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/chapters/WaveConfig.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/design/menus/FeatureResources.h"
#include "data/design/shop/ShopResources.h"
#include "data/enums/ChestType.h"
#include "data/enums/EnemyTypes.h"
#include "data/enums/FeatureType.h"
#include "data/enums/MenuTypes.h"
#include "data/enums/RewardType.h"
#include "data/progression/ProgressionSystem.h"
#include "data/records/CardItems.h"
#include "data/records/ChestRecords.h"
#include "data/rewards/Reward.h"
#include "data/rewards/RewardItemDTO.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/input/Screen.h"
#include "foundation/scene/MyScene.h"
#include "menu/announcements/AnnouncementPopup.h"
#include "menu/announcements/IntroduceItemUIData.h"
#include "menu/battletab/sidebuttons/BattleTabButtonsManager.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/shop/ShopTabUI.h"

namespace menu {
namespace {

using Action = NewAnnounceDetector::Action;
using battle::WaveManager;
using economy::RewardSystem;

constexpr int kChapterForQuests = 2;
constexpr int kSeasonForSpeedUp = 1;
constexpr int kSeasonForExtraCard = 5;
constexpr EnemyType kNeverAnnounced[] = {EnemyType::Infantry, EnemyType::Ranger, EnemyType::HeavyInfantry};

void Finish(const Action& action) {
    if (action) action();
}

Ref<AnnouncementPopup> OpenPopup(app::PopupMode mode = app::PopupMode::Queue) {
    return app::NavigationManager::Instance()->ShowPopup<AnnouncementPopup>(app::UIScreenName::AnnouncementPopup, {},
                                                                            mode);
}

std::optional<IntroduceItemUIData> IfNew(IntroduceItemUIData record) {
    if (record.IsPassedAnnouncement()) return std::nullopt;
    return record;
}

void ShowIfNew(const IntroduceItemUIData& record, app::PopupMode mode = app::PopupMode::Queue) {
    if (!record.IsPassedAnnouncement()) OpenPopup(mode)->ShowAnnounce(record);
}

const FeatureData* FindFeature(FeatureType type) {
    return FindBy(AppData::Instance()->featureDataResources->featureDatas, &FeatureData::featureType, type);
}

bool HasTutorialChest() {
    return std::ranges::any_of(CurrentProfile().chestData->Chests,
                               [](const auto& chest) { return chest->ChestType == ChestType::Tutorial; });
}

/// One battle can bring several levels. They share an announcement, which pays for each.
int GemsForLevelUp() {
    const ProgressionData& progression = CurrentProgression();
    const int level = progression.playerLevel.currentLevel;
    int unpaidLevels = 1;
    while (unpaidLevels < level && !IntroduceLevel(level - unpaidLevels).IsPassedAnnouncement())
        ++unpaidLevels;
    // The levels that came with an update were not earned.
    const bool cameWithUpdate = unpaidLevels == level && progression.playerXpMigrationApplied;
    return NewAnnounceDetector::kLevelUpGems * (cameWithUpdate ? 1 : unpaidLevels);
}

RewardItemDTO BuildLevelUpRewardDisplayDTO(int gems) {
    const RewardData* gem = AppData::Instance()->shopResources->GetRewardData(RewardType::Gem);
    RewardItemDTO item;
    item.amount = gems;
    item.rewardType = RewardType::Gem;
    if (!gem) return item;
    item.icon = gem->icon;
    item.background = gem->background;
    item.color = gem->rewardColor;
    item.text = gem->title;
    return item;
}

/// The mark and the gems go into one save, so that a game that ends with the popup open neither loses nor repeats them.
void GetLevelUpReward(const IntroduceItemUIData& record, int gems) {
    if (record.IsPassedAnnouncement()) return;
    record.MarkPassed();
    const Reward reward{RewardType::Gem, gems, Reward::kCertain};
    RewardSystem::HandleReward(reward, false, SinkSourceReason::XPGained, RewardSystem::kDefaultTypeLimit,
                               Vec3(Screen::Size() * 0.5f, 0));
    Hub().SaveProfile();
    if (const auto header = HeaderUI::Find()) header->UpdateCounters();
}

void OnBossComplete() {
    const auto particles = battle::UIParticleCollectableManager::Instance();
    particles->SpawnParticle(particles->CenterPos(), UIParticleType::Gem, AppData::BOSS_REWARD, false);
}

} // namespace

REGISTER_COMPONENT(NewAnnounceDetector)

void NewAnnounceDetector::OnEnabled() {
    WaveManager::OnChapterStarted.Subscribe(this, &NewAnnounceDetector::OnChapterStarted);
    WaveManager::OnBossSpawned.Subscribe(this, &NewAnnounceDetector::OnBossSpawned);
    WaveManager::OnEnemySpawned.Subscribe(this, &NewAnnounceDetector::OnEnemySpawned);
    RewardSystem::OnTurretAddedToInventory.Subscribe(this, &NewAnnounceDetector::OnTurretAddedToInventory);
    RewardSystem::OnAbilityAddedToInventory.Subscribe(this, &NewAnnounceDetector::OnAbilityAddedToInventory);
    RewardSystem::OnGameEndRewardFinished.Subscribe(this, &NewAnnounceDetector::FlushPendingAnnouncements);
}

void NewAnnounceDetector::OnDisabled() {
    WaveManager::OnChapterStarted.Unsubscribe(this);
    WaveManager::OnBossSpawned.Unsubscribe(this);
    WaveManager::OnEnemySpawned.Unsubscribe(this);
    RewardSystem::OnTurretAddedToInventory.Unsubscribe(this);
    RewardSystem::OnAbilityAddedToInventory.Unsubscribe(this);
    RewardSystem::OnGameEndRewardFinished.Unsubscribe(this);
}

std::optional<IntroduceItemUIData> NewAnnounceDetector::DueLevelUp() const {
    const int level = CurrentProgression().playerLevel.currentLevel;
    return enable && level > 0 ? IfNew(IntroduceLevel(level)) : std::nullopt;
}

std::optional<IntroduceItemUIData> NewAnnounceDetector::DueChapter() const {
    const auto& chapters = AppData::Instance()->GetChapters();
    if (!enable || !checkForLand || HasTutorialChest() || chapters.empty()) return std::nullopt;
    const int newest =
        std::clamp(ProgressionSystem::GetLastUnlockedChapter(), 0, static_cast<int>(chapters.size()) - 1);
    // The Epic mode begins with chapters that were won long ago.
    if (newest < CurrentProgression().lastUnlockedChapter) return std::nullopt;
    return IfNew(Introduce(*chapters[newest]));
}

std::optional<IntroduceItemUIData> NewAnnounceDetector::DueQuests() const {
    const bool isInMenu = MyScene::GetCurrentScene() == SceneType::MainMenu;
    if (!enable || !isInMenu || CurrentProgression().lastUnlockedChapter < kChapterForQuests) return std::nullopt;
    const FeatureData* quests = FindFeature(FeatureType::Quest);
    if (!quests) {
        Log::Warning("[NewAnnounceDetector] Quest feature data is missing. Announcement skipped.");
        return std::nullopt;
    }
    IntroduceItemUIData record = Introduce(*quests, VideoType::None);
    record.itemType = IntroduceItemType::Chapter;
    const auto buttons = BattleTabButtonsManager::Instance();
    record.hasAnimation = buttons && buttons->QuestButtonView()->IsActive();
    if (record.hasAnimation) record.targetAnimation = buttons->QuestButtonView()->GetTransform();
    return IfNew(std::move(record));
}

void NewAnnounceDetector::DetectLevelUp(Action onFinish) {
    const std::optional<IntroduceItemUIData> record = DueLevelUp();
    if (!record) return Finish(onFinish);
    Start(ShowLevelUpAnnouncement(*record, std::move(onFinish)));
}

Task<> NewAnnounceDetector::ShowLevelUpAnnouncement(IntroduceItemUIData record, Action onFinish) {
    co_await Until([] { return static_cast<bool>(ShopTabUI::Instance); });
    co_await NextFrame();
    co_await NextFrame();
    const Action goOn = InvokeAfterPopupClosed(onFinish);
    const int gems = GemsForLevelUp();
    OpenPopup()->ShowAnnounce(record, BuildLevelUpRewardDisplayDTO(gems), [record, gems, goOn] {
        GetLevelUpReward(record, gems);
        goOn();
    });
}

void NewAnnounceDetector::DetectNewChapter(Action onFinish) {
    ShowInMenu(DueChapter(), std::move(onFinish));
}

void NewAnnounceDetector::DetectNewFeature(Action onFinish) {
    ShowInMenu(DueQuests(), std::move(onFinish));
}

void NewAnnounceDetector::AnnounceCampaignEnd(bool isEpic) {
    const AppData& app = *AppData::Instance();
    if (enable) ShowIfNew(IntroduceCampaignEnd(*app.GetChapters().at(app.MaxChapterCount()), isEpic));
}

void NewAnnounceDetector::ShowInMenu(const std::optional<IntroduceItemUIData>& record, Action onFinish) {
    if (!record) return Finish(onFinish);
    OpenPopup()->ShowLand(*record, InvokeAfterPopupClosed(std::move(onFinish)));
}

Action NewAnnounceDetector::InvokeAfterPopupClosed(Action callback) {
    return WhileAlive(this, [this, callback] {
        if (callback) Start(CallAfterPopupClosed(callback));
    });
}

/// The popup may meanwhile show another record.
Task<> NewAnnounceDetector::CallAfterPopupClosed(Action callback) {
    co_await NextFrame();
    co_await While(
        [] { return app::NavigationManager::Instance()->IsOpenPopup(app::UIScreenName::AnnouncementPopup); });
    callback();
}

void NewAnnounceDetector::OnChapterStarted(const ChapterConfig& chapter) {
    if (!enable || chapter.season < kSeasonForSpeedUp) return;
    if (const FeatureData* speedUp = FindFeature(FeatureType::SpeedUp))
        ShowIfNew(Introduce(*speedUp, VideoType::Speedup), app::PopupMode::ForceShow);
    const FeatureData* extraCard = FindFeature(FeatureType::ExtraCard);
    if (extraCard && chapter.season >= kSeasonForExtraCard) ShowIfNew(Introduce(*extraCard, VideoType::ExtraCard));
}

RewardItemDTO NewAnnounceDetector::GrantNewBossReward() {
    const RewardItems items = RewardSystem::HandleReward(AppData::Instance()->GetNewBossReward(), false,
                                                         SinkSourceReason::NewBossIntroduction);
    if (battle::GameUI::IsExist()) battle::GameUI::Instance()->UpdateHeaderCurrency();
    return items.at(0);
}

void NewAnnounceDetector::OnBossSpawned(const WaveBossData& entry) {
    const BossData* boss = AppData::Instance()->GetBossDataByType(entry.bossType);
    if (!enable || !boss || battle::GameManager::Instance()->IsTutorial()) return;
    const IntroduceItemUIData record = Introduce(*boss);
    if (record.IsPassedAnnouncement()) return;
    record.MarkPassed(); // Before the grant, whose save then holds both.
    const RewardItemDTO reward = GrantNewBossReward();
    OpenPopup()->ShowAnnounce(record, reward, OnBossComplete);
}

void NewAnnounceDetector::OnEnemySpawned(const WaveEnemyData& entry) {
    if (!enable || std::ranges::count(kNeverAnnounced, entry.enemyType) > 0) return;
    if (const EnemyData* enemy = AppData::Instance()->GetEnemyDataByType(entry.enemyType)) ShowIfNew(Introduce(*enemy));
}

void NewAnnounceDetector::OnTurretAddedToInventory(TurretItemPtr item) {
    const auto turret = AppData::Instance()->GetTurretItemDataByType(item->turretType);
    if (!enable || !turret) return;
    if (!RewardSystem::IsGameEndReward()) return ShowIfNew(Introduce(*turret));
    _pendingTurretAnnouncements.push_back(Introduce(*turret));
}

void NewAnnounceDetector::OnAbilityAddedToInventory(AbilityItemPtr item) {
    const AbilityData* ability = AppData::Instance()->GetAbilityDataByType(item->abilityType);
    if (!enable || !ability) return;
    if (!RewardSystem::IsGameEndReward()) return ShowIfNew(Introduce(*ability));
    _pendingAbilityAnnouncements.push_back(Introduce(*ability));
}

void NewAnnounceDetector::FlushPendingAnnouncements() {
    for (const IntroduceItemUIData& record : std::exchange(_pendingTurretAnnouncements, {}))
        ShowIfNew(record);
    for (const IntroduceItemUIData& record : std::exchange(_pendingAbilityAnnouncements, {}))
        ShowIfNew(record);
}

} // namespace menu
