#include "menu/cards/collection/views/LockedCardViews.h"

#include "app/sound/SoundManager.h"
#include "engine/ui/controls/Button.h"
#include "menu/MainSceneHandler.h"
#include "menu/cards/CardPopups.h"
#include "menu/cards/collection/views/CardFace.h"

namespace menu {

REGISTER_COMPONENT(TowerToUnlockView)
REGISTER_COMPONENT(SkillToUnlockView)

namespace {

template <class Card>
void OpenInfoOnClick(Button& button, CardPtr<Card> card) {
    button.onClick.Clear();
    button.onClick.Subscribe(&button, [card] {
        app::PlaySfx(EClipType::StandardBtn);
        OpenCardInfo(card, true);
        MainSceneHandler::UpdateDetails();
    });
}

} // namespace

void TowerToUnlockView::Show(const TowerToUnlockViewData& data) {
    Owner()->SetName(fmt::format("Locked-Tower-{}", EnumName(data.turretItem->turretType)));
    face->Show(data.rarityColor, data.towerSprite, data.classSprite, data.classBackground);
    face->TintClassBackground(data.classColor);
    face->SetLevelUpLook(false);
    OpenInfoOnClick(*towerButton, data.turretItem);
}

void SkillToUnlockView::Show(const SkillToUnlockViewData& data) {
    Owner()->SetName(fmt::format("Locked-Skill-{}", EnumName(data.abilityItem->abilityType)));
    face->Show(data.rarityColor, data.skillSprite, data.classSprite, data.classBackground);
    face->SetLevelUpLook(false);
    OpenInfoOnClick(*skillButton, data.abilityItem);
}

} // namespace menu
