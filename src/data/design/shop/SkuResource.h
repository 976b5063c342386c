#pragma once

#include "foundation/Prelude.h"

#include <algorithm>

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

    /// Null when no row has that id.
    const SkuDto* GetSkuDataById(std::string_view skuId) const {
        const auto row = std::ranges::find(iapSkuList, skuId, &SkuDto::id);
        return row != iapSkuList.end() ? &*row : nullptr;
    }
    /// The row's Android id; empty when there is no row.
    std::string GetSkuByID(std::string_view skuId) const {
        const SkuDto* row = GetSkuDataById(skuId);
        return row ? row->androidSku : "";
    }
};

} // namespace data
