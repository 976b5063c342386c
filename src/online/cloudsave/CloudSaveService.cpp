#include "online/cloudsave/CloudSaveService.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/save/CoverDebts.h"
#include "data/save/KeptSaves.h"
#include "foundation/encoding/Digest.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"
#include "online/AnswerOf.h"
#include "online/cloudsave/CloudAccount.h"
#include "online/cloudsave/CloudProfile.h"
#include "online/cloudsave/RecoveryProfilePopup.h"
#include "platform/Files.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace online {
namespace {

void LogFetchFailure(const std::exception& error) {
    BetterDebug::LogError(fmt::format("OnFetchProfile failed: {}", error.what()));
}

/// The cloud profile that the player has given up. It may stay there for a while, and is not offered again.
constexpr auto kGivenUpKey = "CloudProfileGivenUp";

/// Earlier versions kept the loan beside the profile.
void TakeInOldLoan() {
    platform::Preferences& preferences = *Device().preferences;
    const auto keyOf = [](CurrencyType currency) { return "CloudProfileLent" + EnumName(currency); };
    AccountLoan loan{.playerId = CurrentAccount().gameCenterId.value_or("")};
    for (const CurrencyType currency : EnumValues<CurrencyType>()) {
        if (const int amount = preferences.GetInt(keyOf(currency))) loan.amounts[currency] = amount;
    }
    if (loan.amounts.empty()) return;
    if (CurrentProfile().loan.playerId.empty()) CurrentProfile().loan = loan;
    if (!Hub().WriteProfileNow()) return;
    for (const auto& [currency, amount] : loan.amounts)
        preferences.DeleteKey(keyOf(currency));
}

/// The profile is on disk before it is noted as his, or nobody would cover them after a kill.
void CoverDebts() {
    if (!data::CoverDebts(CurrentProfile(), CurrentAccount())) return;
    for (const CurrencyType currency : EnumValues<CurrencyType>())
        DataHub::OnCurrencyBalanceChanged(currency);
    if (Hub().WriteProfileNow()) Hub().SaveProfile();
}

std::string DigestOf(const std::shared_ptr<UserProfile>& profile) {
    return Digest::ToHex(Digest::Sha256(ToJson(profile).Dump()));
}

/// The cloud may lack the last of what its player did here before another one took over.
std::shared_ptr<UserProfile> FindOwnProfile(std::shared_ptr<UserProfile> inCloud, const std::string& playerId) {
    const auto kept = KeptSaves::FindProfile(playerId);
    const auto progressIn = [](const UserProfile& profile) {
        return std::pair(CloudSaveService::TotalExperience(profile), profile.TotalPlayTimeInSeconds);
    };
    return kept && (!inCloud || progressIn(*kept) > progressIn(*inCloud)) ? kept : inCloud;
}

/// For a cloud copy that is about to be written over, though it may be worth something.
bool TryKeep(ESaveJsonKey document, const std::string& text) {
    try {
        Device().files->Replace(EnumName(document) + ".json.cloud", text);
        return true;
    } catch (const std::exception& error) {
        LogFetchFailure(error);
        return false;
    }
}

Ref<RecoveryProfilePopup> FindRecoveryPopup(const Service<IProfileData>& profileData) {
    const Ref<SceneObject> popup = profileData ? profileData->RecoveryProfilePopup() : nullptr;
    return popup ? popup->GetComponent<RecoveryProfilePopup>() : nullptr;
}

} // namespace

CloudSaveService::CloudSaveService(const Service<IProfileData>& profileData)
    : _recoveryProfilePopup(FindRecoveryPopup(profileData)) {}

TaskHandle CloudSaveService::Run(Task<> task) {
    // Between a restart's end of the old object and the new start-up, there is nothing to run on.
    const Ref<AppData> host = AppData::Instance();
    return host ? host->Start(std::move(task)) : TaskHandle();
}

void CloudSaveService::RequireDocument(ESaveJsonKey document) {
    if (!IsDefined(document)) throw std::out_of_range("saveName");
}

void CloudSaveService::Report(const SaveCallback& callback, bool saved) {
    if (callback) RunGuarded({}, [&] { callback(saved); });
}

int64_t CloudSaveService::TotalExperience(const UserProfile& profile) {
    return profile.progressionData ? profile.progressionData->playerLevel.totalExperience : 0;
}

void CloudSaveService::CancelPendingLoginCallback() {
    _onFinished = nullptr;
    _hasLoginCompleted = true;
}

void CloudSaveService::PrepareForCloudProfile(UserProfile& cloudProfile, const UserAccount* newcomersAccount) {
    const UserAccount& account = newcomersAccount ? *newcomersAccount : CurrentAccount();
    const std::string playerId = account.gameCenterId.value_or("");
    CloudProfile::KeepForReturn(playerId);
    if (newcomersAccount) CloudAccount::KeepForReturn();
    // The unfinished battle on the device is then the former player's.
    if (newcomersAccount || CloudProfile::IsAnothers(playerId)) {
        int& battle = cloudProfile.battleBill.battle;
        battle = SaturatingAdd(std::max(battle, CurrentProfile().battleBill.battle), 1);
    }
    // One that never was another's waits until his account is known.
    if (newcomersAccount || !cloudProfile.loan.playerId.empty()) data::CoverDebts(cloudProfile, account);
    CloudProfile::ForgetOwner();
}

