#include "menu/cards/collection/views/UnlockedTowerView.h"

#include "app/sound/SoundManager.h"
#include "data/cards/decks/CardOperations.h"
#include "foundation/logging/OrvCrashDebug.h"
#include "menu/cards/CardPopups.h"

namespace menu {

REGISTER_COMPONENT(UnlockedTowerView)

void UnlockedTowerView::OnClick() {
    if (!InEditMode()) OnButtonClick(BoundData());
    OnClicked(this);
}

void UnlockedTowerView::OnButtonClick(Data viewData) {
    app::PlaySfx(EClipType::StandardBtn);
    if (IsOnMergeScreen()) {
        OfferToMerge(Owner(), viewData);
        return;
    }
    const TurretItemPtr tapped = viewData.TurretItem;
    CardOperations::MarkTurretAsSeen(tapped->turretType);
    const std::string details = fmt::format("turretType={}, level={}", EnumName(tapped->turretType), tapped->level);
    OrvCrashDebug::Log(
        fmt::format("UnlockedTowerView.OnButtonClick START {}, menu={}", details, EnumName(CurrentMenuName())));
    OpenCardInfo(tapped, false);
    OrvCrashDebug::Log("UnlockedTowerView.OnButtonClick END " + details);
}

} // namespace menu
