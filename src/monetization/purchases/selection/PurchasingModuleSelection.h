#pragma once

#include "monetization/purchases/selection/PurchasingModule.h"

/// Decides, from the purchasing configuration and the player's region, which store serves this run.
namespace monetization::PurchasingModuleSelection {

/// Throws for a configuration that asks for a custom store and names none.
PurchasingModule GetPurchasingModule(bool forceZarinpal);
/// The platform's own store.
PurchasingModule GetStandardModule();

/// The store's name on Android.
std::string StoreName();
std::string GetIOsStore();

} // namespace monetization::PurchasingModuleSelection
