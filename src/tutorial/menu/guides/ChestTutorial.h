#pragma once

#include "tutorial/menu/BaseTutorial.h"

namespace tutorial {

/// Unlocks and opens the chest that the first battle has left.
class ChestTutorial : public BaseTutorial {
public:
    ETutorialType TutorialType() const override { return ETutorialType::Chest; }
    bool CanExecute() const override;
    Task<> RunAsync(TutorialContext ctx) override;

    void OnFirstFrame() override;
};

} // namespace tutorial
