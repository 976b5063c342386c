#include "menu/cards/collection/deck/SmallAbilityView.h"

#include "app/dialogs/AppUI.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"
#include "menu/cards/collection/views/CardDisplay.h"
#include "menu/cards/collection/views/CardPopups.h"

namespace menu {

REGISTER_COMPONENT(SmallAbilityView)

void SmallAbilityView::OnBound() {
    skillButton->onClick.Subscribe(this, &SmallAbilityView::OnClick);
}

void SmallAbilityView::Show(const UnlockedSkillViewData& data) {
    _state = AbilitySlotState::Filled;
    _abilityItem = data.AbilityItem;
    Owner()->SetName(fmt::format("Unlocked-Skill-{}", EnumName(_abilityItem->abilityType)));
    skillImage->SetSprite(data.Skill);
    skillImage->SetAlpha(1);
    skillBackGroundImage->SetColor(data.RarityColor);
    levelView->SetActive(true);
    levelText->SetText(NumberUtils::FormatAmount(_abilityItem->level + 1));
    levelUpView->SetActive(HasPrintsForNextLevel(*_abilityItem));
}

void SmallAbilityView::ShowVacant(AbilitySlotState vacancy, const Sprite& picture, Color background,
                                  float pictureAlpha) {
    _state = vacancy;
    _abilityItem = nullptr;
    Owner()->SetName(fmt::format("Skill-Slot-{}", EnumName(_state)));
    skillImage->SetSprite(picture);
    skillImage->SetAlpha(pictureAlpha);
    skillBackGroundImage->SetColor(background);
    levelView->SetActive(false);
    levelUpView->SetActive(false);
}

void SmallAbilityView::OnClick() {
    if (_state == AbilitySlotState::Empty) {
        app::PlaySfx(EClipType::StandardBtn);
        return;
    }
    if (IsLocked()) {
        app::PlaySfx(EClipType::LockButton);
        app::ShowToast(app::Localize("_MSG_FINISH_CHAPTER_THREE"));
    } else if (!InEditMode()) {
        app::PlaySfx(EClipType::StandardBtn);
        OpenCardInfo(_abilityItem, false);
    }
    OnClicked(this);
}

} // namespace menu
