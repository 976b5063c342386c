#pragma once

#include "data/store/IIapService.h"
#include "engine/scene/Scenes.h"

namespace platform {
struct ServicesStartResult;
}

namespace monetization {

class PlatformIapStoreManager;
struct PurchaseResult;

/// The purchase service. It starts the store in the background, never holding the game up, and has every paid order
/// written down, granted, saved and only then consumed.
class IAPManager : public Object, public IIapService {
public:
    static constexpr int ServicesInitTimeoutSeconds = 15;
    static constexpr int ServicesRetryDelaySeconds = 2;

    /// With the price (0 when its text is no plain number), the product's id and the currency's code.
    static inline Event<double, const std::string&, const std::string&> OnPurchasePaid;

    void Initialization();
    /// Starts one attempt at the start-up, unless one runs or has succeeded.
    void Init();
    Ref<PlatformIapStoreManager> StoreManager() const;

    bool Initialized() const override { return initialized; }
    void OnGetAllProducts() override;
    void StartDelivery() override;
    void Purchase(const std::string& productSku, GoodsCallback OnSuccess, Callback OnFail,
                  SinkSourceReason reason = SinkSourceReason::Unknown) override;
    bool IsPending(const std::string& sku) const override;
    std::vector<PurchasedGoods> TakeUnshownGoods() override { return std::exchange(unshownGoods, {}); }
    void GetPurchaseResult() override;
    bool IsFetched() const override { return !appStoreProducts.empty(); }
    std::optional<AppStoreProduct> GetProduct(const std::string& sku) const override;
    std::optional<AppStoreProduct> TryGetProduct(const std::string& sku) const override;
    void ConfirmPendingPurchase(const Product&) override {}
    DateTime GetSubscriptionEndDate(const std::string& sku) const override;
    void RestoreTransactions() override {}

protected:
    virtual std::shared_ptr<PlatformIapStoreManager> MakeStoreManager() const;
    virtual void OnProductsStored(const std::vector<AppStoreProduct>&) const {}
    /// Called around the wait for the store; it is over before a callback runs.
    virtual void SetPurchaseInFlight(bool) {}

    bool IsInitializing() const { return _isInitializing; }

private:
    struct PendingPurchase {
        std::string sku;
        GoodsCallback onSuccess;
        Callback onFail;
        SinkSourceReason reason = SinkSourceReason::Unknown;
        /// The one that the seller belongs to.
        int scene = Scenes::LoadCount();
    };

    static Task<> KeepStarting(Ref<IAPManager> self);
    void StartWhatFailed();
    Task<> RunInitAttempt();
    Task<std::optional<platform::ServicesStartResult>> StartServices();
    void RetryInit(const std::string& reason);
    Task<> RetryInitAsync(std::string reason);
    void OnInitialized();
    bool IsInFlight(const std::string& sku) const { return pendingPurchase && pendingPurchase->sku == sku; }
    PendingPurchase TakePendingPurchase();
    void FailPurchase(const PendingPurchase& purchase, const std::string& errorDomain, int errorCode = 0);
    void DeliverOrders();
    bool WriteDownOrders();
    Task<> SaveAndConsume();
    void HandOver(const PurchasedGoods& goods);
    void UpdateSubscriptions();
    void ReportPaid(const std::string& sku) const;

    std::shared_ptr<PlatformIapStoreManager> storeManager;
    std::string environment = "production";
    std::vector<AppStoreProduct> appStoreProducts;
    std::optional<PendingPurchase> pendingPurchase;
    std::vector<PurchasedGoods> unshownGoods;
    TaskHandle saving;
    bool isDelivering = false;
    bool initialized = false;
    bool _isInitializing = false;
    int _tryCount = 3;
    int _initAttempt = 0;
};

} // namespace monetization
