#pragma once

#include "menu/cards/merge/MergeTabManager.h"

namespace menu {

class UnlockedTowerView;

/// The merge screen of the turret cards.
class TurretMergeTabManager : public MergeTabManager<TurretItem> {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::TurretMergeTabMenu; }
    /// The views that show such a card: those in the slots, then those in the grid.
    std::vector<Ref<UnlockedTowerView>> GetTurretsView(TurretType type, RarityType rank) const;
};

} // namespace menu
