/*
 * Answers whether a campaign is running and where it shows, from the campaign's own fields and the
 * arguments. Placements and features are kept as text, so lookups compare normalized forms and
 * tolerate differences in case and separators.
 */
#include "data/liveops/LiveOpsCampaignConfig.h"

#include "engine/core/Strings.h"
#include "foundation/time/UtcInstant.h"

#include <algorithm>

namespace data {
namespace {

bool HasEntry(const std::vector<std::string>& entries, std::string_view wanted) {
    const std::string normalized = LiveOpsCampaignConfig::Normalize(wanted);
    const auto matches = [&](const std::string& entry) {
        return LiveOpsCampaignConfig::Normalize(entry) == normalized;
    };
    // An empty wanted text matches nothing, not even an empty entry.
    return !wanted.empty() && std::ranges::any_of(entries, matches);
}

} // namespace

std::string LiveOpsPlacementKeys::FromPlacement(LiveOpsOfferPlacement placement) {
    // Indexed by the enum's number, so the order must follow `LiveOpsOfferPlacement`: 3 gives
    // "feature_button".
    static constexpr std::array kKeys = {"shop_section", "startup_popup", "battle_side_panel", "feature_button",
                                         "splash"};
    return IsDefined(placement) ? kKeys.at(static_cast<size_t>(placement)) : "";
}

bool LiveOpsCampaignConfig::IsActive(DateTime now, int64_t currentBundleVersion) const {
    // With a minimum of 0 and a `bundleVersion` of 120, the gate is 120 and build 119 is refused;
    // with both below 1 there is no gate.
    const int64_t gate = minBundleVersion >= 1 ? minBundleVersion : bundleVersion;
    if (!enabled || (gate >= 1 && currentBundleVersion < gate)) return false;
    return now >= startTime && (endTime == DateTime() || now <= endTime);
}

bool LiveOpsCampaignConfig::HasPlacement(LiveOpsOfferPlacement placement) const {
    // Normalized, a placement's key and its name are the same text.
    return HasEntry(placements, EnumName(placement));
}

bool LiveOpsCampaignConfig::HasFeature(std::string_view featureKey) const {
    return HasEntry(featureKeys, featureKey);
}

bool LiveOpsCampaignConfig::UsesSplash() const {
    return splash || hasSplash || HasPlacement(LiveOpsOfferPlacement::Splash);
}

std::string LiveOpsCampaignConfig::Normalize(std::string_view text) {
    std::string normalized = ToLower(text);
    // "Shop-Section", "shop_section" and "ShopSection" all become "shopsection".
    std::erase_if(normalized, [](char c) { return c == '_' || c == '-' || c == ' '; });
    return normalized;
}

void LiveOpsCampaignConfig::OnDeserialized() {
    startTime = UtcInstant(startTime);
    endTime = UtcInstant(endTime);
}

} // namespace data
