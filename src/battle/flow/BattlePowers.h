#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/DeckItemTypes.h"
#include "foundation/Prelude.h"

namespace battle {

class BaseAbility;
class BaseBooster;

/// Creates the run's abilities and boosters, and selects, cancels and fires them for the battle screen's buttons.
class BattlePowers : public Component {
public:
    void InitAbility();
    void InitBooster();
    const std::vector<Ref<BaseAbility>>& SelectedAbilities() const { return selectedAbilities; }
    const std::vector<Ref<BaseBooster>>& SelectedBoosters() const { return selectedBoosters; }

    void SelectAbility(AbilityType type);
    void CancelSelectedAbiliy(AbilityType type);
    void CancelAimedAbility() { CancelSelectedAbiliy(selectedAbilityType); }
    void SelectBooster(BoosterType type);
    /// Those that are acting are left to finish.
    void DeactivateAbilities();

private:
    Ref<BaseAbility> FindAbility(AbilityType type) const;

    /// The booster buttons to show.
    std::vector<BoosterType> selectedBoosterType;
    FIELDS(selectedBoosterType)

    std::vector<Ref<BaseAbility>> selectedAbilities;
    std::vector<Ref<BaseBooster>> selectedBoosters;
    AbilityType selectedAbilityType = AbilityType::None;
};

} // namespace battle
