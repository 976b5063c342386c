#pragma once

#include "tutorial/firstbattle/steps/TutorialStep.h"

namespace tutorial {

/// Teaches the upgrade card, which this once raises the Vulcans by two levels.
class UpgradeTurretStep : public TutorialStep {
public:
    Task<> StartSuggestCardTutorialStep5(int offer);

private:
    Task<> UpgradeTower();
    void ApplyTutorialVulcanBonusUpgrade() const;
};

} // namespace tutorial
