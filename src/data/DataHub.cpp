/*
 * Moves the player's profile and account between memory, their two files and the cloud. A load
 * reads text on the worker, verifies and parses it, and only then replaces the root in memory.
 * Profile saves take a snapshot on the calling thread and queue the writing, while the account is
 * written before its save returns. Two shared guards decide whether a save goes ahead: `isLoading`
 * refuses writes while blank roots stand in for the real ones, and `heldSaves` drops saves asked
 * for inside a group of changes. A full load therefore runs as `BeginLoading`, `LoadFiles`,
 * `EndLoading`.
 */
#include "data/DataHub.h"

#include "data/AppData.h"
#include "data/design/rewards/StartingRewards.h"
#include "data/enums/ESaveJsonKey.h"
#include "data/files/DataSecurityManager.h"
#include "data/files/IPlayProfile.h"
#include "data/files/SaveFile.h"
#include "data/save/UserAccount.h"
#include "data/save/UserProfile.h"
#include "engine/core/Worker.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/scene/MyScene.h"
#include "foundation/services/AppServiceLocator.h"
#include "platform/Files.h"
#include "platform/Platform.h"

namespace data {
namespace {

constexpr const char* kSavingProfile = "Start Saving User Profile Data process.";
constexpr double kLongestReadSeconds = 30;

// The counterpart of `TryParseRoot`: the checksum added here is what that method verifies before
// it parses.
template <class Root>
std::string FileTextOf(const Root& root) {
    return DataSecurityManager::ApplyChecksum(ToJson(root).Dump());
}

void LogProfileSaved(const SaveFile& file) {
    BetterDebug::Log("Player Profile Data Saved to " + file.Path());
}

// An exception pointer cannot be inspected directly, so it is rethrown to get at its message.
void LogProfileSaveFailed(std::exception_ptr error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& failure) {
        BetterDebug::LogError(std::string("SaveProfile failed: ") + failure.what());
    }
}

/// Replaces `root` from a file's text; the JSON text "null" leaves it. False, after logging why, for a damaged text.
template <class Root>
bool TryParseRoot(const std::string& fileText, std::string_view rootName, std::shared_ptr<Root>& root) {
    const std::optional<std::string> json = DataSecurityManager::EnsureChecksum(fileText);
    if (!json) {
        BetterDebug::LogError(fmt::format("{} Save file Checksum Failed", rootName));
        return false;
    }
    try {
        // Parsing goes into a separate pointer, so a text that fails half way leaves `root`
        // untouched.
        std::shared_ptr<Root> loaded;
        ReadJson(loaded, Json::Parse(*json));
        if (loaded) root = loaded;
        return true;
    } catch (const JsonError& error) {
        // Only a parse error becomes false; other exceptions pass on to the caller.
        BetterDebug::LogError(fmt::format("{} Save file could not be read: {}", rootName, error.what()));
        return false;
    }
}

// Two layers of optional meet here. The outer one is empty when time runs out, which throws; the
// inner one is empty when there is no file, which is returned as a normal answer. The job holds
// its own pointer to the file, so a read that outlasts the wait still has a valid object.
Task<std::optional<std::string>> ReadOnWorker(std::shared_ptr<SaveFile> file) {
    const auto text = co_await WithTimeout(ComputeOnWorker([file] { return file->Read(); }), kLongestReadSeconds);
    if (!text) throw platform::FileError(file->Path() + " was not read in time.");
    co_return *text;
}

/// `TryParseRoot` on the text of `file`, which the next save keeps if it is damaged.
template <class Root>
bool TryLoadRoot(SaveFile& file, const std::string& fileText, std::string_view rootName, std::shared_ptr<Root>& root) {
    if (!TryParseRoot(fileText, rootName, root)) {
        file.Keep("damaged");
        return false;
    }
    file.SetUsed();
    BetterDebug::Log("User {} Data Loaded from {}", rootName, file.Path());
    return true;
}

// Reads on the calling thread and without a time limit. A missing file gives false here, whereas
// `LoadProfile` counts it as sound.
template <class Root>
bool TryLoadRootNow(SaveFile& file, std::string_view rootName, std::shared_ptr<Root>& root) {
    if (const std::optional<std::string> text = file.Read()) return TryLoadRoot(file, *text, rootName, root);
    BetterDebug::LogWarning(fmt::format("{} Save file not found!", rootName));
    return false;
}

// The parameters are taken by value because a coroutine keeps only its own copies while it is
// suspended. The root becomes text before the wait, so the worker never touches the live object.
template <class Root>
Task<> WriteCloudCopy(std::shared_ptr<SaveFile> file, std::shared_ptr<Root> root, std::string rootName) {
    if (!root) co_return;
    const SaveFile::Ticket ticket = file->Submit(FileTextOf(*root));
    co_await RunOnWorker([file, ticket] { file->Write(ticket); });
    BetterDebug::Log("Player {} Data Saved <FROM CLOUD> to {}", rootName, file->Path());
}

} // namespace

