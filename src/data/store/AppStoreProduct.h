#pragma once

#include <string>

namespace data {

/// One product as the store describes it.
struct AppStoreProduct {
    std::string Title;
    std::string Description;
    std::string LocalisedPrice;
    /// The same text as `LocalisedPrice`.
    std::string Price;
    std::string Identifier;
    std::string CurrencySymbol;
    std::string CurrencyCode;
};

} // namespace data
