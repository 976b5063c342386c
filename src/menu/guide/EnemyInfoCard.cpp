#include "menu/guide/EnemyInfoCard.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "battle/ui/hand/ClassTypeView.h"
#include "data/AppData.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/enums/CardTypes.h"
#include "data/enums/EnemyTypes.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/guide/BossInfoPopup.h"
#include "menu/guide/EnemyInfoPopup.h"

namespace menu {

REGISTER_COMPONENT(EnemyInfoCard)

void EnemyInfoCard::OnCreated() {
    button->onClick.Subscribe(this, &EnemyInfoCard::OpenInfo);
}

void EnemyInfoCard::UpdateView(EnemyType type) {
    _isBoss = false;
    _enemyType = type;
    if (const EnemyData* enemy = AppData::Instance()->GetEnemyDataByType(type))
        SetCardData(enemy->classType, enemy->enemyIcon, enemy->enemyName);
}

void EnemyInfoCard::UpdateView(BossType type) {
    _isBoss = true;
    _bossType = type;
    if (const BossData* boss = AppData::Instance()->GetBossDataByType(type))
        SetCardData(boss->bossClass, boss->bossPortrait, boss->bossName);
}

void EnemyInfoCard::SetCardData(ClassType classType, const Sprite& picture, const std::string& nameKey) {
    classTypeView->UpdateView(classType);
    enemyNameText->SetKey(nameKey);
    enemyImage->SetSprite(picture);
}

void EnemyInfoCard::OpenInfo() {
    using app::UIScreenName;
    app::PlaySfx(EClipType::StandardBtn);
    const auto navigation = app::NavigationManager::Instance();
    if (_isBoss)
        navigation->ShowPopup<BossInfoPopup>(UIScreenName::BossInfoPopup, {}, app::PopupMode::Stack)
            ->UpdateView(_bossType);
    else
        navigation->ShowPopup<EnemyInfoPopup>(UIScreenName::EnemyInfoPopup, {}, app::PopupMode::Stack)
            ->UpdateView(_enemyType);
}

} // namespace menu