// Both roots start as blank objects, so code that dereferences them works before any load. The
// files are shared pointers because queued jobs hold them too and may outlive the hub.
DataHub::DataHub()
    : userProfile(std::make_shared<UserProfile>()),
      userAccount(std::make_shared<UserAccount>()),
      profileFile(std::make_shared<SaveFile>(Device().files, kProfileFileName)),
      accountFile(std::make_shared<SaveFile>(Device().files, kAccountFileName)) {}

DataHub::~DataHub() = default;

void DataHub::BeginLoading() {
    userAccount = std::make_shared<UserAccount>();
    userProfile = std::make_shared<UserProfile>();
    // From here on `RequestProfileWrite` answers `Failed`, while `RequireLoaded` throws for the
    // account and for immediate writes.
    isLoading = true;
}

void DataHub::RequireLoaded() const {
    if (isLoading) throw platform::FileError("The player's save is still being loaded.");
}

// A failure to read the account is kept until the profile has been loaded, then rethrown. If both
// reads fail, the profile's exception is the one that gets out, since it is thrown first.
Task<bool> DataHub::LoadFiles() {
    std::exception_ptr accountError;
    try {
        co_await LoadAccount();
    } catch (const std::exception&) {
        accountError = std::current_exception();
    }
    const bool isSound = co_await LoadProfile();
    if (accountError) std::rethrow_exception(accountError);
    co_return isSound;
}

Task<> DataHub::LoadAccount() {
    const std::optional<std::string> text = co_await ReadOnWorker(accountFile);
    if (!text) {
        BetterDebug::LogWarning("Account Save file not found! Continuing with profile load.");
        co_return;
    }
    BetterDebug::Log("Start loading User Account Data process.");
    // The result is dropped on purpose of the contract: a damaged account is logged and kept, but
    // does not turn the answer of `LoadFiles` to false.
    TryLoadRoot(*accountFile, *text, "Account", userAccount);
}

Task<bool> DataHub::LoadProfile() {
    const std::optional<std::string> text = co_await ReadOnWorker(profileFile);
    if (!text) {
        BetterDebug::LogWarning("Profile Save file not found!");
        // With no file there is nothing damaged, so the root stays as it is and the event is not
        // raised.
        co_return true;
    }
    BetterDebug::Log("Start loading User Profile Data process.");
    if (!TryLoadRoot(*profileFile, *text, "Profile", userProfile)) co_return false;
    // Raised after the root is replaced, so listeners see the loaded profile. While `isLoading` is
    // set, a profile save they ask for is refused.
    OnProfileLoaded();
    co_return true;
}

void DataHub::SaveProfile(bool forcePlayServices) {
    // Checked before the event, so a held save does not run the listeners either.
    if (heldSaves > 0) return;
    BeforeProfileSave();
    RequestProfileWrite(forcePlayServices);
}

Task<> DataHub::SaveProfileAndWait(bool forcePlayServices) {
    BeforeProfileSave();
    co_await RequestProfileWrite(forcePlayServices).Result();
}

