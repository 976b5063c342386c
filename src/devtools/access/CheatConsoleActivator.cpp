#include "devtools/access/CheatConsoleActivator.h"

#include "foundation/config/BuildConfig.h"

namespace devtools {

REGISTER_COMPONENT(CheatConsoleActivator)

void CheatConsoleActivator::OnCreated() {
    // The start-up scene switches logging on after this is made.
    Scenes::OnChanged().Subscribe(this, [this](const std::string&, const std::string&) {
        const bool isDebug = BuildConfig::Current().buildMode == BuildMode::Debug;
        if (!cheatConsoleObject && isDebug && BetterDebug::CanLog()) CheatConsoleActivate(true);
    });
}

void CheatConsoleActivator::CheatConsoleActivate(bool active) {
    if (cheatConsoleObject)
        cheatConsoleObject->SetActive(active);
    else if (active)
        cheatConsoleObject = consoleTemplate.Instantiate(Owner());
}

} // namespace devtools
