/*
 * Describes the packs on offer, their artwork and the groups they are picked from. The sku ties
 * these together: the popup list and the categories hold product ids only, and FindOfferPack turns
 * such an id into the full pack. The pack list is the one place where a pack's contents and looks
 * are kept.
 */
#pragma once

#include "data/design/FindBy.h"
#include "data/enums/EventType.h"
#include "data/rewards/Reward.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {

// A pack starts with Default, which leaves the choice open; Show and Hide settle it for that pack
// alone.
ENUM(OfferPackImageVisibilityOverride, Default = 0, Show = 1, Hide = 2)

/// A bundle of rewards sold as one store product.
struct OfferPack {
    /// A text key, like `subtitle`.
    std::string pack_name;
    // The key that FindOfferPack compares, so it should be unique within the list.
    std::string sku;
    std::string subtitle;
    std::string eventKey;
    float value = 0.0f;
    float Original_Cost = 0.0f;
    float Current_Cost = 0.0f;
    Sprite background;
    Sprite icon;
    Sprite banner;
    Sprite splashImage;
    Sprite splashIconImage;
    SplashIconLocation splashIconLocation = SplashIconLocation::Down;
    Sprite firstGemImage;
    Sprite secondGemImage;
    Sprite valueImage;
    OfferPackImageVisibilityOverride gemImagesVisibility = OfferPackImageVisibilityOverride::Default;
    // What the buyer receives; it starts empty, so a pack without entries describes a product with
    // no rewards.
    std::vector<Reward> items;
    // None by default, which leaves the pack outside the seasonal events.
    EventType eventType = EventType::None;
    Color themeColor;
    Color secondColor;
    Color purchaseButtonColor;
    bool hasParticle = false;
    /// The pack's campaign gets the battle tab's side panel.
    bool outSourcedLoad = false;
    bool hasPopUp = false;
    bool hasSplash = false;
    FIELDS(pack_name, sku, subtitle, eventKey, value, Original_Cost, Current_Cost, background, icon, banner,
           splashImage, splashIconImage, splashIconLocation, firstGemImage, secondGemImage, valueImage,
           gemImagesVisibility, items, eventType, themeColor, secondColor, purchaseButtonColor, hasParticle,
           outSourcedLoad, hasPopUp, hasSplash)
};

struct OfferPackList {
    std::vector<OfferPack> offer_packs;
    FIELDS(offer_packs)
};

// Carries no sku or other key, so an entry can be told from its neighbours only by its place in
// the list.
struct OfferPackArt {
    Sprite background;
    Sprite icon;
    FIELDS(background, icon)
};

// Gathers the packs with shared splash defaults, which have the same three parts as the splash
// fields of a single pack: image, icon image and icon location.
struct OfferPackResources {
    OfferPackList offerPackList;
    Sprite defaultSplashImage;
    Sprite defaultSplashIconImage;
    SplashIconLocation defaultSplashIconLocation = SplashIconLocation::Down;
    std::vector<OfferPackArt> offerPackArts;
    /// The product ids allowed in the offer popup and in chain offers.
    std::vector<std::string> offerPacksForPopup;
    FIELDS(offerPackList, defaultSplashImage, defaultSplashIconImage, defaultSplashIconLocation, offerPackArts,
           offerPacksForPopup)

    const OfferPack* FindOfferPack(std::string_view sku) const {
        // The result points into the pack list, so it must not be kept across a change to that
        // list, and it has to be tested for null before use.
        return FindBy(offerPackList.offer_packs, &OfferPack::sku, sku);
    }
};

// Zero is None, which is also what a category holds until its type is set.
ENUM(OfferPackCategoryType, None = 0, LastChapter = 1, ChainOffers = 2)

struct OfferPackCategoryData {
    OfferPackCategoryType categoryType = OfferPackCategoryType::None;
    Sprite icon;
    // Holds product ids and not packs, so a candidate has to be looked up before its rewards or
    // art can be read.
    std::vector<std::string> candidateSkus;
    FIELDS(categoryType, icon, candidateSkus)
};

// The categories form a plain list; nothing here keeps a type from appearing twice.
struct OfferPackCategoryConfig {
    std::vector<OfferPackCategoryData> categories;
    FIELDS(categories)
};

} // namespace data
