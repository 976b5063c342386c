#pragma once

#include "battle/damage/DamageStatsService.h"

namespace engine {
class ScrollView;
class Text;
} // namespace engine

namespace battle {

class DamageStatDisplayerBlockView;

/// The run's total damage, over a list with a block for each tower type and ability.
class DamageStatsPanelView : public Component {
public:
    void Render(const DamageStatsSnapshot& snapshot);
    void Clear();

private:
    Ref<Text> totalDamageText;
    Ref<ScrollView> scrollRect;
    Prefab blockTemplate;
    FIELDS(totalDamageText, scrollRect, blockTemplate)

    std::vector<Ref<DamageStatDisplayerBlockView>> blockPool;
};

} // namespace battle
