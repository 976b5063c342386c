#pragma once

#include "data/files/IPlayProfile.h"
#include "data/files/IProfileData.h"
#include "foundation/services/ServiceProvider.h"

#include <set>

namespace data {
struct UserAccount;
struct UserProfile;
} // namespace data

namespace online {

class RecoveryProfilePopup;

/// What the cloud saves of both platforms share: the login's continuation and time-out, and the examination of the
/// cloud copies. A valid cloud account is joined with the device's; the player is asked when the cloud profile has more
/// experience, or another one than a device's profile that is not known to be his. Another player's save stays whole
/// until then, and waits for his return after that. The work runs on the app-data object, and ends with it.
///
/// Three things say whose a save is, and a newcomer whose cloud is silent makes them differ:
/// - `CloudProfile::Owner` is the player whose progress the device's profile is, since it was last settled or, if it
///   never was, since a newcomer came;
/// - the account's `gameCenterId` is the player whose purchases are in force: at once, the one who signed in;
/// - the profile's `loan.playerId` is the player with whose purchases it last reckoned its debts.
class CloudSaveService : public Object, public IPlayProfile {
public:
    static constexpr float kLoginTimeoutSeconds = 15;

    using Dependencies = Inject<IProfileData>;
    explicit CloudSaveService(const Service<IProfileData>& profileData);

    /// The signed-in player's id.
    const std::string& UserGoogleId() const { return playerId; }

    void Login(std::function<void()> onFinished) override;
    void CancelPendingLoginCallback() override;
    void OnProfileChosen(RestoreType choice) override;
    /// Due before the cloud's profile is written over the device's, or a game that is killed in between could take it
    /// for the former player's. Throws, with nothing changed, if his save cannot be kept. A newcomer's account is not
    /// in force yet.
    static void PrepareForCloudProfile(UserProfile& cloudProfile, const UserAccount* newcomersAccount);

    static int64_t TotalExperience(const UserProfile& profile);

protected:
    static TaskHandle Run(Task<> task);
    static void RequireDocument(ESaveJsonKey document);
    /// Calls back, if there is a callback; its errors stay its own.
    static void Report(const SaveCallback& callback, bool saved);

    /// Signs in, has the cloud copies examined if that succeeds, and ends with `InvokeFinishedCallback`.
    virtual void SignIn() = 0;
    void InvokeFinishedCallback();
    /// Due before the cloud copies are examined.
    void OnSignedIn(const std::string& id);
    Task<> ExamineCloudCopies();
    /// The last examination lacked a copy that another one may find.
    bool HasUnreadCopy() const { return hasUnreadCopy; }
    bool IsPlayerChoosing() const;
    bool MayWrite(ESaveJsonKey document) const { return writable.contains(document); }

    /// The document's cloud copy has been dealt with, so what was held back may go out.
    virtual void OnWritesAllowed(ESaveJsonKey document) = 0;
    virtual void DropHeldProfile() = 0;
    virtual void OnLoginTimedOut() {}
    /// For the log. `cloudAccount` may be null.
    virtual void OnCloudProfileRead(const UserProfile& cloud, const UserAccount* cloudAccount) = 0;
    virtual void OnNoCloudProfile() {}

private:
    /// Without `isKnown`, the copy is neither taken over nor written over in this run.
    template <class Root>
    struct CloudCopy {
        bool isKnown = false;
        std::shared_ptr<Root> root;
    };

    void BeginLogin(std::function<void()> continuation);
    Task<> LoginTimeout();
    Task<std::optional<std::string>> ReadCopy(ESaveJsonKey document);
    Task<CloudCopy<UserAccount>> ReadAccount();
    Task<CloudCopy<UserProfile>> ReadProfile(std::shared_ptr<UserAccount> cloudAccount);
    std::shared_ptr<UserProfile> ParseCloudProfile(const std::string& text, const UserAccount* cloudAccount);
    void Settle(const CloudCopy<UserAccount>& account, const CloudCopy<UserProfile>& profile);
    /// Until a newcomer's own save can be read, he plays on with the device's profile; but what he buys is his.
    void HostNewcomer();
    void SettleAccount(std::shared_ptr<UserAccount> cloudAccount);
    void SettleProfile(std::shared_ptr<UserProfile> cloudProfile);
    bool IsForThePlayerToChoose(const UserProfile& ownProfile) const;
    void AskWhichToKeep(std::shared_ptr<UserProfile> ownProfile);
    void KeepDeviceProfile();
    void TakeAccountOver();
    void AllowWrites(ESaveJsonKey document);

    Ref<RecoveryProfilePopup> _recoveryProfilePopup;
    std::string playerId;
    std::function<void()> _onFinished;
    bool _hasLoginCompleted = false;
    TaskHandle loginTimeout;
    std::set<ESaveJsonKey> writable;
    bool hasUnreadCopy = false;
    /// The signed-in player's, while the device's save is still another's.
    std::shared_ptr<UserAccount> newcomersAccount;
    /// The digest of the cloud's profile.
    std::string profileInCloud;
};

} // namespace online
