#pragma once

#include "foundation/Prelude.h"

namespace data {

struct SkuDto {
    std::string id;
    std::string androidSku;
    std::string iosSku;
    FIELDS(id, androidSku, iosSku)
};

/// What the stores of each platform call the game's products.
struct SkuResource {
    std::vector<SkuDto> iapSkuList;
    FIELDS(iapSkuList)
};

} // namespace data
