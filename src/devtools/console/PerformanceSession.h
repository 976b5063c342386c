#pragma once

#include "data/records/BattleBill.h"
#include "data/records/CardItems.h"
#include "devtools/Prelude.h"

namespace devtools {

/// Plays the recorded performance snapshot as the unfinished run, and afterwards puts the player's profile back.
class PerformanceSession {
public:
    void LoadPerformanceChapter();
    /// Does nothing outside a session.
    void Restore();

private:
    struct Backup {
        int chapter = 0;
        std::string levelData;
        BattleBill bill;
        Cards<TurretItem> deck, collection;
    };
    std::optional<Backup> backup;
};

} // namespace devtools
