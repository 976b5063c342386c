#pragma once

#include "battle/ui/results/stats/DamageStatsPresentationFactory.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace battle {

/// One tower type on the share card.
class TurretStatInfo : public Component {
public:
    void SetData(const DamageStatDisplayData& row);

private:
    Ref<Text> _nameLable;
    Ref<Text> _damageLable;
    Ref<Image> _turretIcon;
    Ref<Text> _multiLable;
    Ref<Image> _turrentCategoryIcon;
    FIELDS(_nameLable, _damageLable, _turretIcon, _multiLable, _turrentCategoryIcon)
};

} // namespace battle
