/*
 * Defines the rows and sections of the shop screen in two shapes. ShopConfig holds elements with
 * one amount and a written price, while ShopSection holds items with typed prices and a list of
 * rewards that may depend on progress.
 */
#pragma once

#include "data/rewards/Reward.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {

struct ShopElement {
    std::string ElementName;
    std::string sku;
    int Amount = 0;
    Sprite Icon;
    std::string Price;
    // The member has the name of its type and hides it inside the struct, so the type needs the
    // namespace in front.
    data::PriceType PriceType = data::PriceType::None;
    SectionType ElementType = SectionType::None;
    FIELDS(ElementName, sku, Amount, Icon, Price, PriceType, ElementType)
};

struct ShopConfig {
    std::string SectionName;
    SectionType sectionType = SectionType::None;
    std::vector<ShopElement> shopElements;
    FIELDS(SectionName, sectionType, shopElements)
};

/// One thing for sale in a section of the shop screen.
struct SectionItem {
    std::string sku;
    // The default is a coin pack, so an item that leaves this unset has its rewards scaled by
    // GetRewards.
    SkuEnumType skuType = SkuEnumType::coin_pack_1;
    std::string itemName;
    std::vector<Price> prices;
    std::vector<Reward> Rewards;
    FIELDS(sku, skuType, itemName, prices, Rewards)

    /// The rewards at the player's progress: coin packs grow with every unlocked chapter.
    std::vector<Reward> GetRewards() const;
    // Takes the chapter from the caller, so amounts can be worked out for any progress; the
    // overload without arguments passes in the current save's chapter.
    std::vector<Reward> GetRewards(int lastUnlockedChapter) const;
};

struct ShopSection {
    std::string SectionName;
    SectionTypes SectionType = SectionTypes::None;
    std::vector<SectionItem> SectionItems;
    FIELDS(SectionName, SectionType, SectionItems)
};

// Despite the member's name, the list holds whole sections and not ShopElement rows.
struct ShopElementList {
    std::vector<ShopSection> shopElements;
    FIELDS(shopElements)
};

// Pairs a section type with the prefab that shows it.
struct ShopSectionTemplate {
    Prefab sectionView;
    SectionTypes sectionType = SectionTypes::None;
    FIELDS(sectionView, sectionType)
};

} // namespace data
