/*
 * Carries the game's purchases from product registration to a single readable outcome. The product
 * ids are set first; starting a request then creates the shared store controller or reuses one
 * that is already running, and subscribes to its events. A purchase notes the id in flight and
 * hands it to the controller, whose answer comes back as a pending order or a failure. Both end in
 * one cached outcome, which the listener of the completion event collects. Paid orders stay with
 * the controller until the ledger shows them granted, and only then are they consumed.
 */
#include "monetization/purchases/PlatformIapStoreManager.h"

#include "economy/grants/PurchaseLedger.h"
#include "engine/core/Strings.h"
#include "foundation/logging/BetterDebug.h"
#include "monetization/purchases/StoreController.h"
#include "monetization/purchases/selection/PurchasingModuleSelection.h"

#include <algorithm>
#include <fmt/format.h>

namespace monetization {
namespace {

/// A started store with no more products than this is asked for them again.
constexpr size_t kFewProducts = 4;
constexpr double kReportedPrice = 0.01;
// Counted in seconds with focus, so the wait on the clock can be much longer.
constexpr int kLongestSilenceSeconds = 60;

// Held outside the class so that a new manager finds the controller an earlier one started. It is
// filled before the store has answered, so a set pointer does not yet mean a started store.
RunState<std::shared_ptr<StoreController>> m_StoreController;

std::string NewGuid() {
    // Not the shared generator: a purchase must not change what play draws.
    const std::string digits =
        fmt::format("{:016x}{:016x}", Random::Cosmetic().NextBits(), Random::Cosmetic().NextBits());
    // Two 64-bit draws, each zero-padded to 16 hex digits, make 32 digits cut as 8-4-4-4-12.
    // Without the padding a small draw would shift the groups. Only the shape is that of a GUID;
    // no version bits are set.
    return fmt::format("{}-{}-{}-{}-{}", digits.substr(0, 8), digits.substr(8, 4), digits.substr(12, 4),
                       digits.substr(16, 4), digits.substr(20));
}

// Both price fields take the store's formatted text, so neither is fit for arithmetic.
AppStoreProduct ToAppStoreProduct(const Product& product) {
    const ProductMetadata& metadata = product.metadata;
    return {.Title = metadata.title,
            .Description = metadata.description,
            .LocalisedPrice = metadata.priceText,
            .Price = metadata.priceText,
            .Identifier = product.definition.id,
            .CurrencySymbol = "",
            .CurrencyCode = metadata.currencyCode};
}

} // namespace

// A controller that is still starting counts as none here. Code that must reach it in that phase
// reads m_StoreController directly.
Ref<StoreController> PlatformIapStoreManager::GetStoreController() {
    const auto& controller = *m_StoreController;
    return controller && controller->IsInitialized() ? controller.get() : nullptr;
}

PurchasingModule PlatformIapStoreManager::ChooseModule() const {
    return PurchasingModuleSelection::GetPurchasingModule(false);
}

void PlatformIapStoreManager::LogRegisteredProducts(const std::vector<std::string>& ids) const {
    BetterDebug::Log("[IAP] Registered product definition list: \n{}\n", fmt::join(ids, "\n"));
}

void PlatformIapStoreManager::LogListedProducts(const std::vector<std::string>& ids) const {
    BetterDebug::Log("[IAP] Store Sku List: {}, ", fmt::join(ids, ", "));
}

void PlatformIapStoreManager::SetProducts(std::vector<std::string> products) {
    _expectedProducts = std::move(products);
    LogRegisteredProducts(*_expectedProducts);
}

void PlatformIapStoreManager::StartProductRequest() {
    BetterDebug::Log("[IAP] StartProductRequest. storeInitialized={}, expectedProducts={}", bool(GetStoreController()),
                     ExpectedDefinitions().size());
    Initialize();
}

// Three cases: no started store begins one, a started store with few products is asked again, and
// a fuller one is answered from memory. With 4 products the fetch runs; with 5 the listeners are
// told at once.
void PlatformIapStoreManager::Initialize() {
    const Ref<StoreController> controller = GetStoreController();
    if (!controller) {
        BetterDebug::Log("[IAP] Store not initialized yet. Calling InitializePurchasing().");
        return InitializePurchasing();
    }
    BetterDebug::Log("[IAP] Found a store that has started already.");
    // The controller may have been started by another manager, in which case this one is not
    // subscribed yet.
    ListenTo(*controller);
    const size_t productCount = controller->Products().size();
    if (productCount <= kFewProducts) return FetchAdditionalProducts();
    BetterDebug::Log("[IAP] Using existing initialized store data. productCount={}", productCount);
    OnReceivedProductDataResponse();
}

void PlatformIapStoreManager::InitializePurchasing() {
    const PurchasingModule module = ChooseModule();
    // Leaves before the controller is replaced, so a call made ahead of SetProducts changes
    // nothing.
    if (!_expectedProducts) return BetterDebug::LogError("expectedProduct is null , ignore initialize purchasing.");

    // Set before the start, because a start without an adapter fails inside Initialize and its
    // handler must have the last word on this flag.
    iapEnabled = true;
    *m_StoreController = std::make_shared<StoreController>();
    // Subscribed before Initialize for the same reason: a failure raised inside that call would
    // otherwise go unheard.
    ListenTo(**m_StoreController);
    (*m_StoreController)->Initialize(module.storeInstance, ExpectedDefinitions());
    BetterDebug::Log("[IAP] Store start submitted. store={}, expectedProducts={}", module.storeName,
                     _expectedProducts->size());
}

void PlatformIapStoreManager::FetchAdditionalProducts() {
    // The controller keeps a single handler for such a fetch, so a second request would displace
    // the first. The flag is cleared on success and on failure, which allows a later retry.
    if (!_expectedProducts || _fetchingAdditionalProducts) return;
    _fetchingAdditionalProducts = true;
    const ProductDefinitions definitions = ExpectedDefinitions();
    BetterDebug::Log("[IAP] FetchAdditionalProducts start. currentProductCount={}, expectedProducts={}",
                     GetStoreController()->Products().size(), definitions.size());
    // The controller can outlive this manager, so the callback is bound to the manager's lifetime.
    GetStoreController()->FetchAdditionalProducts(
        definitions, WhileAlive(this, std::bind_front(&PlatformIapStoreManager::HandleAdditionalProducts, this)));
}

void PlatformIapStoreManager::HandleAdditionalProducts(std::optional<InitializationFailureReason> failure) {
    _fetchingAdditionalProducts = false;
    if (failure) {
        return BetterDebug::LogWarning(
            fmt::format("[IAP] FetchAdditionalProducts failed. reason={0}, message={0}", *failure));
    }
    BetterDebug::Log("[IAP] FetchAdditionalProducts success.");
    OnReceivedProductDataResponse();
}

ProductDefinitions PlatformIapStoreManager::ExpectedDefinitions() const {
    ProductDefinitions definitions;
    if (!_expectedProducts) return definitions;
    for (const std::string& id : *_expectedProducts) {
        // The type comes from the id alone: "monthly_sub" becomes a subscription and "gems_100" a
        // consumable. Choose new ids with that in mind, since a consumable's receipt is dropped
        // once it is confirmed.
        definitions.push_back({id, id, Contains(id, "sub") ? ProductType::Subscription : ProductType::Consumable});
    }
    return definitions;
}

// Removing the old subscription first makes repeated calls harmless; otherwise each further
// product request would deliver every event once more.
void PlatformIapStoreManager::ListenTo(StoreController& controller) {
    const auto listenOnce = [this](auto& event, auto method) {
        event.Unsubscribe(this);
        event.Subscribe(this, method);
    };
    listenOnce(controller.OnInitialized, &PlatformIapStoreManager::OnInitialized);
    listenOnce(controller.OnInitializeFailed, &PlatformIapStoreManager::OnInitializeFailed);
    listenOnce(controller.OnPurchasePending, &PlatformIapStoreManager::ProcessPurchase);
    listenOnce(controller.OnPurchaseFailed, &PlatformIapStoreManager::OnPurchaseFailed);
    listenOnce(controller.OnPurchasesFetched, [this] { OnReceivedPurchases(); });
}

// The controller marks itself initialized before raising this event, so GetStoreController is not
// null here.
void PlatformIapStoreManager::OnInitialized() {
    std::vector<std::string> ids;
    for (const Product& product : GetStoreController()->Products())
        ids.push_back(product.definition.id);
    BetterDebug::Log("[IAP] Store initialized. productCount={}", ids.size());
    LogListedProducts(ids);
    if (OnReceivedProductDataResponse.HasListeners()) {
        BetterDebug::Log("[IAP] Invoking OnReceivedProductDataResponse after store initialization.");
        OnReceivedProductDataResponse();
    }
    iapEnabled = true;
    OnInitializationCompleted();
}

void PlatformIapStoreManager::OnInitializeFailed(InitializationFailureReason reason, const std::string& message) {
    BetterDebug::Log("[IAP] Store initialize failed : " + EnumName(reason) + (message.empty() ? "" : "//" + message));
    iapEnabled = false;
}

// The list only grows: products whose id is missing are appended, and earlier entries keep their
// texts. With 3 cached and 5 in the controller, 2 are added. This call also fills the list that
// IsListed searches, which decides the price of a successful outcome.
std::optional<std::vector<AppStoreProduct>> PlatformIapStoreManager::GetProducts() {
    const Ref<StoreController> controller = GetStoreController();
    if (!_expectedProducts || !controller) return _appStoreProducts;
    if (!_appStoreProducts) _appStoreProducts.emplace();
    for (const Product& product : controller->Products()) {
        if (!IsListed(product.definition.id)) _appStoreProducts->push_back(ToAppStoreProduct(product));
    }
    return _appStoreProducts;
}

bool PlatformIapStoreManager::IsListed(const std::string& productId) const {
    return _appStoreProducts && std::ranges::count(*_appStoreProducts, productId, &AppStoreProduct::Identifier) > 0;
}

// The id and the timer are set before the controller is called, because it can answer inside that
// call, for an unlisted product or an order still owed. That answer must find the id in flight and
// a timer to cancel.
void PlatformIapStoreManager::Purchase(const std::string& productCode) {
    _productBeingPurchased = productCode;
    EnsureTransactionId();
    BetterDebug::Log("productCode=>" + productCode);
    silence = Start(EndSilentPurchase(this));
    GetStoreController()->InitiatePurchase(productCode);
}

/// Time counts only in focus: a payment sheet that lies over the game takes it away.
Task<> PlatformIapStoreManager::EndSilentPurchase(Ref<PlatformIapStoreManager> self) {
    // HasFocus adds 1 or 0. After 30 seconds in focus and 100 under a payment sheet, 30 more in
    // focus are needed.
    for (int seconds = 0; seconds < kLongestSilenceSeconds; seconds += Application::HasFocus())
        co_await RealSeconds(1);
    self->OnPurchaseFailed(self->_productBeingPurchased, PurchaseFailureReason::Unknown);
}

// The id is kept until GetPurchaseResult takes it. An order that arrives without a call to
// Purchase gets its id from ProcessPurchase.
void PlatformIapStoreManager::EnsureTransactionId() {
    if (m_purchaseTransactionID.empty()) m_purchaseTransactionID = NewGuid();
}

// There is no check against the id in flight, so an order from an earlier run, or one paid after
// the timer gave up, still yields a success.
void PlatformIapStoreManager::ProcessPurchase(const PendingOrder& order) {
    const std::string& id = order.cart.front().id;
    BetterDebug::Log("IAP track: ProcessPurchase started");
    EnsureTransactionId();
    // Orders can arrive before the products do, when GetStoreController is still null, so the
    // controller is read directly and the product may be missing.
    const Product* product = (*m_StoreController)->FindProduct(id);
    if (currencyCode.empty() && product) currencyCode = product->metadata.currencyCode;
    if (_appStoreProducts) BetterDebug::Log("IAP track: ProcessPurchase appstoreproducts not null");
    BetterDebug::Log("[IAP] ProcessPurchase success callback. productId=" + id);
    BetterDebug::Log("IAP track: ProcessPurchase success callback");
    RecordOutcome({.Item = id,
                   .Result = eResult::SUCCEEDED,
                   .OrderID = order.info.TransactionID,
                   .Price = IsListed(id) ? kReportedPrice : 0});
}

void PlatformIapStoreManager::OnPurchaseFailed(const std::string& productId, PurchaseFailureReason reason) {
    // Drops a store failure that comes after the timer has already recorded one, and failures of
    // other products.
    if (!IsProcessingTransaction() || productId != _productBeingPurchased) return;
    BetterDebug::LogWarning(fmt::format("[IAP] Purchase failed. productId={}, reason={}", productId, reason));
    RecordOutcome({.Item = productId, .Result = eResult::FAILED, .Error = "cancelled by user"});
}

// Takes the outcome by value: the failed id may be a reference to _productBeingPurchased, which is
// cleared here. The state is settled before the event, so a listener can read the result or start
// another purchase. An outcome for another item leaves the purchase in flight and its timer alone.
// A new outcome replaces an unread one.
void PlatformIapStoreManager::RecordOutcome(PurchaseState outcome) {
    if (outcome.Item == _productBeingPurchased) {
        _productBeingPurchased.clear();
        silence.Cancel();
    }
    m_purchaseStateCache = std::move(outcome);
    OnPurchaseCompleted();
}

std::optional<PurchaseResult> PlatformIapStoreManager::GetPurchaseResult() {
    if (!m_purchaseStateCache) return std::nullopt;
    // Emptying the cache makes a second call return nothing. Taking the transaction id as well
    // gives the next purchase a new one.
    const PurchaseState state = *std::exchange(m_purchaseStateCache, std::nullopt);

    PurchaseResult result;
    result.TransactionID = std::exchange(m_purchaseTransactionID, {});
    result.Result = state.Result;
    if (state.Result == eResult::FAILED) {
        result.ErrorDomain = state.Error;
        return result;
    }
    result.Signature = result.Receipt = state.OrderID;
    result.ProductID = result.FullProductID = state.Item;
    result.Market = "GooglePlay";
    result.CurrencyCode = currencyCode;
    result.Price = state.Price;
    return result;
}

std::string PlatformIapStoreManager::GetReceiptForProduct(const std::string& productCode) const {
    return *m_StoreController ? (*m_StoreController)->ReceiptOf(productCode) : "";
}

std::vector<PendingOrder> PlatformIapStoreManager::GetUnconsumedPurchases() const {
    return *m_StoreController ? (*m_StoreController)->PendingOrders() : std::vector<PendingOrder>();
}

void PlatformIapStoreManager::ConsumeGrantedPurchases() {
    if (!*m_StoreController) return;
    (*m_StoreController)->ConfirmPendingPurchases([](const PendingOrder& order) {
        // An order with several pieces stays pending until each piece is granted, so a partial
        // grant can be completed later.
        return std::ranges::all_of(order.info.PieceIds(), economy::PurchaseLedger::IsGranted);
    });
}

} // namespace monetization
