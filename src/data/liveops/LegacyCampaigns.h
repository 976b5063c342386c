#pragma once

#include "data/liveops/ActiveEvents.h"
#include "data/liveops/LiveOpsCampaignConfig.h"

namespace data {

struct ShopResources;

/// Turns the older form of a live event into a campaign, with the offers that the shop has for it.
struct LegacyCampaigns {
    const ShopResources& shop;
    /// When set, the one offer of the Xmas and Black Friday events.
    std::string eventOfferPackSku;
    /// Whether HalloweenDev events count.
    bool developerEvents = false;

    std::optional<LiveOpsCampaignConfig> FromEvent(const EventDto& event) const;

private:
    LiveOpsCampaignConfig FromSeasonalEvent(EventType type) const;
    std::vector<std::string> SeasonalOffers(EventType type, SectionTypes sectionType) const;
    LiveOpsCampaignConfig FromEventKey(const std::string& key) const;
};

} // namespace data