Task<bool> DataHub::TrySaveProfile(bool forcePlayServices) {
    co_return co_await RequestProfileWrite(forcePlayServices).Result() == WriteResult::Written;
}

Task<bool> DataHub::TrySaveProfileOrNewer() {
    WriteResult result = WriteResult::Superseded;
    // Each pass takes a fresh snapshot. If request A is superseded by B, the loop submits C, which
    // holds the state of that moment; it ends once one of its own requests is written or fails.
    while (result == WriteResult::Superseded)
        result = co_await RequestProfileWrite(false).Result();
    co_return result == WriteResult::Written;
}

// The write belongs to the worker and not to a task, so that it happens whatever becomes of the caller.
Completion<DataHub::WriteResult> DataHub::RequestProfileWrite(bool forcePlayServices) {
    BetterDebug::Log(kSavingProfile);
    const Completion<WriteResult> completion;
    // The completion is answered at once, or whoever awaits it would wait for a write that is
    // never posted.
    if (isLoading) {
        completion.TrySet(WriteResult::Failed);
        return completion;
    }
    // The service and the scene are those at the time of the request, not of the later callback.
    // The weak pointer keeps a waiting write from prolonging the service's life.
    const std::weak_ptr<IPlayProfile> playProfile = AppServiceLocator::Get<IPlayProfile>();
    const SceneType scene = MyScene::GetCurrentScene();
    // Turning the snapshot into text takes longer than taking it, and one tap can ask for many saves.
    const auto json = std::make_shared<std::string>();
    // The capture list runs now, so changes made to the profile after this line are not in the
    // snapshot. The body runs when the file asks for its text, and also leaves the plain JSON in
    // `json` for the cloud.
    auto makeText = [json, profile = ToJson(*userProfile), key = DataSecurityManager::Key()] {
        *json = profile.Dump();
        return DataSecurityManager::ApplyChecksum(*json, key);
    };
    const SaveFile::Ticket ticket = profileFile->Submit(std::move(makeText));

    // Starts as `Failed`, so a write that throws needs no further handling to be reported as such.
    const auto result = std::make_shared<WriteResult>(WriteResult::Failed);
    const auto write = [file = profileFile, ticket, result] {
        *result = file->Write(ticket) ? WriteResult::Written : WriteResult::Superseded;
    };
    Worker::Post(write, [=, file = profileFile](std::exception_ptr error) {
        // Answers on each way out of the callback, and last, so the cloud has been handed its copy
        // before a waiting caller goes on.
        const Finally answer([&] { completion.TrySet(*result); });
        if (error) return LogProfileSaveFailed(error);
        if (*result == WriteResult::Superseded)
            return BetterDebug::LogWarning("SaveProfile was cancelled before completion.");

        LogProfileSaved(*file);
        const auto cloud = playProfile.lock();
        // The tutorial's profile stays on the device.
        if (cloud && scene != SceneType::Tutorial) {
            cloud->SaveString(ESaveJsonKey::UserProfile, *json, scene, forcePlayServices, {});
        }
    });
    return completion;
}

void DataHub::SaveAccount(bool forcePlayServices, std::function<void(bool)> onPlayServicesSaved) {
    BetterDebug::Log("Start Saving User Account Data process.");
    RequireLoaded();
    const std::string fileText = FileTextOf(*userAccount);
    // Submitted and written on the calling thread. If this throws, neither the cloud nor the
    // callback is reached.
    accountFile->Write(accountFile->Submit(fileText));
    BetterDebug::Log("Player Account Data Saved to " + accountFile->Path());

    if (const auto cloud = AppServiceLocator::Get<IPlayProfile>()) {
        cloud->SaveString(ESaveJsonKey::UserAccount, fileText, MyScene::GetCurrentScene(), forcePlayServices,
                          std::move(onPlayServicesSaved));
    } else if (onPlayServicesSaved) {
        // Without a cloud service the callback still gets its answer.
        onPlayServicesSaved(false);
    }
}

