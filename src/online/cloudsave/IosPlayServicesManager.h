#pragma once

#include "online/cloudsave/CloudSaveService.h"

namespace online {

/// The cloud save on the iOS platform's key-value store. Every save is committed at once, except that the loading
/// scene drops those that are not forced. After a time-out or a failed sign-in the cloud is left alone for the run.
class IosPlayServicesManager : public CloudSaveService {
public:
    using CloudSaveService::CloudSaveService;

    bool IsAuthenticated() const override;
    void LoadString(ESaveJsonKey saveName, LoadCallback onLoaded) override;
    void SaveString(ESaveJsonKey document, std::string text, SceneType currentScene, bool forceSave,
                    SaveCallback onFinished = {}) override;

private:
    void SignIn() override;
    void EnsureCloudSetup();
    void OnCloudInitializeComplete();
    void OnCloudSignedInChanged(bool signedIn);
    void OnCloudSignInFailed();
    void OnCloudLoadComplete(bool success);
    void FlushPendingLoadsWithCurrentValues();
    void CleanupCloudHandlers();
    std::optional<std::string> ReadCloudString(ESaveJsonKey document) const;
    void WriteCloudString(ESaveJsonKey document, const std::string& text, SaveCallback onFinished);

    void OnWritesAllowed(ESaveJsonKey document) override;
    void DropHeldProfile() override { heldTexts.erase(ESaveJsonKey::UserProfile); }
    void OnLoginTimedOut() override;
    void OnCloudProfileRead(const UserProfile& cloud, const UserAccount* cloudAccount) override;
    void OnNoCloudProfile() override;

    bool _cloudInitStarted = false;
    /// The store's sign-in and load events are still heeded.
    bool isListening = false;
    /// Reads wait for this: the first load has ended, or the time-out has passed.
    bool _cloudLoadCompletedOnce = false;
    bool cloudLoadFailed = false;
    std::vector<std::pair<ESaveJsonKey, LoadCallback>> _pendingLoads;
    /// The newest text of each document whose cloud copy has not been dealt with.
    std::map<ESaveJsonKey, std::string> heldTexts;
};

} // namespace online
