#pragma once

#include "online/cloudsave/CloudSaveService.h"

namespace platform {
class SavedGames;
}

namespace online {

/// The cloud save on the Android platform's saved games. An account or a forced profile is written at once, any
/// other profile by a loop that runs once a minute and also retries what failed, the sign-in included. The newest text
/// wins.
class PlayServicesManager : public CloudSaveService {
public:
    static constexpr float CooldownSave = 60;

    struct PendingCloudSave {
        std::string Data;
        SaveCallback OnFinished;
        /// It goes out as soon as it may, without waiting for the loop.
        bool isUrgent = false;
    };

    using CloudSaveService::CloudSaveService;

    /// Starts the write loop.
    void Initialization();
    std::shared_ptr<const PendingCloudSave> GetPendingSave(ESaveJsonKey document) const;

    bool IsAuthenticated() const override { return isAuthenticated; }
    void LoadString(ESaveJsonKey saveName, LoadCallback onLoaded) override;
    void SaveString(ESaveJsonKey document, std::string text, SceneType currentScene, bool forceSave,
                    SaveCallback onFinished = {}) override;

private:
    struct Slot {
        std::shared_ptr<PendingCloudSave> pending;
        /// One write at a time, or the older could land last.
        bool isWriting = false;
    };

    Slot& SlotOf(ESaveJsonKey document) { return slots.at(static_cast<size_t>(document)); }
    void SignIn() override;
    void CatchUp();
    Task<> SignInAndExamine(bool mayAsk);
    Task<bool> Authenticate(bool mayAsk);
    Task<> ProcessAuthentication(bool signedIn);
    Task<> Load(ESaveJsonKey document, LoadCallback onLoaded);
    Task<> CooldownSequence();
    void CheckForSave();
    void ExecuteIfUrgent(ESaveJsonKey document);
    void ExecuteSave(ESaveJsonKey document);
    Task<> Write(ESaveJsonKey document, std::shared_ptr<PendingCloudSave> save);
    void CompleteSaveAttempt(ESaveJsonKey document, const std::shared_ptr<PendingCloudSave>& save, bool saved);

    void OnWritesAllowed(ESaveJsonKey document) override { ExecuteIfUrgent(document); }
    void DropHeldProfile() override { SlotOf(ESaveJsonKey::UserProfile).pending.reset(); }
    void OnCloudProfileRead(const UserProfile& cloud, const UserAccount* cloudAccount) override;

    TaskHandle signIn;
    bool isAuthenticated = false;
    /// The last sign-in failed, and nobody has refused it.
    bool isCutOff = false;
    std::array<Slot, 2> slots;
};

} // namespace online
