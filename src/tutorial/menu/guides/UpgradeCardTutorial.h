#pragma once

#include "tutorial/menu/BaseTutorial.h"

namespace tutorial {

/// Levels up the card that the first battle has unlocked, and fills the deck with it.
class UpgradeCardTutorial : public BaseTutorial {
public:
    ETutorialType TutorialType() const override { return ETutorialType::UpgradeCard; }
    bool CanExecute() const override;
    Task<> RunAsync(TutorialContext ctx) override;
};

} // namespace tutorial
