#pragma once

#include "data/enums/ESaveJsonKey.h"
#include "foundation/Prelude.h"
#include "foundation/scene/MyScene.h"

namespace data {

/// Which profile the player keeps when the cloud's is ahead of the device's.
ENUM(RestoreType, None = 0, Cloud = 1, Device = 2)

/// Keeps copies of the profile and the account in the platform's cloud. A document is written only after its cloud
/// copy was examined, so that better progress is never overwritten unseen.
class IPlayProfile {
public:
    /// Gets an empty text when there is no copy, and nothing on failure.
    using LoadCallback = std::function<void(std::optional<std::string>)>;
    /// Told whether this very text reached the cloud.
    using SaveCallback = std::function<void(bool)>;

    virtual ~IPlayProfile() = default;

    virtual bool IsAuthenticated() const = 0;
    virtual void CancelPendingLoginCallback() = 0;
    virtual void LoadString(ESaveJsonKey saveName, LoadCallback onLoaded) = 0;
    /// Signs in and examines the cloud copies. `onFinished` runs at most once, after 15 seconds at the latest, and
    /// not at all when the recovery popup takes over.
    virtual void Login(std::function<void()> onFinished) = 0;
    virtual void SaveString(ESaveJsonKey document, std::string text, SceneType currentScene, bool forceSave,
                            SaveCallback onFinished = {}) = 0;
    /// Ends the wait for the player's choice: the device's profile may now be written, or is dropped.
    virtual void OnProfileChosen(RestoreType choice) = 0;
};

} // namespace data
