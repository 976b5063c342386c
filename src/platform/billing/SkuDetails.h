#pragma once

#include <string>

namespace platform {

/// An item for sale, as the Bazaar and the Myket store describe it.
struct SkuDetails {
    std::string productId;
    std::string title;
    std::string price;
    std::string description;
    std::string type;
};

} // namespace platform
