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
    Ref<Text> nameLabel;
    Ref<Text> damageLabel;
    Ref<Image> turretIcon;
    Ref<Text> multiLabel;
    Ref<Image> turretCategoryIcon;
    FIELDS(nameLabel, damageLabel, turretIcon, multiLabel, turretCategoryIcon)
};

} // namespace battle
