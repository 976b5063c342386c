#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace app {

/// Makes the selected locale follow the profile at start, and switches the language on request.
class LocalizationController : public SceneSingleton<LocalizationController> {
public:
    /// The controller exists and has applied the profile's language.
    static bool IsReady();

    void OnCreated() override;
    bool Initialized() const { return _initialized; }

    /// Applies the language and reloads the texts; an empty code keeps the present one. False, with nothing changed,
    /// when no locale has the code. The profile is the caller's to update.
    bool SwitchLanguage(std::string code);

private:
    Task<> FollowProfile();

    bool _initialized = false;
};

} // namespace app
