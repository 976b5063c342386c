#pragma once

#include "tutorial/menu/BaseTutorial.h"

namespace tutorial {

/// Claims the offline earnings for the first time.
class OfflineEarningTutorial : public BaseTutorial {
public:
    ETutorialType TutorialType() const override { return ETutorialType::OfflineEarning; }
    bool CanExecute() const override;
    Task<> RunAsync(TutorialContext ctx) override;
};

} // namespace tutorial
