#pragma once

#include "tutorial/menu/BaseTutorial.h"

namespace tutorial {

/// Claims the first chapter's milestones in the chapter list.
class MilestoneRewardTutorial : public BaseTutorial {
public:
    ETutorialType TutorialType() const override { return ETutorialType::MilestoneReward; }
    bool CanExecute() const override;
    Task<> RunAsync(TutorialContext ctx) override;

private:
    bool isActivated = true;
    FIELDS(isActivated)
};

} // namespace tutorial
