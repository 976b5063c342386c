#pragma once

namespace engine {

/// Spares the battery: it says how many frames a second are due, and which of them are drawn.
class FramePacer {
public:
    static constexpr int kRestingFrameRate = 30;

    /// Has the background drawn as well, as while the game loads: what comes next must not stay unseen.
    static void SetDrawsInBackground(bool value);

    /// A frame has begun. `isTouched` stands for anything that happens to the window.
    void BeginFrame(float secondsSinceLast, bool isTouched, bool hasFocus);
    /// False in the background, except for a moment after the window lost the focus, was resized or was uncovered.
    bool IsDrawn() const;
    /// `usual`, or less where the game `mayRest` and nobody has touched it for a while.
    int FrameRate(int usual, bool mayRest) const;

private:
    float untouched = 0;
    float inBackground = 0;
};

} // namespace engine