void DataHub::ReplaceAccount(std::shared_ptr<UserAccount> account) {
    userAccount = std::move(account);
    // Store-bought amounts lie in the account, so replacing it can change the balance of each
    // currency.
    for (const CurrencyType currency : EnumValues<CurrencyType>())
        OnCurrencyBalanceChanged(currency);
    SaveAccount(true);
}

Task<> DataHub::SaveAllFiles() {
    SaveAccount();
    co_await SaveProfileAndWait();
}

// The profile's write is only queued here, so it still happens if saving the account then throws.
void DataHub::SaveCurrencyState() {
    if (heldSaves > 0) return;
    SaveProfile();
    SaveAccountForcingCloud();
}

/// The cloud's profile follows its account, so that no purchase is missing there.
void DataHub::SaveAccountForcingCloud() {
    // The answer may come after the hub is gone, hence the check of `hub`.
    SaveAccount(true, [hub = Ref<DataHub>(this)](bool savedToCloud) {
        if (savedToCloud && hub) hub->SaveProfile(true);
    });
}

void DataHub::ChangeTogether(const std::function<void()>& changes) {
    // A counter and not a flag, so nested groups work: it goes 1, 2, 1, 0, and saves stay held
    // until the outermost group ends. Held saves are dropped, not postponed.
    ++heldSaves;
    const Finally release([this] { --heldSaves; });
    changes();
}

void DataHub::SaveOnce(const std::function<void()>& changes) {
    // Runs after `ChangeTogether` has released its hold, also when the changes throw. It is
    // guarded because an exception leaving a destructor during unwinding would end the program.
    // Inside an outer group the save is still held.
    const Finally save([this] { RunGuarded(this, [this] { SaveCurrencyState(); }); });
    ChangeTogether(changes);
}

bool DataHub::TrySaveNow() {
    const bool profileIsSaved = WriteProfileNow();
    try {
        // The account reports failure by throwing, which becomes false below. The cloud's later
        // answer has no part in the result.
        SaveAccountForcingCloud();
        return profileIsSaved;
    } catch (const std::exception& error) {
        LogFailure(this, error);
        return false;
    }
}

Task<> DataHub::LoadFileFromCloud(std::shared_ptr<UserProfile> playerProfile,
                                  std::shared_ptr<UserAccount> playerAccount) {
    // The device's own profile gives way, but may be missed.
    if (playerProfile) profileFile->Keep("replaced");
    // This must come after the `Keep` above, which would otherwise find the cloud's copy in place
    // of the device's own.
    co_await WhenAll(WriteCloudCopy(accountFile, playerAccount, "Account"),
                     WriteCloudCopy(profileFile, playerProfile, "Profile"));
}

bool DataHub::WriteProfileNow() {
    BetterDebug::Log(kSavingProfile);
    try {
        // Inside the try block, so a save during loading is logged and gives false instead of
        // throwing.
        RequireLoaded();
        // The new ticket also supersedes an older snapshot still waiting for the worker, so that
        // one cannot overwrite this state later.
        profileFile->Write(profileFile->Submit(FileTextOf(*userProfile)));
        LogProfileSaved(*profileFile);
        return true;
    } catch (const std::exception&) {
        LogProfileSaveFailed(std::current_exception());
        return false;
    }
}

void DataHub::LoadFileEditor() {
    if (TryLoadRootNow(*accountFile, "Account", userAccount)) TryLoadRootNow(*profileFile, "Profile", userProfile);
}

void DataHub::SetInitialDataForTutorial() {
    userProfile->playerData->inventory->currentChapter = 0;
    if (userProfile->earnedGem > 0) return; // An earlier first start was cut short.
    // Counted as earned, so `AddCurrency` does not save it; that is left to the caller.
    AddCurrency(AppData::Instance()->initialRewardSo->gem, CurrencyType::Gem, false, SinkSourceReason::InitialSource);
}

void DataHub::SetItemsDataAfterTutorial() {
    userProfile->playerData->SetPostTutorialCards();
}

} // namespace data
