#pragma once

#include "menu/cards/collection/views/OwnedCardView.h"

namespace menu {

/// An owned tower card. Its template, "cards/TowerCard", takes any size.
class UnlockedTowerView : public OwnedCardView<data::TurretItem> {
public:
    /// Raised after every click, also in edit mode.
    Event<Ref<UnlockedTowerView>> OnClicked;

    const TurretItemPtr& TurretItem() const { return ShownCard(); }
    /// The deck editor tilts its cards while the player chooses one to replace.
    bool InEditMode() const { return GetTransform()->LocalRotation().z != 0; }
    void OnButtonClick(Data viewData);

private:
    void OnClick() override;
};

} // namespace menu
