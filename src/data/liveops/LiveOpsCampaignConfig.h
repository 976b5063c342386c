#pragma once

#include "data/enums/EventType.h"
#include "data/enums/ShopTypes.h"
#include "foundation/Prelude.h"

namespace data {

/// Where a campaign's offers appear.
ENUM(LiveOpsOfferPlacement, ShopSection = 0, StartupPopup = 1, BattleSidePanel = 2, FeatureButton = 3, Splash = 4)

namespace LiveOpsPlacementKeys {
/// As in "shop_section"; empty for a number that is no placement.
std::string FromPlacement(LiveOpsOfferPlacement placement);
} // namespace LiveOpsPlacementKeys

namespace LiveOpsFeatureKeys {
inline constexpr const char* LuckySpin = "lucky_spin";
}

/// The title of an event's shop section when nothing names a better one.
inline constexpr const char* kEventSectionTitleKey = "_TITLE_SHOP_SECTION_EVENT";

/// A time-boxed operation: the offers it sells, where they appear, and the features it switches on.
struct LiveOpsCampaignConfig {
    std::string campaignId;
    std::string eventKey;
    std::string displayNameKey;
    /// Both moments belong to the campaign; the zero date means no bound.
    DateTime startTime;
    DateTime endTime;
    int64_t minBundleVersion = 0;
    /// Stands in for `minBundleVersion` when that is below 1.
    int64_t bundleVersion = 0;
    int priority = 0;
    bool enabled = true;
    std::vector<std::string> offerSkus;
    std::vector<std::string> placements;
    std::vector<std::string> featureKeys;
    bool splash = false;
    bool hasSplash = false;
    EventType legacyEventType = EventType::None;
    SectionTypes legacySectionType = SectionTypes::EventOffer;

    bool IsActive(DateTime now, int64_t currentBundleVersion) const;
    bool HasPlacement(LiveOpsOfferPlacement placement) const;
    bool HasFeature(std::string_view featureKey) const;
    bool UsesSplash() const;
    /// Lower case, without underscores, hyphens and blanks.
    static std::string Normalize(std::string_view text);
    /// Puts times that were written with an offset on the UTC time line.
    void OnDeserialized();

    FIELDS(campaignId, eventKey, displayNameKey, startTime, endTime, minBundleVersion, bundleVersion, priority, enabled,
           offerSkus, placements, featureKeys, splash, hasSplash, legacyEventType, legacySectionType)
};

struct LiveOpsCampaignList {
    std::vector<std::optional<LiveOpsCampaignConfig>> campaigns;

    FIELDS(campaigns)
};

} // namespace data
