#pragma once

#include <string>
#include <vector>

namespace support {

/// The time that this thread has run, which other programs on a busy machine do not lengthen.
double ThreadSeconds();

/// What the frames' own work costs, and drawing where the harness does it. Left out is the second after a scene has
/// opened, since a loading picture covers it.
class FrameCosts {
public:
    /// The harness fills it.
    static FrameCosts& OfThisGame();

    void Begin();
    void End();

    /// Milliseconds, the longest first.
    const std::vector<double>& Longest() const { return longest; }
    /// How many took longer than a desktop's frame may.
    int TooLong() const { return tooLong; }

private:
    double start = 0;
    std::string scene;
    double sceneOpened = 0;
    std::vector<double> longest;
    int tooLong = 0;
};

} // namespace support
