#include "menu/shop/ShopCatalogue.h"

#include "data/AppData.h"
#include "data/store/IIapService.h"
#include "foundation/services/AppServiceLocator.h"

namespace menu::ShopCatalogue {

const ShopResources& Design() {
    return *AppData::Instance()->shopResources;
}

const SectionItem* FindItem(SectionTypes sectionType, const std::string& sku) {
    const ShopSection* section = FindBy(Design().shopElementLists.shopElements, &ShopSection::SectionType, sectionType);
    return section ? FindBy(section->SectionItems, &SectionItem::sku, sku) : nullptr;
}

Price PriceAt(const SectionItem& item, size_t index) {
    return index < item.prices.size() ? item.prices[index] : Price{};
}

Sprite PriceIcon(PriceType type) {
    const PriceData* look = FindBy(Design().priceDatas, &PriceData::priceType, type);
    return look ? look->icon : Sprite();
}

Sprite RewardIcon(RewardType type) {
    const RewardData* look = Design().GetRewardData(type);
    return look ? look->icon : Sprite();
}

const ShopChestData* ChestLook(const std::string& sku) {
    return FindBy(Design().shopChestDatas, &ShopChestData::sku, sku);
}

void DressAsChest(ChestRewardDTO& presentation, const std::string& chestSku) {
    const ShopChestData* look = ChestLook(chestSku);
    if (!look) return;
    presentation.chestClosedIcon = look->icon;
    presentation.chestOpenIcon = look->closedChestIcon;
}

std::optional<AppStoreProduct> FindProduct(const std::string& sku) {
    try {
        return AppServiceLocator::Require<IIapService>().GetProduct(sku);
    } catch (const std::exception&) {
        BetterDebug::LogWarning("Could not get the product");
        return std::nullopt;
    }
}

} // namespace menu::ShopCatalogue
