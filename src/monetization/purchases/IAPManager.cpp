#include "monetization/purchases/IAPManager.h"

#include "analytics/AnalyticManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/shop/ShopResources.h"
#include "data/store/SubscriptionManager.h"
#include "economy/grants/PurchaseLedger.h"
#include "engine/core/Strings.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/time/TrustedClock.h"
#include "monetization/purchases/PlatformIapStoreManager.h"
#include "monetization/purchases/StoreController.h"
#include "platform/Platform.h"
#include "platform/billing/ServicesCore.h"
#include "platform/billing/StoreBilling.h"

namespace monetization {
namespace {

using platform::ServicesStartResult;

constexpr double kSaveRetrySeconds = 10;
constexpr double kFirstRestartSeconds = 10;

void LogPurchaseSuccess(const std::string& productId) {
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::PurchaseSuccess, {{"ProductID", productId}});
}

void LogPurchaseFail(const std::string& productId, const std::string& errorDomain, int errorCode) {
    analytics::AnalyticManager::LogEvent(
        analytics::EventTypes::PurchaseFail,
        {{"ProductID", productId}, {"Reason", fmt::format("{}:{}", errorCode, errorDomain)}});
}

} // namespace

void IAPManager::Initialization() {
    BetterDebug::Log("[IAP] IAPManager.Start -> Init()");
    TrustedClock::IsOnline().onChange.Subscribe(this, [this] {
        if (!TrustedClock::IsTrusted()) return;
        StartWhatFailed(); // The player is back, perhaps from signing in to the store.
        DeliverOrders();
    });
    Init();
    Start(KeepStarting(this));
}

/// The game may have begun in a tunnel. A store that refuses for good is asked ever more rarely. A task of its own
/// object would keep that alive.
Task<> IAPManager::KeepStarting(Ref<IAPManager> self) {
    for (double pause = kFirstRestartSeconds; !self->IsFetched(); pause *= 2) {
        co_await Until([] { return TrustedClock::IsOnline().Value(); });
        self->StartWhatFailed();
        co_await RealSeconds(pause);
    }
}

void IAPManager::StartWhatFailed() {
    Init();
    if (storeManager && !IsFetched() && !storeManager->IsStarting()) storeManager->StartProductRequest();
}

void IAPManager::Init() {
    if (!initialized && !_isInitializing) Start(RunInitAttempt());
}

Task<> IAPManager::RunInitAttempt() {
    _isInitializing = true;
    const Finally endAttempt([this] { _isInitializing = false; });
    const int attempt = ++_initAttempt;
    BetterDebug::Log("[IAP] Init start. attempt={}, retriesRemaining={}, focus={}, environment={}", attempt, _tryCount,
                     Application::HasFocus(), environment);

    BetterDebug::Log("[IAP] Waiting up to {}s for the services. attempt={}", ServicesInitTimeoutSeconds, attempt);
    const auto result = co_await StartServices();
    const bool hasFaulted = result && result->status != ServicesStartResult::Status::Succeeded;
    BetterDebug::Log("[IAP] Services wait ended. attempt={}, timedOut={}, completed={}, faulted={}", attempt, !result,
                     result.has_value(), hasFaulted);
    if (!result) {
        const std::string warning =
            fmt::format("[IAP] Services start-up timed out after {}s. Continuing without IAP. attempt={}",
                        ServicesInitTimeoutSeconds, attempt);
        BetterDebug::LogWarning(warning);
        analytics::AnalyticManager::LogCrash(warning);
        co_return RetryInit("timeout");
    }
    if (hasFaulted) {
        BetterDebug::LogError("IAPManager initialization failed");
        BetterDebug::LogError(result->error);
        analytics::AnalyticManager::LogCrash(result->error);
        co_return RetryInit("faulted");
    }
    BetterDebug::Log("[IAP] Services start-up finished. attempt={}", attempt);
    initialized = true;
    OnInitialized();
}

Task<std::optional<ServicesStartResult>> IAPManager::StartServices() {
    if (!Device().servicesCore) {
        co_return ServicesStartResult{ServicesStartResult::Status::Faulted, "This device has no services core."};
    }
    const Completion<ServicesStartResult> started;
    Device().servicesCore->Start(environment, [started](const ServicesStartResult& result) { started.TrySet(result); });
    co_return co_await WithTimeout(started.Result(), ServicesInitTimeoutSeconds);
}

