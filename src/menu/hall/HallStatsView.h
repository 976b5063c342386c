#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Text;
}

namespace menu {

/// What the main hall has at present, above the chain of its upgrades.
class HallStatsView : public Component {
public:
    void Refresh();

private:
    Ref<Text> health;
    Ref<Text> damage;
    Ref<Text> attackSpeed;
    FIELDS(health, damage, attackSpeed)
};

} // namespace menu
