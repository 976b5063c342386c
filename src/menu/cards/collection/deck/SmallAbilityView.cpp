/*
 * Draws one ability slot and reacts to its clicks. Show fills the slot from view data, while
 * EmptyButton and LockButton go through ShowVacant; both paths set the state before the card, the
 * picture and the level marks. OnClick branches on that state, and a slot not drawn yet counts as
 * empty.
 */
#include "menu/cards/collection/deck/SmallAbilityView.h"

#include "app/AppUI.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"
#include "menu/cards/CardPopups.h"
#include "menu/cards/collection/views/CardDisplay.h"

namespace menu {

REGISTER_COMPONENT(SmallAbilityView)

void SmallAbilityView::OnBound() {
    skillButton->onClick.Subscribe(this, &SmallAbilityView::OnClick);
}

void SmallAbilityView::Show(const UnlockedSkillViewData& data) {
    SetState(AbilitySlotState::Filled);
    _abilityItem = data.AbilityItem;
    Owner()->SetName(fmt::format("Unlocked-Skill-{}", EnumName(_abilityItem->abilityType)));
    skillImage->SetSprite(data.Skill);
    skillBackGroundImage->SetColor(data.RarityColor);
    levelView->SetActive(true);
    // Levels are stored from zero, so a stored 0 is shown as 1.
    levelText->SetText(NumberUtils::FormatAmount(_abilityItem->level + 1));
    levelUpView->SetActive(HasPrintsForNextLevel(*_abilityItem));
}

/// Without its slab and faint, an empty slot looks like the towers' free places: there is nothing to press.
void SmallAbilityView::SetState(AbilitySlotState state) {
    _state = state;
    const bool isEmpty = state == AbilitySlotState::Empty;
    skillBackGroundImage->SetActive(!isEmpty);
    skillImage->SetAlpha(isEmpty ? 0.3f : 1);
}

void SmallAbilityView::ShowVacant(AbilitySlotState vacancy, const Sprite& picture) {
    // The name below is built from _state, so the new state has to be in place first.
    SetState(vacancy);
    _abilityItem = nullptr;
    Owner()->SetName(fmt::format("Skill-Slot-{}", EnumName(_state)));
    skillImage->SetSprite(picture);
    skillBackGroundImage->SetColor(vacantColor);
    levelView->SetActive(false);
    levelUpView->SetActive(false);
}

void SmallAbilityView::OnClick() {
    if (_state == AbilitySlotState::Empty) {
        app::PlaySfx(EClipType::StandardBtn);
        return;
    }
    // A locked slot has no card, so this test must come before the branch that opens the card's
    // info.
    if (IsLocked()) {
        app::PlaySfx(EClipType::LockButton);
        app::ShowToast(Localize("_MSG_FINISH_CHAPTER_THREE"));
    } else if (!InEditMode()) {
        // In edit mode, told by a non-zero z rotation, the click is silent here and left to the
        // listeners of OnClicked.
        app::PlaySfx(EClipType::StandardBtn);
        OpenCardInfo(_abilityItem, false);
    }
    OnClicked(this);
}

} // namespace menu
