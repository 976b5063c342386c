#pragma once

#include "devtools/console/Controls.h"

namespace devtools {

/// The console's commands on a running battle; without one they do nothing. It sits on the console's root, since the
/// space key spawns an enemy while the page is closed too.
class CheatBattlePage : public Component {
public:
    void ResetCheats();

    void OnCreated() override;
    void OnFrame() override;

private:
    void BindToBattle(Ref<Button> button, std::function<void()> command);
    void BindPanel(Ref<Button> button, Ref<SceneObject> panel);
    void AddGem() const;
    void MainHallInvulnerable();
    void SpawnEnemy() const;
    void SpawnBoss() const;
    void ToggleAutoSpawn();
    void ApplySwitches();

    Ref<Button> winButton, loseButton, addGemButton, speedUpButton, nextWaveButton, resetAbilityCooldownButton,
        mainHallInvulnerableButton, damageEnemiesButton, savePerformanceButton, cardSuggestionPanelButton,
        spawnerPanelButton, spawnEnemyButton, spawnBossButton, spawnWaveEnemiesButton;
    Ref<SceneObject> cardSuggestionPanel, spawnerPanel;
    Ref<InputField> enemyLevelInput, bossLevelInput;
    Ref<Dropdown> enemyTypeDropdown, bossTypeDropdown;
    int _gemAmount = 1000;
    FIELDS(winButton, loseButton, addGemButton, speedUpButton, nextWaveButton, resetAbilityCooldownButton,
           mainHallInvulnerableButton, damageEnemiesButton, savePerformanceButton, cardSuggestionPanelButton,
           spawnerPanelButton, spawnEnemyButton, spawnBossButton, spawnWaveEnemiesButton, cardSuggestionPanel,
           spawnerPanel, enemyLevelInput, bossLevelInput, enemyTypeDropdown, bossTypeDropdown, _gemAmount)

    bool _spawnWaveEnemies = true;
    bool isMainHallVulnerable = true;
};

} // namespace devtools