void CloudSaveService::OnProfileChosen(RestoreType choice) {
    if (choice == RestoreType::Device) {
        Device().preferences->SetString(kGivenUpKey, profileInCloud);
        KeepDeviceProfile();
    }
    if (choice != RestoreType::Cloud) return;
    TakeAccountOver();
    CloudProfile::SettleWith(playerId);
    DropHeldProfile();
}

void CloudSaveService::Login(std::function<void()> onFinished) {
    // The player's choice goes on by itself, and restarts the game.
    if (IsPlayerChoosing()) return;
    BeginLogin(std::move(onFinished));
    SignIn();
}

bool CloudSaveService::IsPlayerChoosing() const {
    return _recoveryProfilePopup && _recoveryProfilePopup->IsActive();
}

void CloudSaveService::BeginLogin(std::function<void()> continuation) {
    _onFinished = std::move(continuation);
    _hasLoginCompleted = false;
    loginTimeout.Cancel();
    loginTimeout = Run(LoginTimeout());
}

Task<> CloudSaveService::LoginTimeout() {
    co_await Seconds(kLoginTimeoutSeconds);
    if (_hasLoginCompleted) co_return;
    BetterDebug::LogWarning("[PlayServices] Login timed out; continuing without cloud services.");
    OnLoginTimedOut();
    RunGuarded(this, [this] { HostNewcomer(); });
    InvokeFinishedCallback();
}

void CloudSaveService::InvokeFinishedCallback() {
    if (std::exchange(_hasLoginCompleted, true)) return;
    try {
        if (const auto continuation = std::exchange(_onFinished, nullptr)) continuation();
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("PlayServices onFinished callback failed: {}", error.what()));
    }
}

void CloudSaveService::OnSignedIn(const std::string& id) {
    const std::string accountOwner = CurrentAccount().gameCenterId.value_or("");
    CloudProfile::EnsureOwner();
    TakeInOldLoan();
    // Who signs in without an id is taken for the same player as ever.
    const std::string former = std::exchange(playerId, id.empty() ? accountOwner : id);
    if (playerId != former) writable.clear();
    // A profile of an earlier version does not say whose it is, and may hold a debt of his.
    if (CloudAccount::IsAnothers(playerId) && CurrentProfile().loan.playerId.empty()) CoverDebts();
    // The game has gone on without waiting, and he may buy something before his cloud answers.
    if (_hasLoginCompleted) RunGuarded(this, [this] { HostNewcomer(); });
}

Task<> CloudSaveService::ExamineCloudCopies() {
    hasUnreadCopy = false;
    const auto account = co_await ReadAccount();
    const auto profile = co_await ReadProfile(account.root);
    RunGuarded(this, [&] { Settle(account, profile); });
    InvokeFinishedCallback();
}

void CloudSaveService::Settle(const CloudCopy<UserAccount>& account, const CloudCopy<UserProfile>& profile) {
    newcomersAccount.reset();
    if (CloudAccount::IsAnothers(playerId)) {
        if (account.isKnown && profile.isKnown) {
            newcomersAccount = CloudAccount::JoinKept(account.root, playerId);
            return SettleProfile(profile.root);
        }
    }
    HostNewcomer();
    if (account.isKnown) SettleAccount(account.root);
    // While it is not known what a newcomer has bought, a question would show him wrong balances. It waits.
    const bool isHosted = !CloudProfile::Owner().empty() && CloudProfile::Owner() != playerId;
    if (profile.isKnown && (account.isKnown || !isHosted)) SettleProfile(profile.root);
}

void CloudSaveService::HostNewcomer() {
    if (playerId.empty()) return;
    if (CloudProfile::IsAnothers(playerId)) CloudProfile::NoteOwner();
    if (CurrentAccount().gameCenterId != playerId) {
        if (CloudAccount::IsAnothers(playerId)) CloudAccount::KeepForReturn();
        // On a full disk, it is in force all the same.
        RunGuarded(this, [this] { CloudAccount::Begin(playerId); });
    } else if (!CloudProfile::IsAnothers(playerId)) {
        return;
    }
    // Also if the game was killed when only the account had changed hands.
    CoverDebts();
}

Task<std::optional<std::string>> CloudSaveService::ReadCopy(ESaveJsonKey document) {
    auto text =
        co_await AnswerOf<std::optional<std::string>>([this, document](auto answer) { LoadString(document, answer); });
    hasUnreadCopy |= !text;
    co_return text;
}

