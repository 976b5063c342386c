#pragma once

#include "menu/cards/merge/MergeTabManager.h"

namespace menu {

class UnlockedSkillView;

/// The merge screen of the ability cards.
class SkillMergeTabManager : public MergeTabManager<AbilityItem> {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::SkillMergeTabMenu; }
    /// The views that show such a card: those in the slots, then those in the grid.
    std::vector<Ref<UnlockedSkillView>> GetSkillsView(AbilityType type, RarityType rank) const;
};

} // namespace menu
