#include "menu/cards/collection/views/UnlockedSkillView.h"

#include "app/sound/SoundManager.h"
#include "data/cards/decks/CardOperations.h"
#include "menu/cards/CardPopups.h"

namespace menu {

REGISTER_COMPONENT(UnlockedSkillView)

void UnlockedSkillView::OnButtonClick(Data viewData) {
    app::PlaySfx(EClipType::StandardBtn);
    if (IsOnMergeScreen()) {
        OfferToMerge(Owner(), viewData);
        return;
    }
    CardOperations::MarkAbilityAsSeen(viewData.AbilityItem->abilityType);
    OpenCardInfo(viewData.AbilityItem, false);
}

} // namespace menu
