#pragma once

#include "menu/cards/merge/MergeTabManager.h"

namespace menu {

/// The merge screen of the ability cards.
class SkillMergeTabManager : public MergeTabManager<AbilityItem> {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::SkillMergeTabMenu; }
};

} // namespace menu
