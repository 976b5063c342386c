#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace engine {
class RectTransform;
}

namespace tutorial {

class TutorialClickGate;

/// What a player may touch in the menu while a tutorial is due or running: the blocker over the screen, and the lock
/// on swiping and on the tabs.
class MenuInputLock : public Component {
public:
    void FreeTouches();
    void BlockTouches(bool passThroughPopups);
    void AllowOnly(Ref<RectTransform> target);
    void LockNavigation();
    void UnlockNavigation();

private:
    void ApplyNavigationLock() const;

    /// Its object is the blocker.
    Ref<TutorialClickGate> clickGate;
    FIELDS(clickGate)

    bool _navigationLocked = false;
};

} // namespace tutorial