void IAPManager::RetryInit(const std::string& reason) {
    if (_tryCount < 1) {
        return BetterDebug::LogWarning("[IAP] No retries left after " + reason +
                                       ". The game will continue without blocking on IAP.");
    }
    --_tryCount;
    Start(RetryInitAsync(reason));
}

Task<> IAPManager::RetryInitAsync(std::string reason) {
    BetterDebug::LogWarning(fmt::format("[IAP] Scheduling retry in {}s. reason={}, retriesRemaining={}",
                                        ServicesRetryDelaySeconds, reason, _tryCount));
    co_await Seconds(ServicesRetryDelaySeconds);
    Init();
}

std::shared_ptr<PlatformIapStoreManager> IAPManager::MakeStoreManager() const {
    return std::make_shared<PlatformIapStoreManager>();
}

Ref<PlatformIapStoreManager> IAPManager::StoreManager() const {
    return storeManager;
}

void IAPManager::OnInitialized() {
    BetterDebug::Log("[IAP] OnInitialized start. Creating store manager and requesting products.");
    const std::vector<std::string>& skus = AppData::Instance()->shopResources->allGameSku;
    storeManager = MakeStoreManager();
    storeManager->SetProducts(skus);
    storeManager->OnReceivedProductDataResponse.Subscribe(this, &IAPManager::OnGetAllProducts);
    storeManager->OnReceivedPurchases.Subscribe(this, &IAPManager::UpdateSubscriptions);
    storeManager->OnPurchaseCompleted.Subscribe(this, &IAPManager::GetPurchaseResult);
    BetterDebug::Log("[IAP] Store product request starting. expectedProducts={}", skus.size());
    storeManager->StartProductRequest();
    BetterDebug::Log("[IAP] OnInitialized end. Product request kicked off asynchronously.");
}

void IAPManager::OnGetAllProducts() {
    if (!storeManager) return BetterDebug::LogWarning("[IAP] OnGetAllProducts skipped because storeManager is null.");
    BetterDebug::Log("[IAP] OnGetAllProducts start.");
    auto products = storeManager->GetProducts();
    if (!products) return BetterDebug::LogWarning("[IAP] OnGetAllProducts returned null product list.");

    const bool hasMore = products->size() > appStoreProducts.size();
    appStoreProducts = std::move(*products);
    BetterDebug::Log("[IAP] OnGetAllProducts end. fetchedCount={}", appStoreProducts.size());
    if (appStoreProducts.empty()) BetterDebug::Log("[IAP] Product request completed with an empty product list.");
    OnProductsStored(appStoreProducts);
    if (hasMore) OnProductsListed();
}

std::optional<AppStoreProduct> IAPManager::GetProduct(const std::string& sku) const {
    return TryGetProduct(sku);
}

std::optional<AppStoreProduct> IAPManager::TryGetProduct(const std::string& sku) const {
    const auto product = std::ranges::find(appStoreProducts, sku, &AppStoreProduct::Identifier);
    if (product == appStoreProducts.end()) return std::nullopt;
    return *product;
}

void IAPManager::Purchase(const std::string& productSku, GoodsCallback OnSuccess, Callback OnFail,
                          SinkSourceReason reason) {
    PendingPurchase purchase{productSku, std::move(OnSuccess), std::move(OnFail), reason};
    // A second tap, before the payment sheet has come up, buys nothing more and is no failure.
    if (IsInFlight(productSku)) {
        pendingPurchase = std::move(purchase);
        return;
    }
    if (pendingPurchase) return FailPurchase(purchase, "another purchase is in flight");
    if (!storeManager || !storeManager->GetStoreController())
        return FailPurchase(purchase, "the store has not started");
    SetPurchaseInFlight(true);
    pendingPurchase = std::move(purchase);
    storeManager->Purchase(productSku);
}

bool IAPManager::IsPending(const std::string& sku) const {
    return IsInFlight(sku) || economy::PurchaseLedger::IsOwed(sku);
}

void IAPManager::GetPurchaseResult() {
    const auto result = storeManager ? storeManager->GetPurchaseResult() : std::nullopt;
    if (!result) return;
    BetterDebug::Log("[IAP] Purchase result received. status={}.", result->Result);
    if (result->Result != eResult::SUCCEEDED)
        return FailPurchase(TakePendingPurchase(), result->ErrorDomain, result->ErrorCode);

    BetterDebug::Log("[IAP] Purchase result succeeded.");
    DeliverOrders();
    // The store has answered with an order that was granted before.
    if (IsInFlight(result->ProductID)) FailPurchase(TakePendingPurchase(), "already granted");
}

