#pragma once

#include "tutorial/messages/BaseIngameTutorial.h"

namespace tutorial {

/// Spare: the message about the limit on card offers. It stays on screen after play has resumed.
class SuggestLimitTutorial : public BaseIngameTutorial {
public:
    using BaseIngameTutorial::ExitState;

    void EnterState() override {}
    void EnterState(TurretType) override {}
    Task<> IEnterState() override;
    void ExitState(bool fromUpgrade) override;
    void ShowMessage() override;
    bool CanShowTutorial() const override { return true; }

private:
    int chapter = 0;
    Ref<Transform> spawnPoin;
    FIELDS(chapter, spawnPoin)
};

} // namespace tutorial
