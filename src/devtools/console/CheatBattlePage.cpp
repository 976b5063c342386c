#include "devtools/console/CheatBattlePage.h"

#include "app/time/TimeScaleHandler.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/damage/Health.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/flow/GameTimer.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/hall/MainHall.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/enemies/BossResources.h"
#include "engine/ui/Image.h"

namespace devtools {

using namespace battle;

namespace {

constexpr int kCooldownSkipSeconds = 180;
constexpr int kFirstPath = 1;

bool IsInBattle() {
    return GameManager::IsExist() && GameManager::Instance()->IsBooted();
}

void ResetAbilityCooldown() {
    GameTimer::Instance()->AddSeconds(kCooldownSkipSeconds);
}

void DamageEnemies() {
    for (const Ref<IKillable>& enemy : GameManager::Instance()->FindExistingEnemies()) {
        if (enemy) enemy->Die();
    }
}

} // namespace

REGISTER_COMPONENT(CheatBattlePage)

void CheatBattlePage::OnCreated() {
    BindToBattle(winButton, [] { GameManager::Instance()->SetState(GameState::Win); });
    BindToBattle(loseButton, [] { GameManager::Instance()->SetState(GameState::Lose); });
    BindToBattle(addGemButton, [this] { AddGem(); });
    BindToBattle(speedUpButton, [] { app::TimeScaleHandler::Instance()->ToggleCheatSuperSpeed(); });
    BindToBattle(nextWaveButton, [] { WaveManager::Instance()->NextWave(); });
    BindToBattle(resetAbilityCooldownButton, ResetAbilityCooldown);
    BindToBattle(mainHallInvulnerableButton, [this] { MainHallInvulnerable(); });
    BindToBattle(damageEnemiesButton, DamageEnemies);
    BindToBattle(savePerformanceButton, [] { WaveManager::Instance()->SavePerformanceChapterByHotkey(); });
    BindToBattle(spawnEnemyButton, [this] { SpawnEnemy(); });
    BindToBattle(spawnBossButton, [this] { SpawnBoss(); });
    spawnWaveEnemiesButton->onClick.Subscribe(this, &CheatBattlePage::ToggleAutoSpawn);
    BindPanel(cardSuggestionPanelButton, cardSuggestionPanel);
    BindPanel(spawnerPanelButton, spawnerPanel);
    FillDropdown<EnemyType>(*enemyTypeDropdown);
    FillDropdown<BossType>(*bossTypeDropdown);
}

void CheatBattlePage::BindToBattle(Ref<Button> button, std::function<void()> command) {
    button->onClick.Subscribe(this, [command] {
        if (IsInBattle()) command();
    });
}

void CheatBattlePage::BindPanel(Ref<Button> button, Ref<SceneObject> panel) {
    button->onClick.Subscribe(this, [panel] { panel->SetActive(!panel->IsActiveSelf()); });
}

void CheatBattlePage::OnFrame() {
    if (WasTyped(" ") && IsInBattle()) SpawnEnemy();
}

void CheatBattlePage::ResetCheats() {
    cardSuggestionPanel->SetActive(false);
    spawnerPanel->SetActive(false);
    isMainHallVulnerable = true;
    _spawnWaveEnemies = true;
    ApplySwitches();
}

void CheatBattlePage::ApplySwitches() {
    if (GameManager::IsExist()) GameManager::Instance()->spawnsWaves = _spawnWaveEnemies;
    mainHallInvulnerableButton->GetImage()->SetColor(isMainHallVulnerable ? Color::White() : Color{0, 1, 1, 1});
    spawnWaveEnemiesButton->GetImage()->SetColor(_spawnWaveEnemies ? Color{0, 1, 0, 1} : Color{1, 0, 0, 1});
}

void CheatBattlePage::AddGem() const {
    Hub().AddCurrency(_gemAmount, CurrencyType::Gem, /*isIAP=*/false, SinkSourceReason::CheatConsole);
    GameUI::Instance()->UpdateCurrency();
}

void CheatBattlePage::MainHallInvulnerable() {
    const Ref<MainHall> hall = Scenes::Find<MainHall>();
    if (!hall) return;
    const Ref<Health> health = hall->HealthComponent();
    Log::Info(fmt::format("mainHallHealth : {} // _isMainHallVulnerable : {}", health->Owner()->Name(),
                          isMainHallVulnerable));
    isMainHallVulnerable = !isMainHallVulnerable;
    health->SetEnabled(isMainHallVulnerable);
    ApplySwitches();
}

void CheatBattlePage::SpawnEnemy() const {
    SpawnManager::Instance()->SpawnEnemy(Vec3(0), GetEnumValue<EnemyType>(*enemyTypeDropdown),
                                         NumberIn(*enemyLevelInput, 1), kFirstPath, /*isEpic=*/false);
}

void CheatBattlePage::SpawnBoss() const {
    const std::vector<BossLevelData> rows = AppData::Instance()->FindBossLevel();
    if (rows.empty()) return;
    SpawnManager::Instance()->SpawnBoss(Vec3(0), GetEnumValue<BossType>(*bossTypeDropdown), kFirstPath, rows.front(),
                                        NumberIn(*bossLevelInput, 1));
}

void CheatBattlePage::ToggleAutoSpawn() {
    _spawnWaveEnemies = !_spawnWaveEnemies;
    ApplySwitches();
}

} // namespace devtools
