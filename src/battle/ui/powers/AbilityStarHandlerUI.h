#pragma once

#include "foundation/Prelude.h"

namespace battle {

class AbilityStarUI;

/// The row of stars on an ability's button: one for the ability itself, and one for each in-battle upgrade.
class AbilityStarHandlerUI : public Component {
public:
    bool IsInitialized() const { return !stars.empty(); }
    /// Makes the stars, and lights the first.
    void Init(int max);
    /// Earns the stars that are still dark, up to that upgrade.
    void ShowUpgrades(int upgradeLevel);
    int ShownUpgrades() const { return upgrade; }

private:
    Prefab starTemplate;
    Ref<SceneObject> starPlace;
    FIELDS(starTemplate, starPlace)

    std::vector<Ref<AbilityStarUI>> stars;
    int upgrade = 0;
};

} // namespace battle
