#include "menu/guide/EnemyGuideTab.h"

#include "data/AppData.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/enums/CardTypes.h"
#include "menu/guide/EnemyInfoCard.h"

namespace menu {

REGISTER_COMPONENT(EnemyGuideTab)

void EnemyGuideTab::UpdateView(EnemyGuideTabType type) {
    std::map<ClassType, size_t> filled;
    const auto addCard = [&](ClassType classType, auto kind) {
        if (ColumnOf(classType)) GetOrCreateCard(classType, filled[classType]++)->UpdateView(kind);
    };
    if (type == EnemyGuideTabType::Enemy) {
        for (const EnemyData& enemy : AppData::Instance()->enemyResources->enemiesData)
            addCard(enemy.classType, enemy.enemyType);
    } else {
        for (const BossData& boss : AppData::Instance()->bossResources->bossDatas)
            addCard(boss.bossClass, boss.bossType);
    }
    utilityParent->SetActive(filled.contains(ClassType::Utility));
}

Ref<SceneObject> EnemyGuideTab::ColumnOf(ClassType classType) const {
    switch (classType) {
    case ClassType::Swift:
        return swiftParent;
    case ClassType::Elemental:
        return elementalParent;
    case ClassType::Vanguard:
        return vanguardParent;
    case ClassType::Utility:
        return utilityParent;
    default:
        return {};
    }
}

Ref<EnemyInfoCard> EnemyGuideTab::GetOrCreateCard(ClassType classType, size_t index) {
    std::vector<Ref<EnemyInfoCard>>& column = cards[classType];
    while (column.size() <= index)
        column.push_back(cardTemplate.Instantiate<EnemyInfoCard>(ColumnOf(classType)));
    return column[index];
}

} // namespace menu