IAPManager::PendingPurchase IAPManager::TakePendingPurchase() {
    if (!pendingPurchase) return {};
    SetPurchaseInFlight(false);
    return *std::exchange(pendingPurchase, std::nullopt);
}

void IAPManager::FailPurchase(const PendingPurchase& purchase, const std::string& errorDomain, int errorCode) {
    BetterDebug::LogWarning(fmt::format("[IAP] Purchase failed. productId={}, reason={}", purchase.sku, errorDomain));
    LogPurchaseFail(purchase.sku, errorDomain, errorCode);
    if (purchase.onFail) purchase.onFail();
}

void IAPManager::StartDelivery() {
    isDelivering = true;
    DeliverOrders();
    UpdateSubscriptions();
}

void IAPManager::DeliverOrders() {
    if (!isDelivering) return;
    const bool hasDated = economy::PurchaseLedger::DateUndated();
    // Some stores report an order only once, so it is on disk before anything is done with it.
    if (WriteDownOrders() || hasDated) RunGuarded(this, [hasDated] { Hub().SaveAccount(hasDated); });
    if (hasDated) SubscriptionManager::OnSubscriptionChanged();
    const PendingPurchase sale = pendingPurchase.value_or(PendingPurchase());
    const std::vector<PurchasedGoods> delivered = economy::PurchaseLedger::DeliverOwed(sale.sku, sale.reason);
    const bool isOrdered = storeManager && !storeManager->GetUnconsumedPurchases().empty();
    if (delivered.empty() && !isOrdered) return;

    saving.Cancel();
    saving = Start(SaveAndConsume());
    SubscriptionManager::OnSubscriptionChanged();
    for (const PurchasedGoods& goods : delivered)
        HandOver(goods);
}

bool IAPManager::WriteDownOrders() {
    const size_t known = CurrentAccount().purchases.size();
    const auto orders = storeManager ? storeManager->GetUnconsumedPurchases() : std::vector<PendingOrder>();
    for (const PendingOrder& order : orders) {
        for (const std::string& id : order.info.PieceIds())
            economy::PurchaseLedger::Record(id, order.cart.front().id);
    }
    return CurrentAccount().purchases.size() > known;
}

/// The goods must be on disk before the store forgets that it owes them.
Task<> IAPManager::SaveAndConsume() {
    while (!Hub().TrySaveNow())
        co_await RealSeconds(kSaveRetrySeconds);
    if (storeManager) storeManager->ConsumeGrantedPurchases();
}

void IAPManager::HandOver(const PurchasedGoods& goods) {
    if (goods.isNew) ReportPaid(goods.sku);
    if (goods.isNew && IsInFlight(goods.sku)) {
        const PendingPurchase purchase = TakePendingPurchase();
        const bool isSellerThere = purchase.scene == Scenes::LoadCount();
        if (isSellerThere && purchase.onSuccess) RunGuarded(this, [&] { purchase.onSuccess(goods); });
        if (isSellerThere) return;
    }
    if (!goods.items.empty()) unshownGoods.push_back(goods);
}

/// A subscription that the store renewed is known by its receipt alone.
void IAPManager::UpdateSubscriptions() {
    if (isDelivering) RunGuarded(this, [] { SubscriptionManager::FetchSubscriptionEndDate(); });
}

void IAPManager::ReportPaid(const std::string& sku) const {
    LogPurchaseSuccess(sku);
    const auto product = GetProduct(sku);
    if (product) OnPurchasePaid(ParseNumber(product->Price).value_or(0), product->Identifier, product->CurrencyCode);
}

DateTime IAPManager::GetSubscriptionEndDate(const std::string& sku) const {
    if (!storeManager || !storeManager->GetStoreController()) {
        BetterDebug::LogWarning("[IAP] Store not initialized yet.");
        return DateTime::Min();
    }
    const std::string receipt = storeManager->GetReceiptForProduct(sku);
    if (receipt.empty() || !Device().store) return DateTime::Min();
    const auto subscription = Device().store->ReadSubscription(receipt, sku);
    if (!subscription || !subscription->isSubscribed) return DateTime::Min();
    return DateTime::FromUnixSeconds(double(subscription->expiryUnixSeconds));
}

} // namespace monetization
