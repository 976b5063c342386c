/*
 * Shows the waiting card in one of two previews and reports where that preview stands. Both Show
 * methods go through Open, which activates one preview and hides the other;
 * GetPreviewWorldPosition tells by the same active flag which one to measure.
 */
#include "menu/cards/collection/deck/SwapSelectionView.h"

#include "app/text/DynamicTexts.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "menu/cards/collection/views/UnlockedSkillView.h"
#include "menu/cards/collection/views/UnlockedTowerView.h"

namespace menu {

REGISTER_COMPONENT(SwapSelectionView)

void SwapSelectionView::ShowTurret(const UnlockedTowerViewData& card) {
    Open(true);
    turretPreview->UpdateOnlyView(card);
}

void SwapSelectionView::ShowAbility(const UnlockedSkillViewData& card) {
    Open(false);
    abilityPreview->UpdateOnlyView(card);
}

void SwapSelectionView::Open(bool withTurret) {
    SetActive(true);
    instructionText->SetText(Localize("_SELECT_CARD_TO_REPLACE"));
    turretPreview->SetActive(withTurret);
    abilityPreview->SetActive(!withTurret);
}

Vec3 SwapSelectionView::GetPreviewWorldPosition() const {
    // The banner may have been opened in this very frame, so the layout is brought up to date
    // before the position is read.
    Canvas::ForceUpdateCanvases();
    return (turretPreview->IsActive() ? turretPreview->GetTransform() : abilityPreview->GetTransform())->Position();
}

} // namespace menu
