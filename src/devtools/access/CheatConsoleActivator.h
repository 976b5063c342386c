#pragma once

#include "devtools/Prelude.h"

namespace devtools {

/// Builds the cheat console when it is first wanted; in a development build, as soon as the game has started.
class CheatConsoleActivator : public SceneSingleton<CheatConsoleActivator> {
public:
    /// Shows or hides the console's object.
    void CheatConsoleActivate(bool active);

    void OnCreated() override;

private:
    Prefab consoleTemplate;
    FIELDS(consoleTemplate)

    Ref<SceneObject> cheatConsoleObject;
};

} // namespace devtools
