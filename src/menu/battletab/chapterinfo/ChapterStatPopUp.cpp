#include "menu/battletab/chapterinfo/ChapterStatPopUp.h"

#include "data/AppData.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/enums/CardTypes.h"
#include "data/enums/EnemyTypes.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Slider.h"
#include "menu/battletab/chapterinfo/EnemyDistributionView.h"

namespace menu {
namespace {

ClassType ClassOf(const EnemyDistributionData& troop) {
    const EnemyData* enemy = AppData::Instance()->GetEnemyDataByType(troop.EnemyType);
    return enemy ? enemy->classType : ClassType::None;
}

float Share(int part, int total) {
    return total >= 1 ? static_cast<float>(part) / static_cast<float>(total) : 0;
}

} // namespace

std::vector<EnemyDistributionData> GetSortedEnemyList(std::vector<EnemyDistributionData> troops) {
    std::ranges::stable_sort(troops, std::greater(), &EnemyDistributionData::EnemyCount);
    for (auto rest = troops.begin(); rest != troops.end();) {
        const ClassType leading = ClassOf(*rest);
        rest = std::stable_partition(rest, troops.end(), [&](const auto& troop) { return ClassOf(troop) == leading; });
    }
    return troops;
}

REGISTER_COMPONENT(ChapterStatPopUp)

void ChapterStatPopUp::Reset(const std::string& titleKey, size_t rowCount) {
    popUpTitle->SetKey(titleKey);
    popUpText->SetActive(false);
    popUpAdvice->SetActive(false);
    moveTypeGroup->SetActive(false);
    chapterDetailGroup->SetActive(rowCount > 0);
    while (enemyDistributionViewList.size() < rowCount)
        enemyDistributionViewList.push_back(rowTemplate.Instantiate<EnemyDistributionView>(chapterDetailGroup));
    for (size_t i = 0; i < enemyDistributionViewList.size(); ++i)
        enemyDistributionViewList[i]->SetActive(i < rowCount);
}

void ChapterStatPopUp::Set(const std::vector<EnemyDistributionData>& troops, int enemyCount) {
    Reset("Troops", troops.size());
    size_t row = 0;
    int walkers = 0;
    for (const EnemyDistributionData& troop : GetSortedEnemyList(troops)) {
        enemyDistributionViewList[row++]->UpdateView(troop.EnemyType, Share(troop.EnemyCount, enemyCount));
        walkers += troop.GroundEnemyCount;
    }
    moveTypeGroup->SetActive(true);
    groundPercentageText->SetText(FormatShare(Share(walkers, enemyCount)));
    flyPercentageText->SetText(FormatShare(Share(enemyCount - walkers, enemyCount)));
    UpdateMoveTypeSlider(Share(walkers, enemyCount));
}

void ChapterStatPopUp::UpdateMoveTypeSlider(float share) {
    moveTypeSlider->SetValue(share);
}

void ChapterStatPopUp::Set(const std::vector<std::string>& bossNameKeys) {
    Reset("Bosses", bossNameKeys.size());
    for (size_t i = 0; i < bossNameKeys.size(); ++i)
        enemyDistributionViewList[i]->UpdateBossView(bossNameKeys[i]);
}

void ChapterStatPopUp::Set(const std::string& titleKey, const std::string& contentKey, const std::string& advice) {
    Reset(titleKey, 0);
    popUpText->SetActive(true);
    popUpText->SetKey(contentKey);
    popUpAdvice->SetActive(!advice.empty());
    popUpAdvice->SetText(advice);
}

} // namespace menu
