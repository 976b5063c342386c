#pragma once

#include "tutorial/menu/BaseTutorial.h"

namespace tutorial {

/// Claims the day's free coins and free gems in the shop.
class FreeGemTutorial : public BaseTutorial {
public:
    ETutorialType TutorialType() const override { return ETutorialType::FreeGem; }
    bool CanExecute() const override;
    Task<> RunAsync(TutorialContext ctx) override;
};

} // namespace tutorial
