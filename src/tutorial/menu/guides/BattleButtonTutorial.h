#pragma once

#include "tutorial/menu/BaseTutorial.h"

namespace tutorial {

/// Points the way to the Battle button, and leaves the player free to do anything else.
class BattleButtonTutorial : public BaseTutorial {
public:
    ETutorialType TutorialType() const override { return ETutorialType::Battle; }
    bool CanExecute() const override;
    bool UsesContextFlow() const override { return false; }
    bool LocksNavigation() const override { return false; }
    void EnterTutorial() override;
    void FinishTutorial() override;

private:
    void StopPointing();
    void PointAgain();
    Task<> FocusBattleTabButton();
    Task<> FocusBattleButton();
};

} // namespace tutorial