Task<CloudSaveService::CloudCopy<UserAccount>> CloudSaveService::ReadAccount() {
    const auto text = co_await ReadCopy(ESaveJsonKey::UserAccount);
    if (!text || text->empty()) co_return {.isKnown = text.has_value()};
    const auto account = CloudAccount::Parse(*text);
    co_return {.isKnown = account || TryKeep(ESaveJsonKey::UserAccount, *text), .root = account};
}

Task<CloudSaveService::CloudCopy<UserProfile>>
CloudSaveService::ReadProfile(std::shared_ptr<UserAccount> cloudAccount) {
    const auto text = co_await ReadCopy(ESaveJsonKey::UserProfile);
    // A battle is no moment to ask, so until another examination the profile is not written.
    if (MyScene::GetCurrentScene() == SceneType::Game) {
        hasUnreadCopy = true;
        co_return {};
    }
    if (!text || text->empty()) {
        OnNoCloudProfile();
        co_return {.isKnown = text.has_value()};
    }
    const auto profile = ParseCloudProfile(*text, cloudAccount.get());
    // One that cannot be read may come from a newer version of the game, to which this one will be updated.
    if (!profile) TryKeep(ESaveJsonKey::UserProfile, *text);
    co_return {.isKnown = profile != nullptr, .root = profile};
}

std::shared_ptr<UserProfile> CloudSaveService::ParseCloudProfile(const std::string& text,
                                                                 const UserAccount* cloudAccount) {
    try {
        auto profile = std::make_shared<UserProfile>(FromJsonText<UserProfile>(text));
        OnCloudProfileRead(*profile, cloudAccount);
        return profile;
    } catch (const std::exception& error) {
        LogFetchFailure(error);
        return nullptr;
    }
}

void CloudSaveService::SettleAccount(std::shared_ptr<UserAccount> cloudAccount) {
    try {
        if (cloudAccount) {
            CloudAccount::Apply(std::move(cloudAccount), playerId);
        } else {
            CurrentAccount().gameCenterId = playerId;
            // What was bought while the cloud could not be reached.
            Hub().SaveAccount(true);
        }
        CloudAccount::OnJoinedWithCloud(playerId);
    } catch (const std::exception& error) {
        LogFetchFailure(error); // A full disk; the account is in force all the same.
        // Or what waits for the cloud would be an older account, and perhaps another player's.
        SaveString(ESaveJsonKey::UserAccount, CloudAccount::TextInForce(), MyScene::GetCurrentScene(), true, {});
    }
    AllowWrites(ESaveJsonKey::UserAccount);
}

void CloudSaveService::SettleProfile(std::shared_ptr<UserProfile> cloudProfile) {
    profileInCloud = DigestOf(cloudProfile);
    auto ownProfile = FindOwnProfile(std::move(cloudProfile), playerId);
    if (ownProfile && IsForThePlayerToChoose(*ownProfile)) return AskWhichToKeep(std::move(ownProfile));
    KeepDeviceProfile();
}

bool CloudSaveService::IsForThePlayerToChoose(const UserProfile& ownProfile) const {
    const int64_t lead = TotalExperience(ownProfile) - TotalExperience(CurrentProfile());
    if (lead <= 0) BetterDebug::Log("cloudXp <= deviceXp");
    if (lead == 0 && CloudProfile::IsAnothers(playerId)) {
        const UserAccount& account = newcomersAccount ? *newcomersAccount : CurrentAccount();
        return ProfileSummary::Of(ownProfile, account) != ProfileSummary::Of(CurrentProfile(), account);
    }
    // What he gave up was for the device's profile as he left it, and not as another player has changed it since.
    if (!CloudProfile::IsSettledWith(playerId)) return lead != 0;
    return lead > 0 && profileInCloud != Device().preferences->GetString(kGivenUpKey);
}

void CloudSaveService::AskWhichToKeep(std::shared_ptr<UserProfile> ownProfile) {
    writable.erase(ESaveJsonKey::UserProfile);
    if (!_recoveryProfilePopup) return;
    TryKeep(ESaveJsonKey::UserProfile, ToJson(*ownProfile).Dump());
    CancelPendingLoginCallback();
    _recoveryProfilePopup->SetActive(true);
    _recoveryProfilePopup->Init(Hub().userProfile, std::move(ownProfile), Hub().userAccount, newcomersAccount);
}

void CloudSaveService::KeepDeviceProfile() {
    CloudProfile::KeepForReturn(playerId);
    TakeAccountOver();
    // While his purchases are not known, what he paid with them would look like a debt.
    if (MayWrite(ESaveJsonKey::UserAccount)) CoverDebts();
    CloudProfile::SettleWith(playerId);
    AllowWrites(ESaveJsonKey::UserProfile);
}

/// Throws, with nothing changed, if the former player's account cannot be kept.
void CloudSaveService::TakeAccountOver() {
    if (!newcomersAccount) return;
    CloudAccount::KeepForReturn();
    SettleAccount(std::exchange(newcomersAccount, nullptr));
}

void CloudSaveService::AllowWrites(ESaveJsonKey document) {
    writable.insert(document);
    OnWritesAllowed(document);
}

} // namespace online
