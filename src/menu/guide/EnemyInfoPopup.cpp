#include "menu/guide/EnemyInfoPopup.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "data/AppData.h"
#include "data/design/enemies/EnemyLevelResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/cardinfo/InfoTexts.h"
#include "menu/cards/cardinfo/StatInfoCard.h"
#include "menu/guide/OpponentView.h"

namespace menu {

REGISTER_COMPONENT(EnemyInfoPopup)

namespace {

StatList StatsAt(EnemyType type, int level) {
    const Ref<AppData> appData = AppData::Instance();
    const EnemyLevelData* row = appData->GetEnemyLevelDataAt(type, level);
    const EnemyData* enemy = appData->GetEnemyDataByType(type);
    StatList stats = row ? row->enemyStats : StatList();
    if (stats.empty() && enemy) stats = enemy->stats;
    for (StatData& stat : stats) {
        // The level rows name their stats by type, which is no text key; and an enemy's rate is no reload time.
        stat.name.clear();
        if (stat.statType == StatTypes::AttackRate) stat.statType = StatTypes::AttackSpeed;
    }
    appData->statResources->Label(stats);
    return stats;
}

} // namespace

void EnemyInfoPopup::OnCreated() {
    exitButton->onClick.Subscribe(this, app::CloseTopPopup);
    nextButton->onClick.Subscribe(this, &EnemyInfoPopup::OnNextButtonClick);
    backButton->onClick.Subscribe(this, &EnemyInfoPopup::OnBackButtonClick);
}

void EnemyInfoPopup::UpdateView(EnemyType enemyType) {
    const EnemyData* enemy = AppData::Instance()->GetEnemyDataByType(enemyType);
    if (!enemy) return BetterDebug::LogError(fmt::format("No definition of the enemy {}", enemyType));
    _currentEnemyType = enemyType;
    opponentView->UpdateView(
        {enemy->enemyName, enemy->enemyDescription, enemy->enemyIcon, enemy->classType, enemy->objectTemplate});
    ShowLevel();
}

void EnemyInfoPopup::StepLevel(int step) {
    const int level = _enemyLevel + step;
    if (level < MinLevel || level > MaxLevel) return;
    app::PlaySfx(EClipType::StandardBtn);
    _enemyLevel = level;
    ShowLevel();
}

void EnemyInfoPopup::ShowLevel() {
    levelText->SetText(InfoTexts::LevelOutOf(_enemyLevel, MaxLevel));
    backButton->SetInteractable(_enemyLevel > MinLevel);
    nextButton->SetInteractable(_enemyLevel < MaxLevel);

    const StatList stats = StatsAt(_currentEnemyType, _enemyLevel);
    for (size_t i = 0; i < statInfoCards.size(); ++i) {
        statInfoCards[i]->SetActive(i < stats.size());
        if (i >= stats.size()) continue;
        const StatData& stat = stats[i];
        statInfoCards[i]->UpdateView(AppData::Instance()->GetStatIcon(stat.statType), stat.name, stat.statValue);
    }
}

} // namespace menu
