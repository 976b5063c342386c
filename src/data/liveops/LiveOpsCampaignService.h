#pragma once

#include "data/liveops/LiveOpsCampaignConfig.h"

/// Tells which campaigns are running now. It keeps no state: each answer comes from the stored texts, the trusted
/// clock and the shop's data. The older events count only while no remote campaign is active.
namespace data::LiveOpsCampaignService {

/// The highest priority first, then the earliest end.
std::vector<LiveOpsCampaignConfig> GetActiveCampaigns();
std::vector<LiveOpsCampaignConfig> GetActiveCampaignsForPlacement(LiveOpsOfferPlacement placement);
bool IsFeatureActive(std::string_view featureKey);
bool IsLegacyEventActive(EventType eventType);

/// Nothing when no campaign matches, or when the first that does has no end.
std::optional<DateTime> TryGetCampaignEndTimeForOffer(std::string_view sku);
std::optional<DateTime> TryGetLegacyEventEndTime(EventType eventType);

/// HalloweenDev stands for Halloween.
bool IsSameLegacyEvent(EventType current, EventType requested);
bool EventKeysMatch(std::string_view a, std::string_view b);

} // namespace data::LiveOpsCampaignService
