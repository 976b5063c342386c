/*
 * Drives a store controller from three buttons and shows the latest result as text. Initialize has
 * to succeed first; until then the purchase and consume buttons do nothing. A purchase then
 * arrives as a pending order, and stays so until the consume button confirms it.
 */
#include "devtools/testing/TestPlatformIap.h"

#include "engine/ui/Text.h"
#include "engine/ui/controls/Toggle.h"
#include "monetization/purchases/StoreController.h"
#include "monetization/purchases/selection/PurchasingModuleSelection.h"

namespace devtools {

using namespace monetization;

namespace {
constexpr const char* kTestProduct = "test_purchase";

// Keeps the consume button to orders of the test product. It reads the first item, so the cart
// must not be empty.
bool IsTest(const PendingOrder& order) {
    return order.cart.front().id == kTestProduct;
}

} // namespace

REGISTER_COMPONENT(TestPlatformIap)

void TestPlatformIap::OnCreated() {
    initializeButton->onClick.Subscribe(this, &TestPlatformIap::Initialize);
    purchaseButton->onClick.Subscribe(this, [this] {
        if (IsInitialized()) store->InitiatePurchase(kTestProduct);
    });
    consumeButton->onClick.Subscribe(this, [this] {
        if (IsInitialized()) store->ConfirmPendingPurchases(IsTest);
    });
}

// The store is null until the first press of the initialize button, and exists but is not ready
// while it connects.
bool TestPlatformIap::IsInitialized() const {
    return store && store->IsInitialized();
}

void TestPlatformIap::Initialize() {
    // Only a store that is ready blocks another attempt. After a failure, a new press makes a new
    // controller in place of the old one.
    if (IsInitialized()) return;
    // The toggle is read at this moment, so changing it has no effect once a store is ready.
    const PurchasingModule module = PurchasingModuleSelection::GetPurchasingModule(forceZarinpalToggle->IsOn());
    store = std::make_shared<StoreController>();
    // The listeners must be in place before Initialize, or a result that is reported during that
    // call would be missed.
    Listen();
    store->Initialize(module.storeInstance, {{.id = kTestProduct}});
}

void TestPlatformIap::Listen() {
    store->OnInitialized.Subscribe(this, [this] {
        m_text->SetText("OnInitialized: PASS");
        Log::Info(m_text->GetText());
    });
    store->OnInitializeFailed.Subscribe(this, [this](InitializationFailureReason reason, const std::string& message) {
        m_text->SetText("OnInitialized Failed: " + EnumName(reason));
        // The reason is on screen in any case; the log gets a line only if the store gave a
        // message.
        if (!message.empty()) Log::Error(EnumName(reason) + " : " + message);
    });
    store->OnPurchasePending.Subscribe(this, [this](const PendingOrder& order) {
        // Just shows the transaction; the order is not confirmed here.
        m_text->SetText("OnPurchase Success: " + order.info.TransactionID);
    });
    store->OnPurchaseFailed.Subscribe(this, [this](const std::string&, PurchaseFailureReason reason) {
        m_text->SetText("OnPurchaseFailed: " + EnumName(reason));
    });
}

} // namespace devtools
