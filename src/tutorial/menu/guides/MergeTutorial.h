#pragma once

#include "data/records/CardItems.h"
#include "tutorial/menu/BaseTutorial.h"

namespace tutorial {

/// Merges three cards of the player's largest group of equal turrets.
class MergeTutorial : public BaseTutorial {
public:
    ETutorialType TutorialType() const override { return ETutorialType::Merge; }
    bool CanExecute() const override;
    Task<> RunAsync(TutorialContext ctx) override;

private:
    Task<> MergeCards(TutorialContext ctx, TurretItemPtr sample);
};

} // namespace tutorial
