#include "menu/cards/merge/SkillMergeTabManager.h"

#include "menu/cards/collection/views/UnlockedSkillView.h"

namespace menu {

REGISTER_COMPONENT(SkillMergeTabManager)

std::vector<Ref<UnlockedSkillView>> SkillMergeTabManager::GetSkillsView(AbilityType type, RarityType rank) const {
    return FindCardViews<UnlockedSkillView>(type, rank);
}

} // namespace menu
