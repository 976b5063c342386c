/*
 * Turns the callbacks of one store adapter into a product list, a set of receipts and a list of
 * unconfirmed orders. Connecting triggers two independent fetches, one for products and one for
 * purchases. The first successful product answer marks the controller initialized, while purchases
 * may arrive before or after it. Orders are stored before they are announced and leave the list
 * only through confirmation, which also tells the store to finish them.
 */
#include "monetization/purchases/StoreController.h"

#include "data/design/FindBy.h"
#include "foundation/logging/BetterDebug.h"
#include "monetization/stores/base/LegacyStoreAdapter.h"

#include <algorithm>

namespace monetization {
namespace {

constexpr double kFetchRetrySeconds = 10;

} // namespace

void StoreController::Initialize(std::shared_ptr<LegacyStoreAdapter> adapter, ProductDefinitions registered) {
    store = std::move(adapter);
    definitions = std::move(registered);
    if (!store) return HandleConnectionFailed("The chosen store has no adapter on this platform.", false);

    // All handlers are in place before Connect, so an answer given during that call is not lost.
    store->OnConnected.Subscribe(this, &StoreController::HandleConnected);
    store->OnConnectionFailed.Subscribe(this, &StoreController::HandleConnectionFailed);
    store->OnProductsFetched.Subscribe(this, &StoreController::HandleProducts);
    store->OnProductsFetchFailed.Subscribe(this, &StoreController::HandleProductsFailed);
    store->OnPurchasesFetched.Subscribe(this, [this] { OnPurchasesFetched(); });
    store->OnPurchasesFetchFailed.Subscribe(this, &StoreController::FetchPurchasesLater);
    store->OnReceiptFound.Subscribe(
        this, [this](const std::string& productId, const std::string& receipt) { receipts[productId] = receipt; });
    store->OnPurchaseSucceeded.Subscribe(this, &StoreController::HandleOrder);
    store->OnPurchaseFailed.Subscribe(this, &StoreController::HandleFailedOrder);
    store->OnConfirmationFailed.Subscribe(this, [](const FailedOrder& order) {
        BetterDebug::LogWarning("[IAP] The store could not finish a purchase: " + order.message);
    });

    store->Connect();
    const bool staysConnecting = store->StoreConnectionState() == ConnectionState::Connecting;
    // An adapter that does not report its connection would stay in Connecting with nothing
    // fetched, so it is treated as connected here.
    if (staysConnecting && !store->ReportsConnection()) HandleConnected();
}

void StoreController::HandleConnected() {
    FetchRegisteredProducts();
    FetchPurchases();
}

void StoreController::FetchRegisteredProducts() {
    store->FetchProducts(definitions);
}

void StoreController::FetchPurchases() {
    store->FetchPurchases();
}

void StoreController::FetchPurchasesLater() {
    // Cancelling first keeps at most one retry waiting, however many failures come in. A retry
    // that fails leads back here.
    nextFetch.Cancel();
    nextFetch = Start(After(kFetchRetrySeconds, [this] { FetchPurchases(); }, Clock::Real));
}

void StoreController::FetchAdditionalProducts(const ProductDefinitions& additional, FetchHandler done) {
    for (const auto& definition : additional) {
        // Known ids are skipped, but the fetch that follows asks for the full merged list, not
        // just the additions.
        if (!FindBy(definitions, &ProductDefinition::id, definition.id)) definitions.push_back(definition);
    }
    additionalFetch = std::move(done);
    FetchRegisteredProducts();
}

void StoreController::HandleConnectionFailed(const std::string& message, bool) {
    OnInitializeFailed(InitializationFailureReason::PurchasingUnavailable, message);
}

void StoreController::HandleProductsFailed(InitializationFailureReason reason) {
    // The handler is emptied before it runs, so it may start another fetch without its new handler
    // being wiped. A failure here leaves the store initialized and raises no start failure.
    if (additionalFetch) return std::exchange(additionalFetch, {})(reason);
    // A store that never connected has reported that already.
    const bool isReported = store->StoreConnectionState() == ConnectionState::Disconnected;
    if (!isInitialized && !isReported) OnInitializeFailed(reason, "");
}

void StoreController::HandleProducts(const std::vector<ProductDescription>& descriptions) {
    for (const auto& definition : definitions) {
        const auto* listed =
            FindBy(descriptions, &ProductDescription::storeSpecificId, definition.GetStoreSpecificId());
        // A product already held is not added again and keeps its first metadata. Definitions the
        // store does not list are left out.
        if (listed && !FindProduct(definition.id)) products.push_back({definition, listed->metadata});
    }
    if (additionalFetch) return std::exchange(additionalFetch, {})(std::nullopt);
    if (!std::exchange(isInitialized, true)) OnInitialized();
}

void StoreController::HandleOrder(const PendingOrder& order) {
    // Keeps empty carts out of pendingOrders; later code calls cart.front() on its entries
    // unchecked.
    if (order.cart.empty()) return;
    receipts[order.cart.front().id] = order.info.Receipt;
    const auto isSame = [id = order.info.OrderId()](const PendingOrder& other) { return other.info.OrderId() == id; };
    // Orders are matched by order id. A repeated report adds no second entry, yet the event below
    // is still raised so that the game can grant it.
    if (std::ranges::none_of(pendingOrders, isSame)) pendingOrders.push_back(order);
    OnPurchasePending(PendingOrder(order));
}

void StoreController::HandleFailedOrder(const FailedOrder& order) {
    OnPurchaseFailed(order.cart.empty() ? "" : order.cart.front().id, order.reason);
    // The store may have refused to sell what the player owns already.
    FetchPurchases();
}

void StoreController::InitiatePurchase(const std::string& productId) {
    const Product* product = FindProduct(productId);
    if (!product) return OnPurchaseFailed(productId, PurchaseFailureReason::ProductUnavailable);
    const auto isOwed = [&](const PendingOrder& order) { return order.cart.front().id == productId; };
    const auto owed = std::ranges::find_if(pendingOrders, isOwed);
    // Passes a copy, because a listener may confirm the order during the event and so erase the
    // entry.
    if (owed != pendingOrders.end()) return OnPurchasePending(PendingOrder(*owed));
    store->Purchase({product->definition});
}

void StoreController::ConfirmPendingPurchases(const std::function<bool(const PendingOrder&)>& isDone) {
    // Moves finished orders to the end and keeps the order of the rest: with A and C done, A B C
    // becomes B | A C. The finished ones are copied and erased before the store is called, so
    // pendingOrders is already up to date by then.
    const auto firstDone = std::ranges::stable_partition(pendingOrders, std::not_fn(isDone)).begin();
    const std::vector<PendingOrder> done(firstDone, pendingOrders.end());
    pendingOrders.erase(firstDone, pendingOrders.end());
    for (const PendingOrder& order : done) {
        // A consumable can be bought again, so its old receipt must go; other types keep theirs as
        // proof of ownership.
        if (order.cart.front().type == ProductType::Consumable) receipts.erase(order.cart.front().id);
        store->FinishTransaction(order);
    }
}

// The pointer refers into the products vector, so do not keep it across a later fetch, which may
// append and move the elements.
const Product* StoreController::FindProduct(const std::string& productId) const {
    const auto isIt = [&](const Product& product) { return product.definition.id == productId; };
    const auto found = std::ranges::find_if(products, isIt);
    return found != products.end() ? &*found : nullptr;
}

std::string StoreController::ReceiptOf(const std::string& productId) const {
    const auto receipt = receipts.find(productId);
    return receipt != receipts.end() ? receipt->second : "";
}

} // namespace monetization
