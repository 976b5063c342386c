#pragma once

#include "data/store/AppStoreProduct.h"
#include "monetization/purchases/PurchaseResult.h"
#include "monetization/purchases/selection/PurchasingModule.h"
#include "monetization/stores/base/StoreRecords.h"

namespace monetization {

class StoreController;

/// Stands between the purchase service and the run's store controller: it registers the game's products, follows the
/// one purchase in flight, and hands out plain records.
class PlatformIapStoreManager : public Object {
public:
    static inline Event<> OnInitializationCompleted;
    Event<> OnReceivedProductDataResponse;
    /// The store's receipts are known.
    Event<> OnReceivedPurchases;
    /// An outcome is ready for `GetPurchaseResult`.
    Event<> OnPurchaseCompleted;

    /// Empty until a store has started. It outlives this adapter, and a restart inside the process.
    static Ref<StoreController> GetStoreController();

    void SetProducts(std::vector<std::string> products);
    void StartProductRequest();
    /// Nothing before the store has started.
    std::optional<std::vector<AppStoreProduct>> GetProducts();

    /// Needs a started store. It always ends in an outcome: without an answer, it fails after a minute in focus.
    void Purchase(const std::string& productCode);
    /// Gives each outcome once.
    std::optional<PurchaseResult> GetPurchaseResult();

    /// Empty when there is none.
    std::string GetReceiptForProduct(const std::string& productCode) const;
    /// Every order that is paid for and not consumed.
    std::vector<PendingOrder> GetUnconsumedPurchases() const;
    /// Consumes those that were granted.
    void ConsumeGrantedPurchases();

    /// False from a failed start until the next one.
    bool IAPEnabled() const { return iapEnabled; }
    bool IsStarting() const { return iapEnabled && !GetStoreController(); }
    bool IsProcessingTransaction() const { return !_productBeingPurchased.empty(); }
    const std::string& CurrencyCode() const { return currencyCode; }

protected:
    virtual PurchasingModule ChooseModule() const;
    virtual void LogRegisteredProducts(const std::vector<std::string>& ids) const;
    virtual void LogListedProducts(const std::vector<std::string>& ids) const;

private:
    struct PurchaseState {
        std::string Item;
        eResult Result = eResult::FAILED;
        std::string OrderID = {};
        std::string Error = {};
        double Price = 0;
    };

    void Initialize();
    void InitializePurchasing();
    void FetchAdditionalProducts();
    void HandleAdditionalProducts(std::optional<InitializationFailureReason> failure);
    ProductDefinitions ExpectedDefinitions() const;
    void ListenTo(StoreController& controller);

    void OnInitialized();
    void OnInitializeFailed(InitializationFailureReason reason, const std::string& message);
    void ProcessPurchase(const PendingOrder& order);
    void OnPurchaseFailed(const std::string& productId, PurchaseFailureReason reason);
    bool IsListed(const std::string& productId) const;
    void EnsureTransactionId();
    void RecordOutcome(PurchaseState outcome);
    static Task<> EndSilentPurchase(Ref<PlatformIapStoreManager> self);

    std::optional<std::vector<std::string>> _expectedProducts;
    std::optional<std::vector<AppStoreProduct>> _appStoreProducts;
    std::optional<PurchaseState> m_purchaseStateCache;
    std::string m_purchaseTransactionID;
    std::string _productBeingPurchased;
    std::string currencyCode;
    TaskHandle silence;
    bool _fetchingAdditionalProducts = false;
    bool iapEnabled = true;
};

} // namespace monetization
