#pragma once

#include "support/Finger.h"

namespace support {

/// A finger that knows the battle screen: it waits for things to come to rest, and pans to what it cannot reach.
class BoardFinger {
public:
    explicit BoardFinger(Harness& game) : game(game) {}

    /// False when the control did not come to rest within reach.
    bool Press(Finger::Target control);
    bool Press(std::string_view path);
    /// Rests on a point of the board for that long. False when it cannot be brought into view.
    bool Touch(engine::Vec3 point, double seconds = 0);
    /// Pans until no control and no edge of the screen is in the way.
    bool BringIntoView(engine::Vec3 point);
    void Back() { finger.Back(); }

private:
    void WaitForCamera();
    void PanTowards(engine::Vec3 point);

    Harness& game;
    Finger finger{game};
    /// Looking a control up by name walks the whole scene.
    std::map<std::string, engine::Ref<engine::SceneObject>, std::less<>> controls;
};

} // namespace support
