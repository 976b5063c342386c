/*
 * Hands out the product list of the sandbox/store asset and converts an item's dollar price, with
 * its text, for the currency a store asks for.
 */
#include "sandbox/store/Catalogue.h"

#include "engine/assets/Asset.h"

#include <cmath>
#include <fmt/core.h>

namespace sandbox {
namespace {

constexpr double kRialsPerDollar = 500'000;
constexpr double kRoublesPerDollar = 90;

} // namespace

const std::vector<CatalogueItem>& Catalogue() {
    return *engine::Asset<std::vector<CatalogueItem>>("sandbox/store");
}

Price PriceOf(const CatalogueItem& item, Currency currency) {
    if (currency == Currency::Dollar) return {item.price, "USD", fmt::format("${:.2f}", item.price)};
    const bool inRials = currency == Currency::Rial;
    // Rounded up to whole dollars before converting: 1.99 becomes 2, hence 1000000 IRR or 180 RUB.
    // The dollar price above keeps its cents.
    const double amount = std::ceil(item.price) * (inRials ? kRialsPerDollar : kRoublesPerDollar);
    return {amount, inRials ? "IRR" : "RUB", fmt::format("{:.0f} {}", amount, inRials ? "ریال" : "₽")};
}

} // namespace sandbox
