#pragma once

#include "support/Harness.h"

#include <map>

namespace playtest {

/// Collects what is too small to read or to press, screen after screen.
class Legibility {
public:
    /// In the interface's units, where the screen is 1080 wide.
    static constexpr float kSmallestText = 30;
    static constexpr float kSmallestTarget = 110;

    /// From an object's path to its size and where it was first seen.
    using Findings = std::map<std::string, std::string>;

    /// Runs the game for one frame, to tell what has settled from what is still growing or shrinking.
    void Inspect(support::Harness& game, const std::string& picture);

    const Findings& SmallTexts() const { return smallTexts; }
    const Findings& SmallTargets() const { return smallTargets; }

private:
    Findings smallTexts;
    Findings smallTargets;
};

} // namespace playtest
