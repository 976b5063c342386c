#pragma once

#include "data/files/IPlayProfile.h"
#include "online/cloudsave/RecoveryProfileSection.h"

namespace app {
class ConfirmationPanel;
}

namespace foundation {
class LoadingButton;
}

namespace online {

/// Shows the device's profile beside the cloud's, and lets the player keep one. Either choice stores that profile and
/// restarts the game from the boot scene. The accounts are left to the cloud save.
class RecoveryProfilePopup : public Component {
public:
    /// The chosen profile is stored, and the game must start anew with it.
    static inline Event<> OnRestart;

    /// Either account may be null: the device's falls back on the one in effect, the cloud's on the device's. The
    /// cloud's is given when the signed-in player is another than the device's; whatever he keeps goes with his own.
    void Init(std::shared_ptr<UserProfile> deviceProfile, std::shared_ptr<UserProfile> cloudProfile,
              std::shared_ptr<UserAccount> accountOfDevice, std::shared_ptr<UserAccount> accountOfCloud);
    /// A choice that gives up the better save must be confirmed.
    void ChooseDevice() { AskOrChoose(RestoreType::Device); }
    void ChooseCloud() { AskOrChoose(RestoreType::Cloud); }

    void OnCreated() override;

private:
    Task<> SwallowTouches(float seconds);
    void AskOrChoose(RestoreType choice);
    bool GivesUpTheBetter(RestoreType choice) const;
    /// It then waits for its player's return, whatever is chosen.
    bool IsDevicesAnothers() const;
    Task<> Choose(RestoreType choice);
    Task<> KeepCloud();
    Task<> KeepDevice();
    void RestartGame();
    void SetButtonsInteractable(bool interactable);
    void LogRestore(RestoreType choice) const;

    Ref<RecoveryProfileSection> onTheDevice;
    Ref<RecoveryProfileSection> onTheCloud;
    Ref<LoadingButton> buttonDevice;
    Ref<LoadingButton> buttonCloud;
    Ref<SceneObject> warning;
    Ref<SceneObject> warningOfAnothers;
    Ref<app::ConfirmationPanel> confirmation;
    Ref<SceneObject> touchShield;

    std::shared_ptr<UserProfile> _deviceData;
    std::shared_ptr<UserProfile> _cloudData;
    std::shared_ptr<UserAccount> _cloudAccount;
    ProfileSummary deviceSummary;
    ProfileSummary cloudSummary;

    FIELDS(onTheDevice, onTheCloud, buttonDevice, buttonCloud, warning, warningOfAnothers, confirmation, touchShield)
};

} // namespace online
