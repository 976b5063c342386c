/*
 * Gathers the shop's goods and the looks used to show them. The product tables for chests, kits,
 * currency packs, descriptions and subscriptions are separate lists whose rows carry a sku, so one
 * product's details are joined through that id. Rewards and prices are instead described by kind,
 * one row for a RewardType or PriceType, which lets different products share the same look. Offer
 * packs and the three-tier offer bring their own nested configs.
 */
#pragma once

#include "data/design/shop/MiniMidiMaxiConfig.h"
#include "data/design/shop/OfferPack.h"
#include "data/design/shop/ShopSection.h"
#include "data/enums/CurrencyType.h"
#include "foundation/Prelude.h"

namespace data {

// The icon belongs to a way of paying and not to a product, so the row holds no amount.
struct PriceData {
    PriceType priceType = PriceType::None;
    Sprite icon;
    FIELDS(priceType, icon)
};

/// The look of one kind of reward.
struct RewardData {
    // The key that GetRewardData searches by; a row left at None is not found under any real kind.
    RewardType rewardType = RewardType::None;
    Sprite icon;
    Sprite background;
    Color rewardColor;
    /// A text key, like `description`.
    std::string title;
    std::string description;
    FIELDS(rewardType, icon, background, rewardColor, title, description)
};

// Holds only the presentation of a chest product, with no rewards or price; the sku is the link to
// the entry that sells it.
struct ShopChestData {
    std::string chestName;
    std::string description;
    std::string sku;
    Sprite icon;
    Sprite closedChestIcon;
    // The neutral factor 1 applies unless the data sets another.
    float iconScaleModifier = 1.0f;
    Sprite background;
    Sprite titleIcon;
    Color backgroundColor;
    FIELDS(chestName, description, sku, icon, closedChestIcon, iconScaleModifier, background, titleIcon,
           backgroundColor)
};

// Keeps a closed and an open picture, so both states of the kit can be drawn from one row.
struct ShopKitData {
    std::string sku;
    Sprite closeChestIcon;
    Sprite openChestIcon;
    Sprite background;
    Sprite titleIcon;
    std::string description;
    FIELDS(sku, closeChestIcon, openChestIcon, background, titleIcon, description)
};

// One currency product, listed inside the CurrencyData group it belongs to; the currency itself is
// named there and not here.
struct ShopCurrencyData {
    std::string sku;
    std::string itemName;
    Sprite icon;
    float iconScaleModifier = 1.0f;
    FIELDS(sku, itemName, icon, iconScaleModifier)
};

// Groups the products of one currency under a shared background, so the backdrop is set once and
// not for each product.
struct CurrencyData {
    CurrencyType currencyType = CurrencyType::None;
    Sprite background;
    Color backgroundColor;
    std::vector<ShopCurrencyData> currencyData;
    FIELDS(currencyType, background, backgroundColor, currencyData)
};

// A text attached to a product by its sku, for products whose own row has no place for one.
struct ShopElementDesciption {
    std::string sku;
    std::string description;
    FIELDS(sku, description)
};

// Holds both the terms and the look of one subscription. The two reward lists are separate, so
// what is given at the start does not have to match what is given daily.
struct SubscriptionData {
    SubscriptionType subscriptionType = SubscriptionType::None;
    // Off by default, so a subscription has to be switched on in the data.
    bool isActive = false;
    std::string sku;
    float price = 0.0f;
    std::string title;
    std::vector<Reward> startReward;
    std::vector<Reward> dailyReward;
    int offlineEarningIncreaseRate = 0;
    int quickEarningAdditionalHours = 0;
    int refund = 0;
    bool includeNoAd = false;
    bool include4X = false;
    int privilege = 0;
    int offerValue = 0;
    Sprite backgroundSprite;
    Sprite headerSprite;
    FIELDS(subscriptionType, isActive, sku, price, title, startReward, dailyReward, offlineEarningIncreaseRate,
           quickEarningAdditionalHours, refund, includeNoAd, include4X, privilege, offerValue, backgroundSprite,
           headerSprite)
};

/// Everything that the shop sells, and how rewards and prices look everywhere.
struct ShopResources {
    // These rows hold a written price and a single amount, whereas the sections below hold typed
    // prices and reward lists.
    std::vector<ShopConfig> shopConfigs;
    /// Every product id that the stores are asked for.
    std::vector<std::string> allGameSku;
    // Wraps a list of ShopSection, the same type that eventOffers uses, so the items of both
    // compute their rewards through SectionItem::GetRewards.
    ShopElementList shopElementLists;
    std::vector<ShopSection> eventOffers;
    std::vector<ShopSectionTemplate> shopSectionTemplates;
    Prefab adsSectionView;
    std::vector<RewardData> rewardDatas;
    std::vector<PriceData> priceDatas;
    std::vector<ShopChestData> shopChestDatas;
    std::vector<ShopKitData> shopKitDatas;
    std::vector<CurrencyData> currencyDatas;
    OfferPackResources offerPackResources;
    OfferPackCategoryConfig offerPackCategoryConfig;
    // Unlike a plain table, this part can change while the game runs: its SetData replaces the
    // switch, unlock chapter and durations and then raises Changed.
    MiniMidiMaxiConfig miniMidiMaxiConfig;
    std::vector<ShopElementDesciption> shopElementDesciptions;
    Sprite blueprintBackground;
    Sprite greenprintBackground;
    Sprite coinSprite;
    std::vector<SubscriptionData> subscriptionData;
    // A single reward for the shop as a whole, whereas each subscription has a dailyReward list of
    // its own.
    Reward subscriptionDailyDropReward;
    FIELDS(shopConfigs, allGameSku, shopElementLists, eventOffers, shopSectionTemplates, adsSectionView, rewardDatas,
           priceDatas, shopChestDatas, shopKitDatas, currencyDatas, offerPackResources, offerPackCategoryConfig,
           miniMidiMaxiConfig, shopElementDesciptions, blueprintBackground, greenprintBackground, coinSprite,
           subscriptionData, subscriptionDailyDropReward)

    /// The look of a reward kind, or null.
    const RewardData* GetRewardData(RewardType type) const {
        // The result points into rewardDatas, so it lasts only while that list stays unchanged,
        // and a kind without a row must be expected.
        return FindBy(rewardDatas, &RewardData::rewardType, type);
    }
};

} // namespace data
