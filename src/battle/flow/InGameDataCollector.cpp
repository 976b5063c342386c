#include "battle/flow/InGameDataCollector.h"

#include "analytics/AnalyticManager.h"
#include "battle/GameManager.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/powers/abilities/BaseAbility.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/decks/DeckRules.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/quests/QuestDataCollector.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

#include <algorithm>

namespace battle {
namespace {

namespace Keys = QuestDataKeyConstants;

/// By then the battle's managers have started.
constexpr double kInitDelaySeconds = 0.1;
constexpr int64_t kMostKills = 1'000'000;

void ReportUserData(const char* key, int amount) {
    QuestDataCollector::Report(QuestDataType::UserData, key, amount, false);
}

void ReportEach(QuestDataType type, const std::map<std::string, int>& counts) {
    for (const auto& [key, count] : counts)
        QuestDataCollector::Report(type, key, count, false);
}

void CollectGameStartData() {
    platform::Preferences& preferences = *Device().preferences;
    if (preferences.GetInt(DeckRules::kNewDeckPreference) != 1) return;
    preferences.SetInt(DeckRules::kNewDeckPreference, 0);
    ReportUserData(Keys::NewDeck, 1);
}

/// A damaged save can hold any numbers.
int EnemiesAmong(const InGameQuestDataModel& counts) {
    int64_t enemies = 0;
    for (const auto& [type, kills] : counts.KilledEnemies)
        enemies += kills;
    for (const auto& [type, kills] : counts.KilledBosses)
        enemies -= kills;
    return static_cast<int>(std::clamp<int64_t>(enemies, 0, kMostKills));
}

/// The "Player Win" counter follows the highest chapter id won, not the number of wins.
void ReportWin(int chapterId) {
    const int highestWon = QuestDataCollector::GetDataValue(QuestDataType::UserData, Keys::PlayerWin,
                                                            CollectionSource::Game, DataCollectionPeriod::Lifetime);
    if (highestWon < chapterId) ReportUserData(Keys::PlayerWin, chapterId - highestWon);
    ReportUserData(AppData::Instance()->isEpic ? Keys::PlayerWinEpic : Keys::PlayerWinNormal, 1);
}

} // namespace

REGISTER_COMPONENT(InGameDataCollector)

void InGameDataCollector::CollectUsedAbility(const std::string& abilityType) {
    ++counts.UseAbility[abilityType];
}

void InGameDataCollector::CollectKilledEnemy(const std::string& enemyType) {
    ++counts.KilledEnemies[enemyType];
}

void InGameDataCollector::CollectKilledBossed(const std::string& bossType) {
    ++counts.KilledBosses[bossType];
    CollectKilledEnemy(bossType);
}

void InGameDataCollector::CollectPlacedTower(const std::string& towerType) {
    ++counts.PlacedTowers[towerType];
}

void InGameDataCollector::CollectUseRefreshButton() {
    ++counts.UseRefreshButton;
}

void InGameDataCollector::CollectGameResult(bool isWin) {
    if (hasReportedResult || !QuestDataCollector::Instance()) return;
    hasReportedResult = true;
    ReportUserData(Keys::PlayCount, 1);
    if (isWin) ReportWin(chapterId);
    SaveCollectedData(isWin);
}

void InGameDataCollector::OnFirstFrame() {
    // A win opens the next chapter before it is reported here.
    chapterId = AppData::Instance()->GetCurrentLevelConfig().id;
    Start(After(kInitDelaySeconds, [this] { Init(); }));
}

void InGameDataCollector::Init() {
    RegisterEvents();
    TryLoadPreviousGame();
    CollectGameStartData();
}

void InGameDataCollector::RegisterEvents() {
    if (const Ref<GameManager> game = GameManager::Instance()) {
        game->Subscribe(this, [this, game] {
            if (game->IsChapterEnd()) CollectGameResult(game->GameState() == GameState::Win);
        });
    }
    if (const Ref<TurretManager> turrets = TurretManager::Instance())
        turrets->OnTurretAdded.Subscribe(this, &InGameDataCollector::CollectPlacedTower);
    if (const Ref<EnemyManager> enemies = EnemyManager::Instance()) {
        enemies->OnEnemyRemoved.Subscribe(this, &InGameDataCollector::CollectKilledEnemy);
        enemies->OnBossRemoved.Subscribe(this, &InGameDataCollector::CollectKilledBossed);
    }
    BaseAbility::OnAbilityExecute.Subscribe(
        this, [this](Ref<BaseAbility> ability) { CollectUsedAbility(EnumName(ability->AbilityType())); });
}

void InGameDataCollector::TryLoadPreviousGame() {
    const std::optional<SaveChapterModel> run = SaveChapterController::Load();
    if (!run) return;
    const SavedQuestCounts& saved = run->QuestsCollectedData;
    counts = {saved.KilledEnemies, saved.KilledBosses, saved.PlacedTowers, saved.UseAbility, saved.UseRefreshButton};
    if (const Ref<EnemyManager> enemies = EnemyManager::Instance()) enemies->AddEarlierKills(EnemiesAmong(counts));
}

void InGameDataCollector::SaveCollectedData(bool isWin) {
    ReportEach(QuestDataType::KilledEnemies, counts.KilledEnemies);
    ReportEach(QuestDataType::KilledBosses, counts.KilledBosses);
    ReportEach(QuestDataType::PlacedTurrets, counts.PlacedTowers);
    ReportEach(QuestDataType::AbilityUse, counts.UseAbility);
    ReportUserData(Keys::RefreshButton, counts.UseRefreshButton);
    analytics::AnalyticManager::LogCrash(
        fmt::format("{} InGameDataCollector.SaveCollectedData breadcrumb gameState={}, frame={}, timeScale={}",
                    DataHub::StackDebugPrefix, isWin ? "Win" : "Lose", Time::Frame(), Time::Scale()));
    Hub().SaveProfile();
}

} // namespace battle
