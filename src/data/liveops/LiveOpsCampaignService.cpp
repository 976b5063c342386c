/*
 * Works out the running campaigns afresh from stored preferences on each query. Remote campaigns
 * are loaded and filtered by time and build; if none is left, the older events are converted
 * through `LegacyCampaigns` and filtered the same way. The survivors are sorted, and the
 * placement, feature, event and end-time queries all start from that one list. Because a query may
 * parse JSON again, a caller that needs several answers at one moment can take the list once.
 */
#include "data/liveops/LiveOpsCampaignService.h"

#include "data/AppData.h"
#include "data/liveops/LegacyCampaigns.h"
#include "data/liveops/ShopLookup.h"
#include "data/remote/LiveOpsCampaignsSo.h"
#include "engine/core/Strings.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/config/BuildNumber.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/time/TrustedClock.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

#include <algorithm>

namespace data::LiveOpsCampaignService {
namespace {

using Campaigns = std::vector<LiveOpsCampaignConfig>;

/// Null when the preference is blank. Throws `JsonError`.
Json ReadStored(const char* preference) {
    const std::string text = Device().preferences->GetString(preference);
    return Trim(text).empty() ? Json() : Json::Parse(text);
}

Campaigns LoadRemoteCampaigns() {
    LiveOpsCampaignList list;
    try {
        const Json json = ReadStored(LiveOpsCampaignsSo::kPreference);
        // The stored text may be a bare array of campaigns or an object with a `campaigns` member.
        json.IsArray() ? ReadJson(list.campaigns, json) : ReadJson(list, json);
    } catch (const JsonError& error) {
        BetterDebug::LogWarning(fmt::format("Failed to parse LiveOps campaigns: {}", error.what()));
        // Unreadable text counts as no remote campaigns, which lets `GetActiveCampaigns` fall back
        // to the older events.
        return {};
    }
    Campaigns campaigns;
    for (auto& campaign : list.campaigns) {
        // Null entries are dropped, so one of them does not cost the rest of the list.
        if (campaign) campaigns.push_back(std::move(*campaign));
    }
    return campaigns;
}

Campaigns LoadLegacyCampaigns() {
    ActiveEvents stored;
    try {
        ReadJson(stored, ReadStored(kActiveEventsPreference));
    } catch (const JsonError& error) {
        BetterDebug::LogWarning(fmt::format("Failed to parse legacy events as LiveOps campaigns: {}", error.what()));
        return {};
    }
    if (!stored.events) return {};

    const Ref<AppData> appData = AppData::Instance();
    // HalloweenDev events are let through only where debug logging is on.
    const LegacyCampaigns rules{ShopLookup::Current(), appData ? appData->EventOfferPackSKU() : std::string(),
                                BetterDebug::CanLog()};
    Campaigns campaigns;
    for (const auto& event : *stored.events) {
        if (auto campaign = event ? rules.FromEvent(*event) : std::nullopt) campaigns.push_back(std::move(*campaign));
    }
    return campaigns;
}

Campaigns OnlyActive(Campaigns campaigns) {
    // A version that yields no build number counts as build 0. That fails any gate of 1 or more,
    // so only ungated campaigns remain.
    const int64_t build = BuildNumber::TryParseFromVersion(AppVersion()).value_or(0);
    const DateTime now = TrustedClock::UtcNow();
    std::erase_if(campaigns, [&](const auto& campaign) { return !campaign.IsActive(now, build); });
    return campaigns;
}

// The order of the active list decides. If an offer is in a campaign of priority 300 and in one of
// 200, the end of the first is returned, even when the second runs longer.
std::optional<DateTime> EndOfFirst(const std::function<bool(const LiveOpsCampaignConfig&)>& matches) {
    const Campaigns campaigns = GetActiveCampaigns();
    const auto first = std::ranges::find_if(campaigns, matches);
    if (first == campaigns.end() || first->endTime == DateTime()) return std::nullopt;
    return first->endTime;
}

auto StandsFor(EventType type) {
    return [type](const LiveOpsCampaignConfig& campaign) { return IsSameLegacyEvent(campaign.legacyEventType, type); };
}

} // namespace

Campaigns GetActiveCampaigns() {
    Campaigns campaigns = OnlyActive(LoadRemoteCampaigns());
    // The test follows the filter, so remote campaigns that have all expired do not block the
    // older events. One active remote campaign does, whatever its placements.
    if (campaigns.empty()) campaigns = OnlyActive(LoadLegacyCampaigns());
    // The sort is stable: campaigns equal in priority and end keep their stored order, so repeated
    // queries agree on which comes first.
    std::stable_sort(campaigns.begin(), campaigns.end(), [](const auto& a, const auto& b) {
        return a.priority != b.priority ? a.priority > b.priority : a.endTime < b.endTime;
    });
    return campaigns;
}

Campaigns GetActiveCampaignsForPlacement(LiveOpsOfferPlacement placement) {
    Campaigns campaigns = GetActiveCampaigns();
    // Filtering comes after the choice between remote and older campaigns. An empty result here
    // therefore does not bring the older events back.
    std::erase_if(campaigns, [placement](const auto& campaign) { return !campaign.HasPlacement(placement); });
    return campaigns;
}

bool IsFeatureActive(std::string_view featureKey) {
    return std::ranges::any_of(GetActiveCampaigns(),
                               [&](const auto& campaign) { return campaign.HasFeature(featureKey); });
}

bool IsLegacyEventActive(EventType eventType) {
    return std::ranges::any_of(GetActiveCampaigns(), StandsFor(eventType));
}

std::optional<DateTime> TryGetCampaignEndTimeForOffer(std::string_view sku) {
    return EndOfFirst([sku](const auto& campaign) { return std::ranges::count(campaign.offerSkus, sku) > 0; });
}

std::optional<DateTime> TryGetLegacyEventEndTime(EventType eventType) {
    return EndOfFirst(StandsFor(eventType));
}

bool IsSameLegacyEvent(EventType current, EventType requested) {
    // Works one way: a running HalloweenDev answers a request for Halloween, but a running
    // Halloween does not answer one for HalloweenDev.
    return current == requested || (current == EventType::HalloweenDev && requested == EventType::Halloween);
}

bool EventKeysMatch(std::string_view a, std::string_view b) {
    // " Spring " matches "spring", while blank keys match nothing, not even each other; otherwise
    // packs without a key would join an event without one.
    return !Trim(a).empty() && EqualsIgnoreCase(Trim(a), Trim(b));
}

} // namespace data::LiveOpsCampaignService
