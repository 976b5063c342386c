/*
 * Produces the texts and the ordered reward lists of the season pass from its config, the player's
 * progress, the clock and the store. The functions keep no state and build on each other: numbers
 * go through FormatNumber, and GetOfferPreview sums a track's rewards before SortSummary orders
 * them. Where a text or price is lacking, most lookups fall back to something that can still be
 * shown.
 */
#include "features/seasonpass/views/SeasonPassUIUtility.h"

#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/store/IIapService.h"
#include "engine/core/Strings.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/StringHelper.h"
#include "foundation/time/TrustedClock.h"
#include <algorithm>
#include <cmath>

namespace features::SeasonPassUIUtility {

std::string FormatNumber(int value) {
    return StringHelper::FormatLocalizeNumber(value, "N0");
}

std::string FormatText(std::string_view key, int value) {
    return app::WithParam(Localize(key), FormatNumber(value));
}

std::string FormatRemaining(DateTime endUtc) {
    // Clamped at zero, so a season that is over shows 00 hours and 00 minutes instead of negative
    // ones.
    const TimeSpan left = std::max(endUtc - TrustedClock::UtcNow(), TimeSpan{});
    // Days round up: 1 day and 1 hour left reads as 2 days. Below 24 hours the text changes to
    // hours and minutes, where leftover seconds are dropped.
    if (left.Days() >= 1) return FormatText("_SEASON_DAYS", static_cast<int>(std::ceil(left.TotalDays())));
    return app::WithParams(Localize("_SEASON_HOURS"), fmt::format("{:02}", left.Hours()),
                           fmt::format("{:02}", left.Minutes()));
}

std::string FormatFraction(int score, int target) {
    return FormatNumber(score) + "/" + FormatNumber(target);
}

std::string FormatProgress(const SeasonPassConfigSO& config, const SeasonPassProgress& progress,
                           std::string_view finishedKey) {
    if (progress.IsFinished()) return Localize(finishedKey);
    // From the maximum level on, the fraction counts only the score within the current step. Below
    // it both numbers are season totals: a score of 250 with the next level at 300 reads 250/300.
    if (progress.ReachedLevel >= config.maximumLevel)
        return FormatFraction(progress.ScoreIntoLevel, progress.ScoreRequiredForLevel);
    return FormatFraction(progress.TotalScore, config.GetCumulativeScoreRequired(progress.NextLevel));
}

std::string HumanizeId(std::string_view id) {
    if (Trim(id).empty()) return Localize(kNotConfigured);
    std::string name;
    for (const std::string_view word : Split(id, "-_")) {
        // An empty word would add a stray space, and substr(1) would throw on it.
        if (word.empty()) continue;
        if (!name.empty()) name += ' ';
        name += ToUpper(word.substr(0, 1));
        name += word.substr(1);
    }
    return name;
}

std::string GetRewardName(std::string_view id) {
    const std::string key = fmt::format("SeasonReward_{}", id);
    // The id "gem" looks for the key "SeasonReward_gem".
    return IsValidTextKey(key) ? Localize(key) : HumanizeId(id);
}

SeasonPassRecords SortSummary(const SeasonPassConfigSO& config, SeasonPassRecords records) {
    std::erase_if(records, [](const SeasonPassRewardRecord& record) { return record.amount < 1; });
    // Sorting is ascending, so the priority is negated: 5 becomes -5 and comes before 2, which
    // becomes -2. An id that the catalog lacks counts as priority 0.
    std::ranges::stable_sort(records, {}, [&](const SeasonPassRewardRecord& record) {
        const SeasonPassRewardDefinition* definition = config.rewardCatalog.TryResolve(record.rewardId);
        return std::pair(definition ? -definition->presentationPriority : 0, record.rewardId);
    });
    return records;
}

SeasonPassRecords GetOfferPreview(const SeasonPassConfigSO& config, SeasonPassTrack track, int maximumItems) {
    SeasonPassRecords totals;
    for (int level = 1; level <= config.maximumLevel; ++level) {
        const SeasonPassRewardSlot* slot = config.GetReward(level, track);
        if (slot && !Trim(slot->rewardId).empty()) AddOrAccumulate(totals, {slot->rewardId, slot->amount});
    }
    // Sorted before the cut, so the rewards dropped are those of lowest priority. A negative
    // maximum gives an empty list, as resize would take it for a huge size.
    totals = SortSummary(config, std::move(totals));
    if (std::ssize(totals) > maximumItems) totals.resize(std::max(maximumItems, 0));
    return totals;
}

std::string GetPrice(const SeasonPassOfferConfig& offer) {
    const auto store = AppServiceLocator::Get<IIapService>();
    // The configured price stands in when there is no store, no such product or only a blank
    // price.
    const auto product = store ? store->TryGetProduct(offer.productId) : std::nullopt;
    return product && !Trim(product->LocalisedPrice).empty() ? product->LocalisedPrice : offer.fallbackPrice;
}

std::string FormatOriginalPrice(const SeasonPassOfferConfig& offer) {
    return Trim(offer.originalPrice).empty() ? "" : "<s>" + offer.originalPrice + "</s>";
}

std::string FormatDiscount(const SeasonPassOfferConfig& offer) {
    if (!offer.showDiscount || offer.DiscountPercent() == 0) return {};
    return FormatText("_SEASON_DISCOUNT", offer.DiscountPercent());
}

std::string GetPassName(SeasonPassTrack track) {
    // Any track other than Epic gets the legendary name.
    return Localize(track == SeasonPassTrack::Epic ? "_SEASON_EPIC_PASS" : "_SEASON_LEGENDARY_PASS");
}

} // namespace features::SeasonPassUIUtility
