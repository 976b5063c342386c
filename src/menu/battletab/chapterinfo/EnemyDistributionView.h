#pragma once

#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"

namespace battle {
class ClassTypeView;
} // namespace battle

namespace engine {
class Slider;
class Text;
} // namespace engine

namespace menu {

/// A share from 0 to 1 as a whole percentage.
std::string FormatShare(float share);

/// A row of the chapter's bubble: an enemy kind with its share of the troops, or a boss.
class EnemyDistributionView : public Component {
public:
    void UpdateView(EnemyType type, float share);
    void UpdateBossView(const std::string& nameKey);

private:
    void ShowRow(const std::string& nameKey, Color barColor, float share, bool isBoss);

    Ref<battle::ClassTypeView> classTypeView;
    Ref<SceneObject> bossIcon;
    Ref<Text> enemyName, enemyPercentage;
    Ref<Slider> slider;
    FIELDS(classTypeView, bossIcon, enemyName, enemyPercentage, slider)
};

} // namespace menu
