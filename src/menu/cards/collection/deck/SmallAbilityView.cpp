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
    state = AbilitySlotState::Filled;
    abilityItem = data.AbilityItem;
    Owner()->SetName(fmt::format("Unlocked-Skill-{}", EnumName(abilityItem->abilityType)));
    skillImage->SetSprite(data.Skill);
    skillBackGroundImage->SetColor(data.RarityColor);
    levelView->SetActive(true);
    levelText->SetText(NumberUtils::FormatAmount(abilityItem->level + 1));
    levelUpView->SetActive(HasPrintsForNextLevel(*abilityItem));
}

void SmallAbilityView::ShowVacant(AbilitySlotState vacancy, const Sprite& picture) {
    state = vacancy;
    abilityItem = nullptr;
    Owner()->SetName(fmt::format("Skill-Slot-{}", EnumName(state)));
    skillImage->SetSprite(picture);
    skillBackGroundImage->SetColor(vacantColor);
    levelView->SetActive(false);
    levelUpView->SetActive(false);
}

void SmallAbilityView::OnClick() {
    if (state == AbilitySlotState::Empty) {
        app::PlaySfx(app::EClipType::StandardBtn);
        return;
    }
    if (IsLocked()) {
        app::PlaySfx(app::EClipType::LockButton);
        app::ShowToast(app::Localize("_MSG_FINISH_CHAPTER_THREE"));
    } else if (!InEditMode()) {
        app::PlaySfx(app::EClipType::StandardBtn);
        OpenCardInfo(abilityItem, false);
    }
    OnClicked(this);
}

} // namespace menu
