#include "menu/battletab/chapterinfo/EnemyDistributionView.h"

#include "battle/ui/hand/ClassTypeView.h"
#include "data/AppData.h"
#include "data/design/cards/RarityResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/enums/EnemyTypes.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Slider.h"
#include "foundation/text/NumberUtils.h"

namespace menu {
namespace {

constexpr Color kBossColor = Color::Rgb(0xef4d55);

} // namespace

std::string FormatShare(float share) {
    return NumberUtils::FormatAmount(std::round(share * 100)) + "%";
}

REGISTER_COMPONENT(EnemyDistributionView)

void EnemyDistributionView::UpdateView(EnemyType type, float share) {
    const EnemyData* enemy = AppData::Instance()->GetEnemyDataByType(type);
    if (!enemy) return SetActive(false);
    const ClassData* enemyClass = AppData::Instance()->GetClassDataByType(enemy->classType);
    ShowRow(enemy->enemyName, enemyClass ? enemyClass->classColor : Color::White(), share, false);
    classTypeView->UpdateView(enemy->classType);
}

void EnemyDistributionView::UpdateBossView(const std::string& nameKey) {
    ShowRow(nameKey, kBossColor, 0, true);
}

void EnemyDistributionView::ShowRow(const std::string& nameKey, Color barColor, float share, bool isBoss) {
    classTypeView->SetActive(!isBoss);
    bossIcon->SetActive(isBoss);
    enemyName->SetKey(nameKey);
    enemyPercentage->SetActive(share > 0);
    enemyPercentage->SetText(FormatShare(share));
    slider->FillImage()->SetColor(barColor);
    slider->SetValue(share > 0 ? share : 1);
}

} // namespace menu
