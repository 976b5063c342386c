/*
 * Fills the share card from a damage snapshot and from the live battle managers. The snapshot
 * gives the total and the tower rows. The header reads the wave, kills, chapter and mode at the
 * moment of the call, so the managers must still hold the run that is being shared.
 */
#include "battle/ui/results/share/ShareStatScreen.h"

#include "app/text/DynamicTexts.h"
#include "app/text/PlayerName.h"
#include "battle/GameManager.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/ui/results/share/ShareStatHeader.h"
#include "battle/ui/results/share/TurretStatInfo.h"
#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "engine/ui/Text.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"

namespace battle {

REGISTER_COMPONENT(ShareStatScreen)

void ShareStatScreen::SetupData(const DamageStatsSnapshot& snapshot) {
    _damageTitleLable->SetText(Localize("_TITLE_TOTAL_DAMAGE"));
    _damageCountLable->SetText(StringHelper::FormatLocalizeNumber(snapshot.TotalDamage, "N0"));
    FillHeader();

    // A copy, because the snapshot is const and abilities are taken out. The total above is the
    // snapshot's own and is not recomputed from the towers that remain.
    std::vector<DamageStatsEntry> towers = snapshot.Entries;
    std::erase_if(towers, [](const DamageStatsEntry& entry) { return entry.SourceKind != DamageSourceKind::Turret; });
    const std::vector<DamageStatDisplayData> rows = DamageStatsPresentationFactory::Create(towers);
    // The slots are fixed: 3 rows in 5 slots hide the last two, and 7 rows lose their last two.
    for (size_t i = 0; i < _turretStatInfoItems.size(); ++i) {
        _turretStatInfoItems[i]->SetActive(i < rows.size());
        if (i < rows.size()) _turretStatInfoItems[i]->SetData(rows[i]);
    }
}

void ShareStatScreen::FillHeader() {
    // `season` counts from zero, like the wave index below.
    const int chapter = GameManager::Instance()->CurrentChapter()->season + 1;
    _statHeader->SetData(app::PlayerDisplayName(),
                         NumberUtils::FormatAmount(WaveManager::Instance()->CurrentWaveIndex() + 1),
                         NumberUtils::FormatAmount(EnemyManager::Instance()->TotalKill()),
                         fmt::format("{} {}", Localize("Chapter"), chapter), AppData::Instance()->gameMode);
}

} // namespace battle
