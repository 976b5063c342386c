#pragma once

#include "data/enums/BoardTypes.h"
#include "devtools/Prelude.h"

namespace engine {
class Button;
}

namespace devtools {

/// The console's panel that replaces the battle's card offer with one of the tester's choice, or stops the offers.
class CheatConsoleCardSuggestion : public Component {
public:
    using Keys = std::vector<std::string>;
    static constexpr int SuggestionSize = 3;

    /// No type repeats until only one is left.
    static Keys PickRandomRoadCards(std::vector<RoadType> pool);

    void ResetCardSuggestionState() { SetCardSuggestionsEnabled(true); }

    void OnCreated() override;

private:
    void BindOffer(Ref<Button> button, std::function<Keys()> build);
    void SetCardSuggestionsEnabled(bool value);

    Ref<Button> turretCardGroup1, turretCardGroup2, turretUpgradeGroup1, turretUpgradeGroup2, abilityUpgrade, misc,
        road, forceSuggestButton, cardSuggestionToggleButton;
    FIELDS(turretCardGroup1, turretCardGroup2, turretUpgradeGroup1, turretUpgradeGroup2, abilityUpgrade, misc, road,
           forceSuggestButton, cardSuggestionToggleButton)

    bool _cardSuggestionsEnabled = true;
};

} // namespace devtools
