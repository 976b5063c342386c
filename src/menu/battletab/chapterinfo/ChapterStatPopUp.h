#pragma once

#include "menu/battletab/ChapterTally.h"

namespace engine {
class Slider;
class Text;
} // namespace engine

namespace menu {

class EnemyDistributionView;

/// Grouped by class; the most numerous kind leads its class, and its class leads the list.
std::vector<EnemyDistributionData> GetSortedEnemyList(std::vector<EnemyDistributionData> troops);

/// Fills the battle tab's bubble with a chapter's troops, its bosses, or a title and a text.
class ChapterStatPopUp : public Component {
public:
    void Set(const std::vector<EnemyDistributionData>& troops, int enemyCount);
    void Set(const std::vector<std::string>& bossNameKeys);
    /// `advice` is a finished text.
    void Set(const std::string& titleKey, const std::string& contentKey, const std::string& advice = {});
    /// The share of the troops that walk.
    void UpdateMoveTypeSlider(float share);

private:
    /// Leaves only the title and that many rows.
    void Reset(const std::string& titleKey, size_t rowCount);

    Prefab rowTemplate;
    Ref<Text> popUpTitle, popUpText, popUpAdvice;
    Ref<SceneObject> chapterDetailGroup, moveTypeGroup;
    Ref<Text> groundPercentageText, flyPercentageText;
    Ref<Slider> moveTypeSlider;
    FIELDS(rowTemplate, popUpTitle, popUpText, popUpAdvice, chapterDetailGroup, moveTypeGroup, groundPercentageText,
           flyPercentageText, moveTypeSlider)

    std::vector<Ref<EnemyDistributionView>> enemyDistributionViewList;
};

} // namespace menu
