#pragma once

#include "engine/core/Fields.h"

namespace sandbox {

/// One product of content/sandbox/store.json.
struct CatalogueItem {
    std::string id;
    /// A text key here, and the text in what the till hands out.
    std::string title;
    std::string description;
    /// In dollars.
    double price = 0;
    /// 0 for a product that is no subscription.
    int subscriptionDays = 0;
    FIELDS(id, title, description, price, subscriptionDays)
};

enum class Currency { Dollar, Rial, Rouble };

struct Price {
    double amount = 0;
    std::string code;
    std::string text;
};

const std::vector<CatalogueItem>& Catalogue();
/// At a made-up, fixed rate.
Price PriceOf(const CatalogueItem& item, Currency currency);

} // namespace sandbox
