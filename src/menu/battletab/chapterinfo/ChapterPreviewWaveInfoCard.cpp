#include "menu/battletab/chapterinfo/ChapterPreviewWaveInfoCard.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace menu {

REGISTER_COMPONENT(ChapterPreviewWaveInfoCard)

void ChapterPreviewWaveInfoCard::UpdateView(const ChapterPreviewEnemyDto& enemy) {
    SetActive(true);
    enemyCount->SetText(fmt::format("X {}", enemy.EnemyCount));
    if (!enemy.EnemyName.empty()) titleText->SetKey(enemy.EnemyName);
    if (enemy.EnemyIcon) enemyIcon->SetSprite(enemy.EnemyIcon);
}

} // namespace menu
