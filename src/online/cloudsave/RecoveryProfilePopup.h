#pragma once

#include "data/files/IPlayProfile.h"
#include "online/cloudsave/RecoveryProfileSection.h"

namespace foundation {
class LoadingButton;
}

namespace online {

/// Shows the device's profile beside a cloud profile that is further on, and lets the player keep one. Either
/// choice stores that profile and restarts the game from the boot scene.
class RecoveryProfilePopup : public Component {
public:
    /// The chosen profile is stored, and the game must start anew with it.
    static inline Event<> OnRestart;

    /// Either account may be null: the device's falls back on the one in effect, the cloud's on the device's.
    void Init(std::shared_ptr<UserProfile> deviceProfile, std::shared_ptr<UserProfile> cloudProfile,
              std::shared_ptr<UserAccount> accountOfDevice, std::shared_ptr<UserAccount> accountOfCloud);
    void ChooseDevice() { Start(Choose(RestoreType::Device)); }
    void ChooseCloud() { Start(Choose(RestoreType::Cloud)); }

    void OnCreated() override;

private:
    Task<> Choose(RestoreType choice);
    Task<> KeepCloud();
    Task<> KeepDevice();
    void RestartGame();
    void SetButtonsInteractable(bool interactable);
    void LogRestore(RestoreType choice) const;
    ProfileSummary DeviceSummary() const;
    ProfileSummary CloudSummary() const;

    Ref<RecoveryProfileSection> onTheDevice;
    Ref<RecoveryProfileSection> onTheCloud;
    Ref<LoadingButton> buttonDevice;
    Ref<LoadingButton> buttonCloud;

    std::shared_ptr<UserProfile> _deviceData;
    std::shared_ptr<UserProfile> _cloudData;
    std::shared_ptr<UserAccount> _deviceAccount;
    std::shared_ptr<UserAccount> _cloudAccount;

    FIELDS(onTheDevice, onTheCloud, buttonDevice, buttonCloud)
};

} // namespace online
