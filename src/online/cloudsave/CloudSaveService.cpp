#include "online/cloudsave/CloudSaveService.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/save/CoverDebts.h"
#include "foundation/encoding/Digest.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"
#include "online/AnswerOf.h"
#include "online/cloudsave/CloudAccount.h"
#include "online/cloudsave/RecoveryProfilePopup.h"
#include "platform/Files.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace online {
namespace {

void LogFetchFailure(const std::exception& error) {
    BetterDebug::LogError(fmt::format("OnFetchProfile failed: {}", error.what()));
}

/// The player with whom the device's profile was last settled. It changes only then, so that a game that is killed over
/// the question asks again.
constexpr auto kProfileOwnerKey = "CloudProfileOwner";
constexpr auto kNobody = "";
/// The cloud profile that the player has given up. It may stay there for a while, and is not offered again.
constexpr auto kGivenUpKey = "CloudProfileGivenUp";

std::string ProfileOwner() {
    return Device().preferences->GetString(kProfileOwnerKey);
}

void SetProfileOwner(const std::string& playerId) {
    Device().preferences->SetString(kProfileOwnerKey, playerId);
    Device().preferences->Flush();
}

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

std::string DigestOf(const UserProfile& profile) {
    return Digest::ToHex(Digest::Sha256(ToJson(profile).Dump()));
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

void CloudSaveService::PrepareForCloudProfile(UserProfile& cloudProfile, bool isNewcomers) {
    if (isNewcomers) CloudAccount::KeepForReturn();
    const std::string profileOwner = ProfileOwner();
    // The unfinished battle on the device is then the former player's.
    if (isNewcomers || (!profileOwner.empty() && profileOwner != CurrentAccount().gameCenterId)) {
        int& battle = cloudProfile.battleBill.battle;
        battle = SaturatingAdd(std::max(battle, CurrentProfile().battleBill.battle), 1);
    }
    SetProfileOwner(kNobody);
}

void CloudSaveService::OnProfileChosen(RestoreType choice) {
    if (choice == RestoreType::Device) {
        Device().preferences->SetString(kGivenUpKey, offeredProfile);
        KeepDeviceProfile();
    }
    if (choice != RestoreType::Cloud) return;
    TakeAccountOver();
    SetProfileOwner(playerId);
    DropHeldProfile();
}

void CloudSaveService::Login(std::function<void()> onFinished) {
    // The player's choice goes on by itself, and restarts the game.
    if (_recoveryProfilePopup && _recoveryProfilePopup->IsActive()) return;
    BeginLogin(std::move(onFinished));
    SignIn();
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
    if (!Device().preferences->HasKey(kProfileOwnerKey)) SetProfileOwner(accountOwner);
    TakeInOldLoan();
    // A profile that has always been one player's does not say whose.
    if (std::string& holder = CurrentProfile().loan.playerId; holder.empty()) holder = ProfileOwner();
    // Who signs in without an id is taken for the same player as ever.
    playerId = id.empty() ? accountOwner : id;
}

Task<> CloudSaveService::ExamineCloudCopies() {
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
        HostNewcomer();
    }
    if (account.isKnown) SettleAccount(account.root);
    // While it is not known what a newcomer has bought, a question would show him wrong balances. It waits.
    const bool isHosted = !ProfileOwner().empty() && ProfileOwner() != playerId;
    if (profile.isKnown && (account.isKnown || !isHosted)) SettleProfile(profile.root);
}

void CloudSaveService::HostNewcomer() {
    if (!CloudAccount::IsAnothers(playerId)) return;
    CloudAccount::KeepForReturn();
    // On a full disk, it is in force all the same.
    RunGuarded(this, [this] { CloudAccount::Apply(CloudAccount::JoinKept(nullptr, playerId), playerId); });
    CoverDebts();
}

Task<std::optional<std::string>> CloudSaveService::ReadCopy(ESaveJsonKey document) {
    return AnswerOf<std::optional<std::string>>([this, document](auto answer) { LoadString(document, answer); });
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
    // A battle is no moment to ask, so the profile stays unexamined, and unwritten, until the next start.
    if (MyScene::GetCurrentScene() == SceneType::Game) co_return {};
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
    } catch (const std::exception& error) {
        LogFetchFailure(error); // A full disk; the account is in force all the same.
        // Or what waits for the cloud would be an older account, and perhaps another player's.
        SaveString(ESaveJsonKey::UserAccount, CloudAccount::TextInForce(), MyScene::GetCurrentScene(), true, {});
    }
    AllowWrites(ESaveJsonKey::UserAccount);
}

void CloudSaveService::SettleProfile(std::shared_ptr<UserProfile> cloudProfile) {
    if (cloudProfile && IsForThePlayerToChoose(*cloudProfile)) return AskWhichToKeep(std::move(cloudProfile));
    KeepDeviceProfile();
}

bool CloudSaveService::IsForThePlayerToChoose(const UserProfile& cloudProfile) const {
    const int64_t lead = TotalExperience(cloudProfile) - TotalExperience(CurrentProfile());
    if (lead <= 0) BetterDebug::Log("cloudXp <= deviceXp");
    // What he gave up was for the device's profile as he left it, and not as another player has changed it since.
    if (ProfileOwner() != playerId) return lead != 0;
    return lead > 0 && DigestOf(cloudProfile) != Device().preferences->GetString(kGivenUpKey);
}

void CloudSaveService::AskWhichToKeep(std::shared_ptr<UserProfile> cloudProfile) {
    writable.erase(ESaveJsonKey::UserProfile);
    if (!_recoveryProfilePopup) return;
    TryKeep(ESaveJsonKey::UserProfile, ToJson(*cloudProfile).Dump());
    offeredProfile = DigestOf(*cloudProfile);
    CancelPendingLoginCallback();
    _recoveryProfilePopup->SetActive(true);
    _recoveryProfilePopup->Init(Hub().userProfile, std::move(cloudProfile), Hub().userAccount, newcomersAccount);
}

void CloudSaveService::KeepDeviceProfile() {
    const bool isNewcomers = newcomersAccount || ProfileOwner() != playerId;
    TakeAccountOver();
    if (isNewcomers) CoverDebts();
    SetProfileOwner(playerId);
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
