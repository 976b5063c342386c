/*
 * Declares a lookup over shared, read-only shop data: the caller passes in progression and bought
 * SKUs, and gets back pairs of a category and its pack.
 */
#pragma once

#include "data/design/shop/OfferPack.h"
#include "foundation/Prelude.h"

namespace data {

struct ProgressionData;
struct ShopResources;

// Both parts are held by value. Sku() returns a reference into this object, so that reference must
// not outlive it.
struct ResolvedOfferPackCategory {
    OfferPackCategoryData Category;
    data::OfferPack OfferPack;

    const std::string& Sku() const { return OfferPack.sku; }
};

/// Picks, for each offer category, the one pack that the player should be shown next.
class OfferPackCategoryService {
public:
    explicit OfferPackCategoryService(std::shared_ptr<const ShopResources> shopResources);

    std::vector<ResolvedOfferPackCategory> GetCategories(const ProgressionData& progression,
                                                         const std::vector<std::string>& boughtSkus) const;

private:
    const OfferPack* ResolveLastChapter(int lastUnlockedChapter, const std::vector<std::string>& boughtSkus) const;
    const OfferPack* ResolveChainOffer(const OfferPackCategoryData& category,
                                       const std::vector<std::string>& boughtSkus) const;

    // Pointer to const: the service shares the design data and cannot change it through this
    // handle.
    std::shared_ptr<const ShopResources> shopResources;
};

} // namespace data
