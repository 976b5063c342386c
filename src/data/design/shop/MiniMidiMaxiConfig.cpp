/*
 * Checks the three-tier offer and takes over its remote settings. The remote value and the full
 * config share the duration check, but each has its own path: SetData runs only the short remote
 * check before copying, while the config's IsValid walks through settings, sheet address, tiers
 * and bundle. The checks report by text, where an empty string means that nothing is wrong, and
 * the first problem found ends the search.
 */
#include "data/design/shop/MiniMidiMaxiConfig.h"

#include "data/design/FindBy.h"
#include "engine/core/Strings.h"
#include "foundation/text/BoolText.h"

#include <algorithm>

namespace data {

namespace {

bool IsBlank(std::string_view text) {
    return Trim(text).empty();
}

// Both durations are in days and may be fractions, so 0.5 passes while 0 and negative values are
// refused.
std::string FindDurationError(float activeDurationDays, float cooldownDays) {
    if (activeDurationDays <= 0) return "Active duration must be greater than zero.";
    if (cooldownDays <= 0) return "Cooldown duration must be greater than zero.";
    return {};
}

// Takes null for a tier that was not found and reports it as missing, so the caller can pass the
// result of GetTier straight in.
std::string FindTierError(MiniMidiMaxiTierId id, const MiniMidiMaxiTierConfig* tier) {
    if (!tier) return fmt::format("Tier {} is missing.", id);
    if (IsBlank(tier->sku)) return fmt::format("Tier {} has no SKU.", id);
    if (IsBlank(tier->displayName)) return fmt::format("Tier {} has no display name.", id);
    // The All tier may have no rewards of its own because it bundles other tiers; any rewards it
    // does list are still checked below.
    if (tier->rewards.empty() && id != MiniMidiMaxiTierId::All) return fmt::format("Tier {} has no rewards.", id);
    for (const MiniMidiMaxiRewardDefinition& reward : tier->rewards) {
        if (reward.amount <= 0 || IsBlank(reward.displayName))
            return fmt::format("Tier {} contains an invalid reward.", id);
    }
    return {};
}

// Needs the All tier to exist, since the lookup is dereferenced without a test; FindError
// guarantees this by checking every tier first.
bool IsBundleValid(const MiniMidiMaxiConfig& config) {
    const auto& included = config.GetTier(MiniMidiMaxiTierId::All)->includedTiers;
    return !included.empty() && std::ranges::all_of(included, [&](MiniMidiMaxiTierId id) {
        // Each entry must differ from All, so that the bundle cannot contain itself, must occur
        // once and must have a configured tier. A list of Mini twice fails because the count is 2.
        return id != MiniMidiMaxiTierId::All && std::ranges::count(included, id) == 1 && config.GetTier(id);
    });
}

std::string FindError(const MiniMidiMaxiConfig& config) {
    if (auto error = FindDurationError(config.activeDurationDays, config.cooldownDays); !error.empty()) return error;
    if (IsBlank(config.sheetUrl)) return "Google Sheet URL is not configured.";
    if (config.tiers.empty()) return "No tiers are configured.";
    for (const MiniMidiMaxiTierConfig& tier : config.tiers) {
        // Looking up a tier's id must lead back to that very element. When two tiers share an id,
        // the lookup can match only one address, so the other one fails here.
        if (config.GetTier(tier.id) != &tier) return "Tier identifiers must be unique.";
    }
    // Goes over the enum and not over the configured list, so a tier that was never configured is
    // noticed too.
    for (const MiniMidiMaxiTierId id : EnumValues<MiniMidiMaxiTierId>()) {
        if (auto error = FindTierError(id, config.GetTier(id)); !error.empty()) return error;
    }
    if (!IsBundleValid(config)) return "The All tier must reference a unique, valid set of purchasable tiers.";
    return {};
}

} // namespace

// Always overwrites the text passed in, leaving it empty on success. A negative unlock chapter is
// reported ahead of a bad duration, and chapter 0 is allowed.
bool MiniMidiMaxiRemoteConfig::IsValid(std::string& error) const {
    error = unlockAfterCompletedChapter < 0 ? "Unlock chapter cannot be negative."
                                            : FindDurationError(activeDurationDays, cooldownDays);
    return error.empty();
}

const MiniMidiMaxiTierConfig* MiniMidiMaxiConfig::GetTier(MiniMidiMaxiTierId id) const {
    return FindBy(tiers, &MiniMidiMaxiTierConfig::id, id);
}

// Applies all four remote settings or none: an invalid value is logged and returns before the
// first assignment, so the earlier settings stay and no event is raised. Titles, sheet address and
// tiers are not touched by remote data.
void MiniMidiMaxiConfig::SetData(const MiniMidiMaxiRemoteConfig& data) {
    if (std::string error; !data.IsValid(error)) {
        Log::Error("Mini/Midi/Maxi remote config is invalid: " + error);
        return;
    }
    isEnabled = data.isEnabled;
    unlockAfterCompletedChapter = data.unlockAfterCompletedChapter;
    activeDurationDays = data.activeDurationDays;
    cooldownDays = data.cooldownDays;
    Log::Info(fmt::format("[RemoteConfig][MiniMidiMaxi] Applied: isEnabled={}, unlockAfterCompletedChapter={}, "
                          "activeDurationDays={}, cooldownDays={}.",
                          BoolText(isEnabled), unlockAfterCompletedChapter, activeDurationDays, cooldownDays));
    // Comes after the last assignment, so that listeners reading the config see the new settings
    // together.
    Changed();
}

bool MiniMidiMaxiConfig::IsValid(std::string& error) const {
    error = FindError(*this);
    return error.empty();
}

} // namespace data
