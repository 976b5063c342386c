#pragma once

#include "tutorial/menu/BaseTutorial.h"

namespace tutorial {

/// Buys the first upgrade of the main hall.
class SkillUpgradeTutorial : public BaseTutorial {
public:
    ETutorialType TutorialType() const override { return ETutorialType::UpgradeSkill; }
    bool CanExecute() const override;
    Task<> RunAsync(TutorialContext ctx) override;
};

} // namespace tutorial
