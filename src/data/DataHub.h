#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "data/enums/CurrencyType.h"
#include "foundation/Prelude.h"

namespace data {

class SaveFile;
struct ShopRedirectorData;
struct UserAccount;
struct UserProfile;

/// Holds the two save roots, loads and saves them, and keeps the currency ledger on them. A load replaces the roots,
/// so look them up at each use ("data/CurrentSave.h" has the short forms).
class DataHub : public Object {
public:
    using Callback = std::function<void()>;

    static constexpr const char* StackDebugPrefix = "[STACK_DEBUG]";
    static constexpr const char* kProfileFileName = "UserProfile.json";
    static constexpr const char* kAccountFileName = "UserAccount.json";

    static inline Event<> OnProfileLoaded;
    /// Listeners may still change the profile: it is serialised after them.
    static inline Event<> BeforeProfileSave;
    static inline Event<CurrencyType> OnCurrencyBalanceChanged;
    /// A price could not be paid, and the missing coins can be had for gems.
    static inline Event<const ShopRedirectorData&> OnCoinsMissing;

    std::shared_ptr<UserProfile> userProfile;
    std::shared_ptr<UserAccount> userAccount;

    DataHub();
    ~DataHub() override;

    /// Puts blank roots in force. Until `EndLoading` nothing is written, or they could replace the player's files.
    void BeginLoading();
    void EndLoading() { isLoading = false; }
    /// Replaces the roots from their files. A damaged file is kept under another name and its root stays as it is.
    /// False if that happened to the profile. Throws if one could not be read, after loading the other.
    Task<bool> LoadFiles();
    /// Takes a snapshot of the profile now and writes it on the worker; a newer request supersedes a waiting one.
    void SaveProfile(bool forcePlayServices = false);
    /// `SaveProfile`, ending once the snapshot is written, superseded or has failed.
    Task<> SaveProfileAndWait(bool forcePlayServices = false);
    /// The same without `BeforeProfileSave`; true if this very request wrote the file.
    Task<bool> TrySaveProfile(bool forcePlayServices = false);
    /// True once this state of the profile or a newer one is on disk; false if that failed.
    Task<bool> TrySaveProfileOrNewer();
    /// The account is on disk when this returns; it throws if that failed.
    void SaveAccount(bool forcePlayServices = false, std::function<void(bool)> onPlayServicesSaved = {});
    Task<> SaveAllFiles();
    /// Puts another account in force and saves it.
    void ReplaceAccount(std::shared_ptr<UserAccount> account);
    /// Within `changes` neither the profile nor a currency is saved, so that the caller's save holds all of it or
    /// nothing.
    void ChangeTogether(const std::function<void()>& changes);
    /// `ChangeTogether`, and then saves both files once, as after a payment. It does so also if the changes fail half
    /// way, since what they have done by then is paid for.
    void SaveOnce(const std::function<void()>& changes);
    /// Writes both files at once, for what lies in both: true only if they are on disk. Failures are logged. The
    /// profile goes first, so that a claim which the account notes never lacks its goods.
    bool TrySaveNow();
    /// Writes the given copies (either may be null) over the files, superseding waiting saves. The roots stay.
    Task<> LoadFileFromCloud(std::shared_ptr<UserProfile> playerProfile, std::shared_ptr<UserAccount> playerAccount);
    /// The profile is on disk when this returns true; a failure is logged. It raises no event and leaves out the cloud.
    bool WriteProfileNow();
    /// The tools' name for it.
    bool SaveProfileEditor() { return WriteProfileNow(); }
    /// An immediate load for tools: the profile only after a valid account, with no popup and no event.
    void LoadFileEditor();

    void SetInitialDataForTutorial();
    void SetItemsDataAfterTutorial();

    /// Store-bought plus earned minus spent.
    int64_t GetCurrencyBalance(CurrencyType type) const;
    /// The currencies that are shown as items, in the order of showing.
    std::vector<std::pair<CurrencyType, int64_t>> GetAllItemsBalances() const;
    /// Saves a store-bought credit at once; an earned one is for the caller to save.
    void AddCurrency(int amount, CurrencyType currencyType, bool isIAP, SinkSourceReason reason);
    /// Charges and saves without looking at the balance.
    void DecreaseCurrency(int value, CurrencyType currencyType, SinkSourceReason reason);
    /// For a payment whose goods were lost. The caller saves.
    void UndoDebit(int amount, CurrencyType currencyType);
    void SpendCoin(int amount, Callback onComplete, Callback onGoToShop, SinkSourceReason reason,
                   bool showShopRedirector);
    /// Charges only if `tryCommit` agrees, for purchases that may still be refused.
    void SpendCoinAfterCommit(int amount, std::function<bool()> tryCommit, Callback onPaymentFinished,
                              Callback onGoToShop, SinkSourceReason reason, bool showShopRedirector);
    void SpendGem(int amount, Callback onComplete, Callback onGoToShop, SinkSourceReason reason);
    /// Debug only: sets the earned counter.
    void OverrideCurrency(int value, CurrencyType currencyType);
    static int GetGemCostForCoinPurchase(int coinCost);

private:
    enum class WriteResult { Written, Superseded, Failed };

    Task<> LoadAccount();
    Task<bool> LoadProfile();
    Completion<WriteResult> RequestProfileWrite(bool forcePlayServices);
    void SaveCurrencyState();
    void SaveAccountForcingCloud();
    /// Throws while the save is being loaded.
    void RequireLoaded() const;

    std::shared_ptr<SaveFile> profileFile;
    std::shared_ptr<SaveFile> accountFile;
    int heldSaves = 0;
    bool isLoading = false;
};

} // namespace data
