/*
 * Picks at most one offer pack for each configured category, given the player's progress and
 * purchases. `GetCategories` goes through the categories in their configured order and hands each
 * to the resolver for its type, which looks for a pack that is not yet bought. The private
 * resolvers use the shop data unchecked, so `GetCategories` must first rule out a null pointer.
 */
#include "data/liveops/OfferPackCategoryService.h"

#include "data/design/shop/ShopResources.h"
#include "data/save/ProgressionData.h"
#include <algorithm>
#include <limits>

namespace data {

namespace {

bool Lists(const std::vector<std::string>& skus, const std::string& sku) {
    return std::ranges::find(skus, sku) != skus.end();
}

// An item qualifies by its `sku` or by the name of its `skuType`, so chapter 4 is found as
// "chapter_4_pack" in either place. The first match in section order is taken, and its `sku` may
// differ from the expected text.
const SectionItem* FindChapterPack(const ShopSection& section, int chapterNumber) {
    const std::string expected = fmt::format("chapter_{}_pack", chapterNumber);
    for (const SectionItem& item : section.SectionItems) {
        if (item.sku == expected || EnumName(item.skuType) == expected) return &item;
    }
    return nullptr;
}

} // namespace

OfferPackCategoryService::OfferPackCategoryService(std::shared_ptr<const ShopResources> shopResources)
    : shopResources(std::move(shopResources)) {}

std::vector<ResolvedOfferPackCategory>
OfferPackCategoryService::GetCategories(const ProgressionData& progression,
                                        const std::vector<std::string>& boughtSkus) const {
    std::vector<ResolvedOfferPackCategory> resolved;
    if (!shopResources) return resolved;

    std::vector<std::string> usedSkus;
    for (const OfferPackCategoryData& category : shopResources->offerPackCategoryConfig.categories) {
        // Stays null for a category type that has no resolver, and such a category is left out.
        const OfferPack* pack = nullptr;
        if (category.categoryType == OfferPackCategoryType::LastChapter)
            pack = ResolveLastChapter(progression.lastUnlockedChapter, boughtSkus);
        if (category.categoryType == OfferPackCategoryType::ChainOffers) pack = ResolveChainOffer(category, boughtSkus);
        // A pack is shown once, under the earliest category that resolves to it. A later category
        // with the same pack is dropped rather than given its next candidate.
        if (!pack || Lists(usedSkus, pack->sku)) continue;
        usedSkus.push_back(pack->sku);
        resolved.push_back({category, *pack});
    }
    return resolved;
}

// Begins one chapter past the last unlocked one and walks down to 1. With chapter 3 unlocked it
// tries 4, 3, 2, 1 and returns the first pack that is listed, not bought and known to the
// resources.
const OfferPack* OfferPackCategoryService::ResolveLastChapter(int lastUnlockedChapter,
                                                              const std::vector<std::string>& boughtSkus) const {
    // Adding 1 to the largest int would overflow.
    if (lastUnlockedChapter == std::numeric_limits<int>::max()) return nullptr;
    const ShopSection* section =
        FindBy(shopResources->shopElementLists.shopElements, &ShopSection::SectionType, SectionTypes::ChapterPack);
    if (!section) return nullptr;

    for (int chapterNumber = lastUnlockedChapter + 1; chapterNumber >= 1; --chapterNumber) {
        const SectionItem* item = FindChapterPack(*section, chapterNumber);
        if (!item || item->sku.empty() || Lists(boughtSkus, item->sku)) continue;
        if (const OfferPack* pack = shopResources->offerPackResources.FindOfferPack(item->sku)) return pack;
    }
    return nullptr;
}

// The order of `candidateSkus` is the chain: with the first one bought, the second is offered, and
// so on until none is left. A candidate must also be listed in `offerPacksForPopup`, or it is
// passed over.
const OfferPack* OfferPackCategoryService::ResolveChainOffer(const OfferPackCategoryData& category,
                                                             const std::vector<std::string>& boughtSkus) const {
    const OfferPackResources& offers = shopResources->offerPackResources;
    for (const std::string& sku : category.candidateSkus) {
        if (sku.empty() || Lists(boughtSkus, sku) || !Lists(offers.offerPacksForPopup, sku)) continue;
        if (const OfferPack* pack = offers.FindOfferPack(sku)) return pack;
    }
    return nullptr;
}

} // namespace data
