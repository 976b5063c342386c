#pragma once

namespace engine {

/// Spares the battery: it says how many frames a second are due, and which of them are drawn.
class FramePacer {
public:
    static constexpr int kRestingFrameRate = 30;

    /// While the game loads, the background is drawn now and then, and again for a moment at the end: what comes next
    /// must not stay unseen. A start can also wait for the player's answer for hours.
    static void SetLoading(bool value);

    /// A frame has begun. `isTouched` stands for anything that happens to the window.
    void BeginFrame(float secondsSinceLast, bool isTouched, bool hasFocus);
    /// False in the background, except while loading and for a moment after the window lost the focus, was resized or
    /// was uncovered.
    bool IsDrawn() const;
    /// `usual`, or less where the game `mayRest` and nobody has touched it for a while.
    int FrameRate(int usual, bool mayRest) const;

private:
    float untouched = 0;
    float inBackground = 0;
    float undrawn = 0;
    bool isLoading = false;
};

} // namespace engine
