#include "monetization/purchases/StoreController.h"

#include "foundation/logging/BetterDebug.h"
#include "monetization/purchases/TransactionLog.h"
#include "monetization/stores/base/LegacyStoreAdapter.h"

namespace monetization {

void StoreController::Initialize(std::shared_ptr<LegacyStoreAdapter> adapter, ProductDefinitions registered) {
    store = std::move(adapter);
    definitions = std::move(registered);
    if (!store) return HandleConnectionFailed("The chosen store has no adapter on this platform.", false);

    store->OnConnected.Subscribe(this, &StoreController::FetchRegisteredProducts);
    store->OnConnectionFailed.Subscribe(this, &StoreController::HandleConnectionFailed);
    store->OnProductsFetched.Subscribe(this, &StoreController::HandleProducts);
    store->OnProductsFetchFailed.Subscribe(this, &StoreController::HandleProductsFailed);
    store->OnPurchaseSucceeded.Subscribe(this, &StoreController::HandleOrder);
    store->OnPurchaseFailed.Subscribe(this, &StoreController::HandleFailedOrder);
    store->OnConfirmationFailed.Subscribe(this, [](const FailedOrder& order) {
        BetterDebug::LogWarning("[IAP] The store could not finish a purchase: " + order.message);
    });

    store->Connect();
    const bool staysConnecting = store->StoreConnectionState() == ConnectionState::Connecting;
    if (staysConnecting && !store->ReportsConnection()) FetchRegisteredProducts();
}

void StoreController::FetchRegisteredProducts() {
    store->FetchProducts(definitions);
}

void StoreController::FetchAdditionalProducts(const ProductDefinitions& additional, FetchHandler done) {
    for (const auto& definition : additional) {
        const auto known = std::ranges::find(definitions, definition.id, &ProductDefinition::id);
        if (known == definitions.end()) definitions.push_back(definition);
    }
    additionalFetch = std::move(done);
    FetchRegisteredProducts();
}

void StoreController::HandleConnectionFailed(const std::string& message, bool) {
    OnInitializeFailed(InitializationFailureReason::PurchasingUnavailable, message);
}

void StoreController::HandleProductsFailed(InitializationFailureReason reason) {
    if (additionalFetch) return std::exchange(additionalFetch, {})(reason);
    // A store that never connected has reported that already.
    const bool isReported = store->StoreConnectionState() == ConnectionState::Disconnected;
    if (!isInitialized && !isReported) OnInitializeFailed(reason, "");
}

void StoreController::HandleProducts(const std::vector<ProductDescription>& descriptions) {
    for (const auto& definition : definitions) {
        const auto listed =
            std::ranges::find(descriptions, definition.GetStoreSpecificId(), &ProductDescription::storeSpecificId);
        if (listed != descriptions.end()) AddProduct(definition, *listed);
    }
    if (additionalFetch) return std::exchange(additionalFetch, {})(std::nullopt);
    if (!std::exchange(isInitialized, true)) OnInitialized();
}

void StoreController::AddProduct(const ProductDefinition& definition, const ProductDescription& description) {
    if (!FindProduct(definition.id)) products.push_back({definition, description.metadata});
    if (!description.transactionId.empty()) {
        HandleOrder({{definition}, {description.receipt, description.transactionId}});
    } else if (!description.receipt.empty()) {
        FindProduct(definition.id)->receipt = description.receipt;
    }
}

void StoreController::HandleOrder(const PendingOrder& order) {
    const std::string& transactionId = order.info.TransactionID;
    // Granted before: only the consume is still owed.
    if (TransactionLog::Contains(transactionId)) return store->FinishTransaction(order);

    const auto isSame = [&](const PendingOrder& other) { return other.info.TransactionID == transactionId; };
    if (std::ranges::any_of(pendingOrders, isSame)) return;
    pendingOrders.push_back(order);
    Announce(order);
}

void StoreController::Announce(PendingOrder order) {
    Product* product = FindProduct(order.cart.front().id);
    if (!product) return;
    product->receipt = order.info.Receipt;
    product->transactionID = order.info.TransactionID;
    OnPurchasePending(Product(*product));
}

void StoreController::HandleFailedOrder(const FailedOrder& order) {
    OnPurchaseFailed(order.cart.empty() ? "" : order.cart.front().id, order.reason);
}

void StoreController::InitiatePurchase(const std::string& productId) {
    const Product* product = FindProduct(productId);
    if (!product) return OnPurchaseFailed(productId, PurchaseFailureReason::ProductUnavailable);
    const auto owed = FindOrder(productId);
    if (owed != pendingOrders.end()) return Announce(*owed);
    store->Purchase({product->definition});
}

void StoreController::ConfirmPendingPurchase(const std::string& productId) {
    const auto pending = FindOrder(productId);
    if (pending == pendingOrders.end()) return;
    const PendingOrder order = std::move(*pending);
    pendingOrders.erase(pending);

    Product* product = FindProduct(productId);
    if (product && product->definition.type == ProductType::Consumable) {
        product->receipt.clear();
        product->transactionID.clear();
    }
    TransactionLog::Record(order.info.TransactionID);
    store->FinishTransaction(order);
}

Product* StoreController::FindProduct(const std::string& productId) {
    const auto isIt = [&](const Product& product) { return product.definition.id == productId; };
    const auto found = std::ranges::find_if(products, isIt);
    return found != products.end() ? &*found : nullptr;
}

std::vector<PendingOrder>::iterator StoreController::FindOrder(const std::string& productId) {
    return std::ranges::find_if(pendingOrders,
                                [&](const PendingOrder& order) { return order.cart.front().id == productId; });
}

} // namespace monetization
