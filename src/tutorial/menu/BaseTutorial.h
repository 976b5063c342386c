#pragma once

#include "engine/core/Task.h"
#include "engine/scene/Component.h"
#include "foundation/Prelude.h"
#include "tutorial/menu/TutorialContext.h"

#include <stdexcept>

namespace tutorial {

/// Each value is also the id under which older saves list the tutorial.
ENUM(ETutorialType, None = 0, Chest = 1, FreeGem = 2, UpgradeCard = 3, UpgradeSkill = 4, Merge = 5, OfflineEarning = 6,
     MilestoneReward = 7, Battle = 8)

/// Ends a tutorial that cannot go on; it is offered again on the next visit to the menu.
class TutorialAbortException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Ends a tutorial that is no longer due, such as one that needs a connection. That is no fault.
struct TutorialLapsed {};

/// One guided tour of a menu feature. It either states its steps in `RunAsync`, or drives the manager itself from
/// `EnterTutorial`.
class BaseTutorial : public Component {
public:
    virtual ETutorialType TutorialType() const = 0;
    virtual bool CanExecute() const = 0;
    virtual bool UsesContextFlow() const { return true; }
    virtual bool LocksNavigation() const { return true; }
    virtual Task<> RunAsync(TutorialContext ctx);
    virtual void EnterTutorial() {}
    /// Its clean-up, once it has been completed or called off.
    virtual void FinishTutorial() {}

    std::string Key() const;
    bool IsDone() const;
    /// Records it in the profile, and saves.
    void MarkCompleted() const;

protected:
    void LogStart() const;
    void LogComplete() const;
    static void LogTutorialAction(const std::string& eventName);
};

} // namespace tutorial
