#pragma once

#include "foundation/Prelude.h"

namespace features {

/// Keeps the quests' "Card Level" counter at the highest level that any owned card shows.
class CardUpgradeChecker : public Component {
public:
    static constexpr int DataHubWaitTimeoutSeconds = 10;

    static void CheckMaxLevel();

    void OnFirstFrame() override { Start(Init()); }

private:
    Task<> Init();
    Task<bool> WaitForDataHub();
};

} // namespace features
