#pragma once

namespace data {

/// Carries the outcome of a battle back to the menu. It is not saved.
struct LastLevelData {
    bool hasPlayerLost = false;
    bool hasPlayedChapter = false;

    void ResetData() { *this = {}; }
};

} // namespace data
